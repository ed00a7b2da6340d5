/// <summary>Rewards of a trial for each grade.</summary>
public class TrialRewardsConfig : TableRow<TrialRewardsConfig>
{
    public int id, lineId, grade;
    public string rewards;
    public List<Item> Items => field ??= ItemCells.Read(rewards);
}
