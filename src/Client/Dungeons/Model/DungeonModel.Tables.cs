using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json.Linq;
using Vexal.UI;

// Settings of all dungeons, by map and line. They are read once at the start.
public partial class DungeonModel
{
    /// <summary>Dungeon id by data map and line. The lines are in the table's order.</summary>
    readonly Dictionary<int, OrderedDictionary<int, int>> dungeonMap = [];
    readonly Dictionary<int, Dictionary<int, int>> dungeonHintMap = [];
    readonly Dictionary<int, int> mapIdToDataMapId = [];
    readonly Dictionary<int, DailyQuestOpenTime> dungeonOpenTimes = [];
    readonly Dictionary<int, int[]> dungeonGradeRewardRate = [], FBCoverCountDict = [];
    readonly Dictionary<int, DungeonEnterCoolDown> dungeonEnterDict = [];
    readonly Dictionary<int, string> dungeonBuyCntFormulaDic = [];
    readonly Dictionary<int, List<DungeonInspireConfig>> dungeonInspireDict = [];

    [Tunable("MunekadoMapID", IsOptional = true)] List<int> trialDungeonMapList { get; set; } = [];
    [Tunable("FBEncourageBuff", 2, IsOptional = true)] Dictionary<int, int> dungeonMaxInspireCountDict { get; set; } = [];
    [Tunable("FBEncourageBuff", 3, IsOptional = true)] Dictionary<int, int> dungeonInspireUpperDict { get; set; } = [];
    /// <summary>Buffs for players who protect the NPCs of the dungeon <see cref="MapIds.GuardSky"/>.</summary>
    [Tunable("FamilyInvadeCfg", 4, IsOptional = true)] public int[] guardSkyBuffIds { get; private set; } = [];
    /// <summary>Ids of the NPCs that the players protect there.</summary>
    [Tunable("FamilyInvadeCfg", 5, IsOptional = true)] public int[] guardSkyGuardNpcs { get; private set; } = [];

    void ReadTables()
    {
        foreach (var hint in DungeonHintConfig.GetValues()) dungeonHintMap.GetOrAdd(hint.dataMapId)[hint.LineId] = hint.ID;
        foreach (var row in DungeonConfig.GetValues())
        {
            dungeonMap.GetOrAdd(row.DataMapID)[row.LineID] = row.ID;
            mapIdToDataMapId[row.MapID] = row.DataMapID;
            if (!dungeonOpenTimes.ContainsKey(row.DataMapID)) dungeonOpenTimes[row.DataMapID] = ReadOpenTime(row.DataMapID);
        }
        foreach (var row in DungeonOpenTimeConfig.GetValues()) dungeonGradeRewardRate.TryAdd(row.DataMapID, row.RewardRate);
        foreach (var offer in DungeonInspireConfig.GetValues()) dungeonInspireDict.GetOrAdd(offer.DataMapId).Add(offer);
        TunableReader.Fill(this);
    }

    static DailyQuestOpenTime ReadOpenTime(int dataMapId)
    {
        var hours = new DailyQuestOpenTime(dataMapId);
        hours.ParseDungeonNormalOpenTimes(DungeonStateTimeConfig.DungeonStateCanEnterFB(dataMapId));
        hours.ParseDungeonSpecialOpenTimes(DungeonSpecialStateTimeConfig.GetDungeonTimes(dataMapId));
        return hours;
    }

    /// <summary>For each map: the waiting time after an entry, the price for ending it, and the level from which there is none.</summary>
    [Tunable("FBEnterCD", IsOptional = true)]
    void ReadEnterCoolDowns(string durations, string costs, string levels)
    {
        foreach (var (map, seconds) in ConfigParse.GetDic<int, int>(durations) ?? []) dungeonEnterDict[map] =
            new() { mapId = map, duration = seconds };
        foreach (var (map, cost) in ConfigParse.GetDic<int, int>(costs) ?? []) dungeonEnterDict[map].clearCoolDownCost = cost;
        foreach (var (map, level) in ConfigParse.GetDic<int, int>(levels) ?? []) dungeonEnterDict[map].level = level;
    }

    [Tunable("BuyFBCntCost", IsOptional = true)]
    void ReadPrices(string json)
    {
        foreach (var (map, formula) in (JObject)RecordReading.Parse(json)) dungeonBuyCntFormulaDic[int.Parse(map)] = formula!.ToString();
    }

    [Tunable("FBCntRegainInterval")]
    void ReadRegainCounts(string json)
    {
        foreach (var (map, counts) in (JObject)RecordReading.Parse(json)) FBCoverCountDict[int.Parse(map)] = RecordReading.ReadStrict<int[]>(counts!);
    }

    /// <summary>Several maps can share the rules of one data map. Returns 0 if the map isn't a dungeon.</summary>
    public int GetDataMapIdByMapId(int mapId) => mapId == MapIds.SoloDemonJar ? MapIds.DemonJar : mapIdToDataMapId.GetValueOrDefault(mapId);

    /// <summary>The dungeon's id on this line; 0 if there is none.</summary>
    public int GetDungeonId(int dataMapId, int lineId) =>
        dungeonMap.TryGetValue(dataMapId, out var lines) && lines.TryGetValue(lineId, out int id) ? id : 0;
    public int GetDungeonId(Dungeon dungeon) => GetDungeonId(dungeon.mapId, dungeon.lineId);
    public List<int>? GetDungeonIds(int dataMapId) => dungeonMap.TryGetValue(dataMapId, out var lines) ? [.. lines.Values] : null;
    public List<int>? GetDugeonLines(int dataMapId) => dungeonMap.TryGetValue(dataMapId, out var lines) ? [.. lines.Keys] : null;
    public int GetDungeonHintId(int dataMapId, int lineId) => dungeonHintMap.GetValueOrDefault(dataMapId)?.GetValueOrDefault(lineId) ?? 0;
    public bool TryGetOpenTime(int dataMapId, [NotNullWhen(true)] out DailyQuestOpenTime? openTime) =>
        dungeonOpenTimes.TryGetValue(dataMapId, out openTime);
    [PublicApi] public List<int> GetTrialMaps() => trialDungeonMapList;

    /// <summary>The hardest line of an activity's dungeon for which the hero's level is high enough; 0 if the activity has no dungeon.</summary>
    public int GetBelongToLine(int dailyQuestId)
    {
        if (GetDungeonIds(DailyQuestConfig.Get(dailyQuestId)?.RelatedID ?? 0) is not [var first, .. var others]) return 0;
        int hardestOpen = first;
        foreach (int dungeon in others)
        {
            if (DungeonConfig.Get(dungeon)!.LVLimitMin > Data.baseData.LV) break;
            hardestOpen = dungeon;
        }
        return DungeonConfig.Get(hardestOpen)!.LineID;
    }

    /// <summary>The list of factors begins with grade 5, the best.</summary>
    public bool GetRewardRateWithGrade(int dataMapId, int grade, out int rate)
    {
        const int best = 5;
        var rates = dungeonGradeRewardRate.GetValueOrDefault(dataMapId) ?? [];
        bool hasRate = grade <= best && best - grade < rates.Length;
        rate = hasRate ? rates[best - grade] : 0;
        return hasRate;
    }

    /// <summary>The price of another entry, as a formula.</summary>
    public bool TryGetBuyCountCost(int dataMapId, [NotNullWhen(true)] out string? formula) =>
        dungeonBuyCntFormulaDic.TryGetValue(dataMapId, out formula);
}
