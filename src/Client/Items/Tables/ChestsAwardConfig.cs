/// <summary>What may be chosen from a chest, by the level of the hero who opens it.</summary>
public class ChestsAwardConfig : TableRow<ChestsAwardConfig>, IConfigPostProcess
{
    public int ID, BoxID, BoxLV;
    /// <summary>Items with their counts, of which the hero takes one: "3201_1|3211_1". Empty for a chest without choice.</summary>
    public string SelectList;
    public Dictionary<int, int> Choices => field ??= ConfigParse.GetDic<int, int>(SelectList) ?? [];
    /// <summary>Which of them are the same thing for different jobs, in JSON: [[11321,12321]].</summary>
    public string JobItem;

    static readonly Dictionary<Int2, ChestsAwardConfig> chestAwardDict = [];
    static readonly Dictionary<int, List<int>> chestIdDict = [];

    public void OnConfigParseCompleted()
    {
        chestAwardDict.TryAdd(new(BoxID, BoxLV), this);
        if (!chestIdDict.TryGetValue(BoxID, out var bands)) chestIdDict[BoxID] = bands = [];
        bands.Add(BoxLV);
    }

    /// <summary>For the hero as he is now.</summary>
    public static ChestsAwardConfig? GetChestsAwardByID(int boxId)
    {
        int level = PlayerDatas.Instance.baseData.LV;
        int band = chestIdDict.GetValueOrDefault(boxId)?.Where(from => from <= level).DefaultIfEmpty().Max() ?? 0;
        return GetChestsAwardByIDAndLv(boxId, band);
    }

    public static ChestsAwardConfig? GetChestsAwardByIDAndLv(int id, int lv) => chestAwardDict.GetValueOrDefault(new(id, lv));
}
