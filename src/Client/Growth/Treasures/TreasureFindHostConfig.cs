/// <summary>One thing to do before a treasure takes the hero for its owner, and the reward for it.</summary>
public class TreasureFindHostConfig : TableRow<TreasureFindHostConfig>
{
    public int ID, Type, NeedCnt;
    /// <summary>Worn gear: [[level, colour, 1 for a piece of a suit, place]].</summary>
    public string Condition;
    public int MagicWeaponID;
    /// <summary>[[item, count]].</summary>
    public string AwardItemList;
    /// <summary>[[kind of money, count]].</summary>
    public string Money;
    /// <summary>By job, things that would do: {"1":[11304]}.</summary>
    public string AdviceIds;
    public int JumpID;
    public string[] EffectIconKeys;
}
