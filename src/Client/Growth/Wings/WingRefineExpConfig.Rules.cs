// What wings get from what they are fed. Client and server ask here.
public partial class WingRefineExpConfig
{
    Dictionary<int, int> ExpByPhase => field ??= ConfigParse.GetDic<int, int>(EXPmaterial) ?? [];

    /// <summary>The experience that one piece gives to wings of a phase; null if it gives a random amount between the two bounds.</summary>
    public int? ExpFor(int phase) => ExpByPhase.TryGetValue(phase, out int exp) ? exp : null;

    /// <summary>
    /// The experience that old wings hand on to the wings that eat them. A material that gives more to wings of a higher phase counts as if the new
    /// wings had eaten it themselves.
    /// </summary>
    /// <param name="materials">What the old wings have eaten, and how many pieces of it.</param>
    public static int HandedOn(int exp, IEnumerable<(int Item, int Count)> materials, int oldPhase, int newPhase, Func<int, WingRefineExpConfig?> rowOf)
    {
        foreach (var (item, count) in materials)
            if (rowOf(item) is { } row && row.ExpFor(oldPhase) is { } before && row.ExpFor(newPhase) is { } now) exp += count * (now - before);
        return exp;
    }
}
