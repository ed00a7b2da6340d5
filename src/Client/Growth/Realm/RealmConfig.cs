/// <summary>A realm with its attributes and the conditions for leaving it. Heroes go through the realms in order.</summary>
public partial class RealmConfig : TableRow<RealmConfig>
{
    public int Lv;
    public string Name, Img;
    /// <summary><see cref="LvLarge"/> is the first realm of the stage to which this one belongs. A stage contains several realms.</summary>
    public int Quality, LvLarge;
    public int[] AddAttrType, AddAttrNum;
    /// <summary>Conditions for leaving this realm: the hero's level, and the boss that must be defeated.</summary>
    public int NeedLV, BossID;
    /// <summary>Required equipment as [level, stars, suit, quality], and recommended equipment by job and slot.</summary>
    public string EquipCondition, RecommandEquips;
    /// <summary>Experience pool of this realm: experience per minute, and the minutes until it is full.</summary>
    public int PoolExp, PoolMinutes;
}
