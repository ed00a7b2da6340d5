namespace Vexal.UI;

public partial class ImpactRankModel
{
    /// <summary>Rewards that differ by job.</summary>
    public class RankAwardItem
    {
        readonly Dictionary<int, List<Item>> items = [];

        public void Add(int job, Item item)
        {
            if (!items.TryGetValue(job, out var list)) items[job] = list = [];
            list.Add(item);
        }

        public List<Item>? GetAwardItem(int job) => items.GetValueOrDefault(job);
    }
}
