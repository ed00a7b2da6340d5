/// <summary>What the members of a guild do again and again, and what it is worth to their guild.</summary>
public partial class UnionLivenConfig : TableRow<UnionLivenConfig>
{
    public int ID;
    /// <summary>With "{0}" for how often it counts.</summary>
    public string Name;
    /// <summary>Listed only while that function is open.</summary>
    public int UnLockFuncID;
    /// <summary>How often it counts, how often it takes for one share, and the points of a share.</summary>
    public int TotalActivityTime, OnceActivity, SingleActiveValue;
    /// <summary>With "{0}" for the points and "{1}" for how often it takes.</summary>
    public string RewardDes;
    public string IconName;
}
