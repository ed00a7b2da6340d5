/// <summary>An activity of which a hero can have afterwards what he has missed: most of it for copper, all of it for diamonds.</summary>
public partial class ResourcesBackConfig : TableRow<ResourcesBackConfig>
{
    /// <summary>1 is what was lost when he fell while fighting on alone.</summary>
    public int ID;
    /// <summary>The activity of the day.</summary>
    public int RelatedID;
    /// <summary>1: another visit is bought instead of its gifts.</summary>
    public int CanBackTimes;
    public int NormalCostJade, VipCostJade;
    public string JadeReward;
    public int CostCopper;
    public string CopperReward;
    /// <summary>Things that have another form for each job.</summary>
    public string JobItem;
    public string[] RewardList;
}
