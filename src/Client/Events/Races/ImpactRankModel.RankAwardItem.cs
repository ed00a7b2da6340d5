namespace Vexal.UI;

public partial class ImpactRankModel
{
    /// <summary>Rewards that differ by job.</summary>
    public class RankAwardItem(Dictionary<int, List<Item>> itemsByJob)
    {
        readonly Dictionary<int, List<Item>> items = itemsByJob;

        public List<Item>? GetAwardItem(int job) => items.GetValueOrDefault(job);
    }
}
