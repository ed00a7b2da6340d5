namespace Vexal.UI;

public partial class ImpactRankModel
{
    /// <summary>Rewards that differ by job.</summary>
    public class RankAwardItem
    {
        readonly Dictionary<int, List<Item>> items = [];

        /// <param name="cell">JSON: job → items.</param>
        public static RankAwardItem Read(string? cell)
        {
            var award = new RankAwardItem();
            foreach (var (job, things) in ItemCells.ReadByJob(cell)) award.items[job] = things;
            return award;
        }

        public void Add(int job, Item item)
        {
            if (!items.TryGetValue(job, out var list)) items[job] = list = [];
            list.Add(item);
        }

        public List<Item>? GetAwardItem(int job) => items.GetValueOrDefault(job);
    }
}
