// Material for gem upgrades. Client and practice world use the same method.
public partial class GemItemConfig
{
    /// <summary>
    /// Items that one more gem level costs, without the upgraded gem itself. The hero's gems of the same level are used first, then lower ones
    /// that replace them; only gems of level 1 may be missing.
    /// </summary>
    /// <param name="same">How many gems of one level make a gem of the next.</param>
    /// <param name="gem">Returns the gem id for a level.</param>
    /// <param name="more">Returns the additional item for a level; id 0 for none.</param>
    /// <param name="owned">Returns how many of an item the hero has.</param>
    public static Dictionary<int, int> GetUpgradeCosts(int level, int same, Func<int, int> gem, Func<int, Item> more, Func<int, int> owned)
    {
        var needs = new Dictionary<int, int>();
        Add(more(level + 1), 1);
        int lacks = same - 1;
        for (int at = level; lacks > 0; at--)
        {
            int there = at > 1 ? Math.Min(owned(gem(at)), lacks) : lacks;
            Add(new(gem(at), 1), there);
            lacks -= there;
            if (lacks == 0) break;
            Add(more(at), lacks);
            lacks *= same;
        }
        return needs;

        void Add(Item thing, int times)
        {
            if (thing.id != 0 && thing.count * times > 0) needs[thing.id] = needs.GetValueOrDefault(thing.id) + thing.count * times;
        }
    }
}
