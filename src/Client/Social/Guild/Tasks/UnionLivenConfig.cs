/// <summary>Daily activities that give points to the guild.</summary>
public partial class UnionLivenConfig : TableRow<UnionLivenConfig>
{
    public int ID;
    /// <summary>"{0}" is the number of times that count.</summary>
    public string Name;
    /// <summary>The function that must be open for the activity to be listed.</summary>
    public int UnLockFuncID;
    /// <summary>How many times count per day, how many times give one portion of points, and the points of a portion.</summary>
    public int TotalActivityTime, OnceActivity, SingleActiveValue;
    /// <summary>"{0}" is the points, "{1}" the number of times for them.</summary>
    public string RewardDes;
    public string IconName;
}
