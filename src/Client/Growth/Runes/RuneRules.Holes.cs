// Rules for placing runes into holes.
public sealed partial class RuneRules
{
    /// <summary>
    /// Bits of the holes that are open after passing the floor. <see cref="SpecialHole"/> can also be bought earlier. If it has no floor, it can
    /// only be bought.
    /// </summary>
    public uint GetOpenHoles(int floor) => (uint)Enumerable.Range(0, RUNE_HOLE_COUNT)
        .Where(hole => Conditions[hole].runeTowerFloor <= floor && (hole != SpecialHole || Conditions[hole].runeTowerFloor > 0))
        .Sum(static hole => 1 << hole);

    public int CountWithAttribute(IReadOnlyDictionary<int, int> holes, int property, int except) =>
        holes.Count(one => one.Key != except && GetAttributes(one.Value).Contains(property));

    /// <summary>Highest number of other holes that share one of the rune's attributes.</summary>
    public int GetMaxSameCount(IReadOnlyDictionary<int, int> holes, int rune, int except) =>
        GetAttributes(rune).Select(property => CountWithAttribute(holes, property, except)).DefaultIfEmpty().Max();

    public int CountMultiRunes(IReadOnlyDictionary<int, int> holes) => holes.Values.Count(IsMulti);

    /// <summary>Number of multi-attribute runes allowed after passing the floor.</summary>
    public int GetMaxMultiRunes(int floor) => multiRunesByFloor.TakeWhile(step => step.Key <= floor).LastOrDefault().Value;
    /// <summary>Next floor that allows another multi-attribute rune, or 0 if there is none.</summary>
    public int GetNextMultiFloor(int floor) => multiRunesByFloor.FirstOrDefault(step => step.Key > floor).Key;

    /// <summary>Checks whether the rune can be placed in the hole.</summary>
    /// <param name="holeToEmpty">Hole whose rune must be removed first, or -1 for none.</param>
    public RuneFit CheckFit(IReadOnlyDictionary<int, int> holes, int rune, int hole, int floor, out int holeToEmpty)
    {
        holeToEmpty = -1;
        bool isOccupied = holes.TryGetValue(hole, out int oldRune), isAttributeFull = GetMaxSameCount(holes, rune, hole) >= SamePropertyHoleLimit;
        if (IsMulti(rune) && !(isOccupied && IsMulti(oldRune)) && CountMultiRunes(holes) >= GetMaxMultiRunes(floor)) return RuneFit.TooManyMultiRunes;
        if (!isOccupied || !HasCommonAttribute(rune, oldRune)) return isAttributeFull ? RuneFit.TooManySameAttribute : RuneFit.Fits;
        if (!isAttributeFull || !IsMulti(rune) || IsMulti(oldRune)) return RuneFit.Fits;
        // The new rune has the old one's attribute and a second one, which already occurs in enough other holes. One of those must be emptied.
        int sharedAttribute = GetAttributes(oldRune)[0];
        for (int other = 0; other < RUNE_HOLE_COUNT; other++)
            if (other != hole && holes.TryGetValue(other, out int otherRune) && !IsMulti(otherRune) && HasCommonAttribute(otherRune, rune)
                && GetAttributes(otherRune)[0] != sharedAttribute)
            {
                holeToEmpty = other;
                return RuneFit.NeedsRemoval;
            }
        return RuneFit.Fits;
    }
}
