/// <summary>Parts of which names are put together: for new heroes, and for players whom the client only plays.</summary>
public partial class RandomNameConfig : TableRow<RandomNameConfig>, IConfigPostProcess
{
    /// <summary>Each stranger whom the client plays is called as if he were one.</summary>
    const int Warrior = 1;

    public int ID;
    /// <summary>The jobs for which the given name fits, with "|" between them.</summary>
    public string Sex;
    /// <summary>A family's name, and a given one.</summary>
    public string RandomName1, RandomName2;

    static readonly Dictionary<int, List<RandomNameConfig>> m_RandomNameCfgs = [];
    static readonly List<RandomNameConfig> m_RandomFirstNames = [];

    public void OnConfigParseCompleted()
    {
        foreach (int job in ConfigParse.GetMultipleStr<int>(Sex) ?? [])
        {
            if (!m_RandomNameCfgs.TryGetValue(job, out var fitting)) m_RandomNameCfgs[job] = fitting = [];
            fitting.Add(this);
        }
        if (!string.IsNullOrEmpty(RandomName1)) m_RandomFirstNames.Add(this);
    }

    static List<RandomNameConfig> Fitting(int job) => m_RandomNameCfgs.GetValueOrDefault(job) ?? [];

    /// <summary>Nothing when there is none to draw from.</summary>
    public static string GetFirstName(int occupa) => Draw(m_RandomFirstNames)?.RandomName1 ?? "";
    public static string GetSecondName(int occupa) => Draw(Fitting(occupa))?.RandomName2 ?? "";

    /// <param name="randoms">The caller's own list of what was not drawn yet: no name comes twice before all have come.</param>
    public static string GetFirstName(List<int> randoms) => Draw(m_RandomFirstNames, randoms)?.RandomName1 ?? "";
    public static string GetSecondName(List<int> randoms) => Draw(Fitting(Warrior), randoms)?.RandomName2 ?? "";

    static RandomNameConfig? Draw(List<RandomNameConfig> from) => from.Count == 0 ? null : from[Chance.Int(0, from.Count)];

    static RandomNameConfig? Draw(List<RandomNameConfig> from, List<int> left)
    {
        if (from.Count == 0) return null;
        if (left.Count == 0) left.AddRange(Enumerable.Range(0, from.Count));
        int drawn = Chance.Int(0, left.Count);
        var row = from[left[drawn]];
        left.RemoveAt(drawn);
        return row;
    }
}
