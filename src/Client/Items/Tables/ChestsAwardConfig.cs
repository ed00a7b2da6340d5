using Newtonsoft.Json.Linq;

/// <summary>Items that the player can choose from a chest, by the hero's level.</summary>
public class ChestsAwardConfig : TableRow<ChestsAwardConfig>, IConfigPostProcess
{
    public int ID, BoxID, BoxLV;
    /// <summary>Items with their counts, e.g. "3201_1|3211_1". The player takes one of them. Empty if there is no choice.</summary>
    public string SelectList;
    public Dictionary<int, int> Choices => field ??= ConfigParse.GetDic<int, int>(SelectList) ?? [];
    /// <summary>JSON list of item groups, e.g. [[11321,12321]]. Each group contains the variants of one item, ordered by job.</summary>
    public string JobItem;
    int[][] JobVariants => field ??= RecordReading.TryParse(JobItem) is JArray groups ? [.. groups.OfType<JArray>()
        .Select(static group => group.Select(static item => Numbers.ReadOr<int>($"{item}")).ToArray())] : [];

    static readonly Dictionary<Int2, ChestsAwardConfig> chestAwardDict = [];
    static readonly Dictionary<int, List<int>> chestIdDict = [];

    /// <summary>The items from which the player chooses one, and their counts. Items that exist for each job are given for the hero's job.</summary>
    public Dictionary<int, int> GetChoices(int job)
    {
        var choices = new Dictionary<int, int>();
        foreach (var (item, count) in Choices)
        {
            var variants = Array.Find(JobVariants, group => group.Contains(item));
            choices.TryAdd(job >= 1 && job <= variants?.Length ? variants[job - 1] : item, count);
        }
        return choices;
    }

    public void OnConfigParseCompleted()
    {
        chestAwardDict.TryAdd(new(BoxID, BoxLV), this);
        if (!chestIdDict.TryGetValue(BoxID, out var minLevels)) chestIdDict[BoxID] = minLevels = [];
        minLevels.Add(BoxLV);
    }

    /// <summary>The row for the hero's current level.</summary>
    public static ChestsAwardConfig? GetChestsAwardByID(int boxId)
    {
        int level = PlayerDatas.Instance.baseData.LV;
        int minLevel = chestIdDict.GetValueOrDefault(boxId)?.Where(from => from <= level).DefaultIfEmpty().Max() ?? 0;
        return GetChestsAwardByIDAndLv(boxId, minLevel);
    }

    public static ChestsAwardConfig? GetChestsAwardByIDAndLv(int id, int lv) => chestAwardDict.GetValueOrDefault(new(id, lv));
}
