// Rules for placing runes into holes.
public sealed partial class RuneRules
{
    /// <summary>
    /// Bits of the holes that are open after passing the floor. <see cref="SpecialHole"/> can also be bought earlier. If it has no floor, it can
    /// only be bought.
    /// </summary>
    public uint OpenAt(int floor) => (uint)Enumerable.Range(0, RUNE_HOLE_COUNT)
        .Where(hole => Conditions[hole].runeTowerFloor <= floor && (hole != SpecialHole || Conditions[hole].runeTowerFloor > 0)).Sum(static hole => 1 << hole);

    public int CountSame(IReadOnlyDictionary<int, int> holes, int property, int except) =>
        holes.Count(one => one.Key != except && PropertysOf(one.Value).Contains(property));

    /// <summary>Highest number of other holes that share one of the rune's attributes.</summary>
    public int MostSame(IReadOnlyDictionary<int, int> holes, int rune, int except) =>
        PropertysOf(rune).Select(property => CountSame(holes, property, except)).DefaultIfEmpty().Max();

    public int CountMulti(IReadOnlyDictionary<int, int> holes) => holes.Values.Count(IsMulti);

    /// <summary>Number of multi-attribute runes allowed after passing the floor.</summary>
    public int MultiAllowed(int floor) => doubles.TakeWhile(step => step.Key <= floor).LastOrDefault().Value;
    /// <summary>Next floor that allows another multi-attribute rune, or 0 if there is none.</summary>
    public int NextMultiFloor(int floor) => doubles.FirstOrDefault(step => step.Key > floor).Key;

    /// <summary>Checks whether the rune can be placed in the hole.</summary>
    /// <param name="leaves">Hole whose rune must be removed first, or -1 for none.</param>
    public RuneFit FitOf(IReadOnlyDictionary<int, int> holes, int rune, int hole, int floor, out int leaves)
    {
        leaves = -1;
        bool replaces = holes.TryGetValue(hole, out int old), full = MostSame(holes, rune, hole) >= SamePropertyHoleLimit;
        if (IsMulti(rune) && !(replaces && IsMulti(old)) && CountMulti(holes) >= MultiAllowed(floor)) return RuneFit.TooManyDoubles;
        if (!replaces || !Shares(rune, old)) return full ? RuneFit.TooManyAlike : RuneFit.Fits;
        if (!full || !IsMulti(rune) || IsMulti(old)) return RuneFit.Fits;
        // The new rune has the old one's attribute and a second one, which already occurs in enough other holes. One of those must be emptied.
        int kept = PropertysOf(old)[0];
        for (int other = 0; other < RUNE_HOLE_COUNT; other++)
            if (other != hole && holes.TryGetValue(other, out int there) && !IsMulti(there) && Shares(there, rune) && PropertysOf(there)[0] != kept)
            {
                leaves = other;
                return RuneFit.OneLeaves;
            }
        return RuneFit.Fits;
    }
}
