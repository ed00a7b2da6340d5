/// <summary>One condition for getting a treasure, with its reward.</summary>
public class TreasureFindHostConfig : TableRow<TreasureFindHostConfig>
{
    public int ID, Type, NeedCnt;
    /// <summary>Required equipment: [[level, colour, 1 for suit equipment, slot]]. One of the entries is enough.</summary>
    public string Condition;
    public int MagicWeaponID;
    /// <summary>Reward items: [[item, count]].</summary>
    public string AwardItemList;
    /// <summary>Reward money: [[kind of money, count]].</summary>
    public string Money;
    /// <summary>Recommended items by job, for example {"1":[11304]}.</summary>
    public string AdviceIds;
    public int JumpID;
    public string[] EffectIconKeys;
}
