// Where runes may stand.
public sealed partial class RuneRules
{
    /// <summary>Holes open up to that floor, as bits. The special one can be bought long before its floor; without a floor it is only for sale.</summary>
    public uint OpenAt(int floor) => (uint)Enumerable.Range(0, RUNE_HOLE_COUNT)
        .Where(hole => Conditions[hole].runeTowerFloor <= floor && (hole != SpecialHole || Conditions[hole].runeTowerFloor > 0)).Sum(static hole => 1 << hole);

    public int CountSame(IReadOnlyDictionary<int, int> holes, int property, int except) =>
        holes.Count(one => one.Key != except && PropertysOf(one.Value).Contains(property));

    /// <summary>In how many other holes its most frequent attribute is.</summary>
    public int MostSame(IReadOnlyDictionary<int, int> holes, int rune, int except) =>
        PropertysOf(rune).Select(property => CountSame(holes, property, except)).DefaultIfEmpty().Max();

    public int CountMulti(IReadOnlyDictionary<int, int> holes) => holes.Values.Count(IsMulti);

    /// <summary>How many runes of several attributes may be set once that floor is passed.</summary>
    public int MultiAllowed(int floor) => doubles.TakeWhile(step => step.Key <= floor).LastOrDefault().Value;
    /// <summary>The next floor that allows one more; 0 after the last.</summary>
    public int NextMultiFloor(int floor) => doubles.FirstOrDefault(step => step.Key > floor).Key;

    /// <param name="leaves">Another hole whose rune has to leave first, else -1.</param>
    public RuneFit FitOf(IReadOnlyDictionary<int, int> holes, int rune, int hole, int floor, out int leaves)
    {
        leaves = -1;
        bool replaces = holes.TryGetValue(hole, out int old), full = MostSame(holes, rune, hole) >= SamePropertyHoleLimit;
        if (IsMulti(rune) && !(replaces && IsMulti(old)) && CountMulti(holes) >= MultiAllowed(floor)) return RuneFit.TooManyDoubles;
        if (!replaces || !Shares(rune, old)) return full ? RuneFit.TooManyAlike : RuneFit.Fits;
        if (!full || !IsMulti(rune) || IsMulti(old)) return RuneFit.Fits;
        // It has the attribute of the rune that it replaces and one more, of which there are enough elsewhere.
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
