/// <summary>What a lesson gives, by how well it went.</summary>
public class TrialRewardsConfig : TableRow<TrialRewardsConfig>
{
    public int id, lineId, grade;
    public string rewards;
    public List<Item> Things => field ??= ItemCells.Read(rewards);
}
