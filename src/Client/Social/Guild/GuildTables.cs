/// <summary>What a guild may have at each level.</summary>
public partial class FamilyConfig : TableRow<FamilyConfig>
{
    public int familyLV, memberCnt, deputyLeaderCnt, eliteCnt;
    /// <summary>Funds for the next level.</summary>
    public int needMoney;
    /// <summary>At most so much comes from errands in a week.</summary>
    public int weekMissionMoneyMax;
    /// <summary>How often a week the beast can be called; 0 = not yet.</summary>
    public int bossFBCnt;
}

/// <summary>One level of one of the guild's arts.</summary>
public partial class FamilyTechConfig : TableRow<FamilyTechConfig>
{
    /// <summary>Art × 1000 + level.</summary>
    public int techID;
    public int attrType, attrValue;
    /// <summary>Contribution from the level below.</summary>
    public int needPoint;
}
