// What makes a gem grow. Client and server reckon with the same.
public partial class GemItemConfig
{
    /// <summary>
    /// All that one more level takes beside the gem that grows. Gems of its level go first, then the smaller ones that make them; only the
    /// smallest may lack.
    /// </summary>
    /// <param name="same">So many of a level make the next.</param>
    /// <param name="gem">The gem of a level.</param>
    /// <param name="more">What else a level takes; an empty thing for none.</param>
    public static Dictionary<int, int> NeedsOf(int level, int same, Func<int, int> gem, Func<int, Item> more, Func<int, int> owned)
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
