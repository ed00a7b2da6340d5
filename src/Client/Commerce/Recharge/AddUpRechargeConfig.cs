/// <summary>A gift for all that a hero has ever bought.</summary>
public class AddUpRechargeConfig : TableRow<AddUpRechargeConfig>
{
    /// <summary>From 0 to 31: the server keeps a bit for each.</summary>
    public int RewardID;
    /// <summary>How much money it takes, in whole units.</summary>
    public float Recharge;
    /// <summary>By job.</summary>
    public string Reward;
    public Dictionary<int, List<Item>> RewardByJob => field ??= ItemCells.ReadByJob(Reward);
    /// <summary>The rank from which on it is shown.</summary>
    public int VIPLimit;
}
