/// <summary>Bonus for a number of suit pieces at a star tier.</summary>
public class EquipSuitConfig : TableRow<EquipSuitConfig>, IConfigPostProcess
{
    public int id;
    public string name;
    public int suiteID, suiteCnt, star;
    public Int2[] attr;
    public int skillID;
    public string description;
    public int activateIndex;

    /// <summary>Describes all that the tier gives: its attributes, and its skill if it has one.</summary>
    public string Bonus =>
        string.Join(", ", attr.Select(PlayerPropertyConfig.GetFullDescription).Concat(skillID > 0 ? [description] : (IEnumerable<string>)[]));

    static readonly Dictionary<int, string> suitNames = [];

    static readonly Dictionary<Int3, List<EquipSuitConfig>> tiers = [];

    public void OnConfigParseCompleted()
    {
        suitNames.TryAdd(suiteID, name);
        var key = new Int3(suiteID / 100, suiteID % 100, suiteCnt);
        if (!tiers.TryGetValue(key, out var rows)) tiers[key] = rows = [];
        rows.Add(this);
    }

    /// <summary>The bonuses for a number of suit pieces, one for each star tier.</summary>
    public static List<EquipSuitConfig>? GetConfigs(int job, int level, int type) => tiers.GetValueOrDefault(new(job, level, type));

    public static string GetEquipSuitName(int suiteID) => suitNames.GetValueOrDefault(suiteID, "");
}
