using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>The hero's result in a past season.</summary>
public record struct CrossServerOneVsOneHistory(int season, int order, int division, int rewardLevel, int score);

// The rounds of the current duel, and the saved results of earlier ones.
public partial class CrossServerOneVsOneModel
{
    const int MaxSavedResults = 30;

    public CrossServerOneVsOnePkResult pkResultInfo { get; private set; } = new();
    /// <summary>The last results, newest first. They are saved on this machine.</summary>
    public List<CrossServerOneVsOnePkResult> localSaveResults { get; private set; } = [];
    public readonly Dictionary<int, CrossServerOneVsOneHistory> oneVsOneHistoryDict = [];
    /// <summary>When the break between two rounds ends, by <see cref="Clocks.ExactReal"/>.</summary>
    public double roundEndTime { get; private set; }
    /// <summary>Id of the last map whose loading finished, as the dungeon tables name it.</summary>
    public int recordDataMapId { get; private set; }

    public event Action? oneVsOneHistoryRefresh;

    public string PkResultLocalSaveKey => "PkResultLocalSaveKey" + HeroId;

    public void UpdatePKResultInfo(HC003_tagGCCrossRealmPKOverInfo record)
    {
        pkResultInfo = new();
        pkResultInfo.UpdatePkResult(record);
        SetPkInfoLocalSave(pkResultInfo);
        Signals.RaiseEach(UpdatePkResultEvent);
    }

    public void SetPkInfoLocalSave(CrossServerOneVsOnePkResult result)
    {
        localSaveResults.Insert(0, result);
        localSaveResults = [.. localSaveResults.Take(MaxSavedResults)];
        LocalSave.SetString(PkResultLocalSaveKey, RecordReading.Write(localSaveResults));
    }

    void GetLocalSaveData() =>
        localSaveResults = LocalSave.HasKey(PkResultLocalSaveKey)
            ? [.. ReadResults(LocalSave.GetString(PkResultLocalSaveKey)).Take(MaxSavedResults)] : [];

    /// <summary>
    /// Reads saved results. Older versions saved objects with ";" between them, a character that player names can contain too. Unreadable objects
    /// are skipped.
    /// </summary>
    internal static IEnumerable<CrossServerOneVsOnePkResult> ReadResults(string text)
    {
        var found = new List<CrossServerOneVsOnePkResult>();
        if (RecordReading.TryParse(text) is JArray all)
        {
            foreach (var one in all.OfType<JObject>()) found.Add(RecordReading.ReadLenient<CrossServerOneVsOnePkResult>(one));
            return found;
        }
        for (int at = text.IndexOf('{'); at >= 0; at = text.IndexOf('{', at + 1))
            if (ReadObject(text[at..], out int length) is { } one)
            {
                found.Add(RecordReading.ReadLenient<CrossServerOneVsOnePkResult>(one));
                at += length - 1;
                if (at + 1 >= text.Length) break;
            }
        return found;
    }

    /// <summary>Reads the JSON object at the start of the text and returns its length; any text behind it is ignored.</summary>
    static JObject? ReadObject(string text, out int length)
    {
        length = 0;
        try
        {
            using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
            var one = JObject.Load(reader);
            length = reader.LinePosition;
            return one;
        }
        catch (JsonException) { return null; }
    }

    public void OnReceivePackage(HC103_tagMCCrossRealmPKPlayerHisSeasonInfo record)
    {
        oneVsOneHistoryDict.Clear();
        foreach (var season in record.SeasonList ?? [])
            oneVsOneHistoryDict[season.SeasonID] = new(season.SeasonID, season.Order, season.DanLV, season.AwardLV, (int)season.Score);
        Signals.RaiseEach(oneVsOneHistoryRefresh);
    }

    public bool TryGetOneVsOneHistory(int season, out CrossServerOneVsOneHistory history) => oneVsOneHistoryDict.TryGetValue(season, out history);

    /// <summary>When the hero returns from a duel, the window of the cross-server arena opens again.</summary>
    void OnLoadMapFinish()
    {
        int before = recordDataMapId, now = recordDataMapId = DungeonModel.Instance
            .GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID);
        if (before is CrossServerDataMapId or ClientCrossServerOneVsOne.mapId && now is not (CrossServerDataMapId or ClientCrossServerOneVsOne.mapId)
            && Season.IsEnterCrossServer(false)) WindowCenter.Instance.Open<CrossServerWin>();
    }

    void UpdateFBHelp()
    {
        if (!CrossServerUtility.IsCrossServerOneVsOne()) return;
        var (mission, hero) = (DungeonModel.Instance.mission, PlayerDatas.Instance.hero);
        if (mission.prepareTime >= 1)
        {
            roundEndTime = Clocks.ExactReal + mission.prepareTime / 1000.0;
            OpenOnce<CrossServerOneVsOneRoundWin>();
            hero?.Behaviour.StopHandupAI(true);
            hero?.StopPathFind();
        }
        if (mission.isStart != 1) return;
        WindowCenter.Instance.Close<CrossServerOneVsOneRoundWin>();
        OpenOnce<CrossServerOneVsOneStartFightWin>();
        if (hero is not null) HeroControl.Instance.BeginFight(hero);
    }

    static void OpenOnce<T>() where T : Window { if (!WindowCenter.Instance.IsOpen<T>()) WindowCenter.Instance.Open<T>(); }
}
