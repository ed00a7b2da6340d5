/// <summary>An activity whose missed rewards can be recovered: part of them for copper, all of them for diamonds.</summary>
public partial class ResourcesBackConfig : TableRow<ResourcesBackConfig>
{
    /// <summary>Id of the row; 1 stands for offline fights that ended with the hero's death.</summary>
    public int ID;
    /// <summary>Id of the daily activity.</summary>
    public int RelatedID;
    /// <summary>1 if the hero buys another entry instead of the rewards.</summary>
    public int CanBackTimes;
    public int NormalCostJade, VipCostJade;
    public string JadeReward;
    public int CostCopper;
    public string CopperReward;
    /// <summary>Items that exist in a version for each job.</summary>
    public string JobItem;
    public string[] RewardList;
}
