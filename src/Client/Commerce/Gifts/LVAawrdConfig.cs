/// <summary>
/// A reward for reaching a level, plus an extra item for VIP players. The index of a row is its bit in the server's record of claimed rewards.
/// </summary>
public class LVAawrdConfig : TableRow<LVAawrdConfig>
{
    public int RewardID, LV, LimitNUM;
    /// <summary>JSON object: by job, the items.</summary>
    public string Reward;
    public int VIPLimit;
    /// <summary>JSON list. Only its first item is used.</summary>
    public string VIPAward;
    public Dictionary<int, List<Item>> RewardByJob => field ??= ItemCells.ReadByJob(Reward);
    public List<Item> VipReward => field ??= [.. ItemCells.Read(VIPAward).Take(1)];
}
