// Material for gem upgrades, and conditions for sockets. Client and practice world use the same methods.
public partial class GemItemConfig
{
    /// <summary>
    /// Items that one more gem level costs, without the upgraded gem itself. The hero's gems of the same level are used first, then lower ones
    /// that replace them; only gems of level 1 may be missing.
    /// </summary>
    /// <param name="gemsPerLevel">How many gems of one level make a gem of the next.</param>
    /// <param name="getGemId">Returns the gem id for a level.</param>
    /// <param name="getExtraItem">Returns the additional item for a level; id 0 for none.</param>
    /// <param name="getOwnedCount">Returns how many of an item the hero has.</param>
    public static Dictionary<int, int> GetUpgradeCosts(int level, int gemsPerLevel, Func<int, int> getGemId, Func<int, Item> getExtraItem, Func<int,
        int> getOwnedCount)
    {
        var needs = new Dictionary<int, int>();
        Add(getExtraItem(level + 1), 1);
        int missingCount = gemsPerLevel - 1;
        for (int gemLevel = level; missingCount > 0; gemLevel--)
        {
            int gemCount = gemLevel > 1 ? Math.Min(getOwnedCount(getGemId(gemLevel)), missingCount) : missingCount;
            Add(new(getGemId(gemLevel), 1), gemCount);
            missingCount -= gemCount;
            if (missingCount == 0) break;
            Add(getExtraItem(gemLevel), missingCount);
            missingCount *= gemsPerLevel;
        }
        return needs;

        void Add(Item item, int times)
        {
            if (item.id != 0 && item.count * times > 0) needs[item.id] = needs.GetValueOrDefault(item.id) + item.count * times;
        }
    }
}

/// <summary>Stars and VIP level that open a gem socket.</summary>
public readonly record struct GemHoleCondition(int equipStar, int vipLevel)
{
    public bool IsMet(int stars, int vip) => stars >= equipStar && vip >= vipLevel;

    /// <summary>The conditions of all sockets. The last one needs the stars of the first one, and a VIP level.</summary>
    public static GemHoleCondition[] GetAll(int[] stars, int vipLevel) =>
        [.. stars.Select(static star => new GemHoleCondition(star, 0)), new(stars.FirstOrDefault(), vipLevel)];
}
