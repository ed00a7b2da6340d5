/// <summary>Limits of a guild at each level.</summary>
public partial class FamilyConfig : TableRow<FamilyConfig>
{
    public int familyLV, memberCnt, deputyLeaderCnt, eliteCnt;
    /// <summary>Funds for the next level.</summary>
    public int needMoney;
    /// <summary>Maximum funds per week from guild quests.</summary>
    public int weekMissionMoneyMax;
    /// <summary>Summons of the guild boss per week, 0 if it isn't unlocked.</summary>
    public int bossFBCnt;
}

/// <summary>One level of a guild skill.</summary>
public partial class FamilyTechConfig : TableRow<FamilyTechConfig>
{
    /// <summary>Skill id × 1000 + level.</summary>
    public int techID;
    public int attrType, attrValue;
    /// <summary>Contribution points for the upgrade to this level.</summary>
    public int needPoint;
}
