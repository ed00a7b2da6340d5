/// <summary>The realms that heroes break through to, one after another: what each gives, and what leaving it asks.</summary>
public partial class RealmConfig : TableRow<RealmConfig>
{
    public int Lv;
    public string Name, Img;
    /// <summary><see cref="LvLarge"/> is the first realm of the great stage to which this one belongs.</summary>
    public int Quality, LvLarge;
    public int[] AddAttrType, AddAttrNum;
    /// <summary>What the hero needs before he can leave this realm: a level, and the beast that he must have beaten.</summary>
    public int NeedLV, BossID;
    /// <summary>The gear he needs as [level, stars, suit, quality]; what suits him best by job, place by place.</summary>
    public string EquipCondition, RecommandEquips;
    /// <summary>The pool of this realm: experience a minute, and the minutes until it is full.</summary>
    public int PoolExp, PoolMinutes;
}
