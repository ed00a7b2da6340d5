/// <summary>Parts of random names, for new heroes and for opponents that the client simulates.</summary>
public partial class RandomNameConfig : TableRow<RandomNameConfig>, IConfigPostProcess
{
    /// <summary>Simulated opponents always get names for this job.</summary>
    const int Warrior = 1;

    public int ID;
    /// <summary>Jobs for which the given name can be used, separated by "|".</summary>
    public string Sex;
    /// <summary>RandomName1 is a family name, RandomName2 a given name.</summary>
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

    static List<RandomNameConfig> GetNamesForJob(int job) => m_RandomNameCfgs.GetValueOrDefault(job) ?? [];

    /// <summary>Empty if the table has no names.</summary>
    public static string GetFirstName(int occupa) => Draw(m_RandomFirstNames)?.RandomName1 ?? "";
    public static string GetSecondName(int occupa) => Draw(GetNamesForJob(occupa))?.RandomName2 ?? "";

    /// <param name="randoms">The caller's list of unused names. No name is repeated until all have been used.</param>
    public static string GetFirstName(List<int> randoms) => Draw(m_RandomFirstNames, randoms)?.RandomName1 ?? "";
    public static string GetSecondName(List<int> randoms) => Draw(GetNamesForJob(Warrior), randoms)?.RandomName2 ?? "";

    static RandomNameConfig? Draw(List<RandomNameConfig> from) => from.Count == 0 ? null : from[Chance.Int(0, from.Count)];

    static RandomNameConfig? Draw(List<RandomNameConfig> from, List<int> unusedIndexes)
    {
        if (from.Count == 0) return null;
        if (unusedIndexes.Count == 0) unusedIndexes.AddRange(Enumerable.Range(0, from.Count));
        int drawn = Chance.Int(0, unusedIndexes.Count);
        var row = from[unusedIndexes[drawn]];
        unusedIndexes.RemoveAt(drawn);
        return row;
    }
}
