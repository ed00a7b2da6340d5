/// <summary>A gift for a level, with one more for guests of honour. The place of a row is its bit in what the server tells.</summary>
public class LVAawrdConfig : TableRow<LVAawrdConfig>
{
    public int RewardID, LV, LimitNUM;
    /// <summary>A JSON object of jobs and things.</summary>
    public string Reward;
    public int VIPLimit;
    /// <summary>A JSON list; only its first thing counts.</summary>
    public string VIPAward;
    public Dictionary<int, List<Item>> RewardByJob => field ??= ItemCells.ReadByJob(Reward);
    public List<Item> VipReward => field ??= [.. ItemCells.Read(VIPAward).Take(1)];
}
