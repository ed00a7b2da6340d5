/// <summary>A reward for the total of the hero's purchases.</summary>
public class AddUpRechargeConfig : TableRow<AddUpRechargeConfig>
{
    /// <summary>From 0 to 31: the bit in the server's record of claimed rewards.</summary>
    public int RewardID;
    /// <summary>Required total in whole currency units.</summary>
    public float Recharge;
    /// <summary>JSON object: by job, the items.</summary>
    public string Reward;
    public Dictionary<int, List<Item>> RewardByJob => field ??= ItemCells.ReadByJob(Reward);
    /// <summary>VIP level from which the reward is shown.</summary>
    public int VIPLimit;
}
