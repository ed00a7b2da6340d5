// Experience from materials for refining wings, shared by client and server.
public partial class WingRefineExpConfig
{
    Dictionary<int, int> ExpByPhase => field ??= ConfigParse.GetDic<int, int>(EXPmaterial) ?? [];

    /// <summary>Experience that one item gives to wings of the phase, or null if it is a random amount between EXPlower and EXPupper.</summary>
    public int? GetExp(int phase) => ExpByPhase.TryGetValue(phase, out int exp) ? exp : null;

    /// <summary>
    /// Experience passed on when old wings are fed to new ones. Materials that give more to wings of the new phase are counted with the
    /// higher value.
    /// </summary>
    /// <param name="materials">Items that the old wings were fed, with their counts.</param>
    public static int GetInheritedExp(int exp, IEnumerable<(int Item, int Count)> materials, int oldPhase, int newPhase,
        Func<int, WingRefineExpConfig?> getRow)
    {
        foreach (var (item, count) in materials)
            if (getRow(item) is { } row && row.GetExp(oldPhase) is { } before && row.GetExp(newPhase) is { } now) exp += count * (now - before);
        return exp;
    }
}
