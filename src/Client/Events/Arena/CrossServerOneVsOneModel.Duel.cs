using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>How the hero did in a season that is over.</summary>
public record struct CrossServerOneVsOneHistory(int season, int order, int division, int rewardLevel, int score);

// The duel itself, round by round, and what is remembered of it.
public partial class CrossServerOneVsOneModel
{
    const int Remembered = 30;

    public CrossServerOneVsOnePkResult pkResultInfo { get; private set; } = new();
    /// <summary>The newest first.</summary>
    public List<CrossServerOneVsOnePkResult> localSaveResults { get; private set; } = [];
    public readonly Dictionary<int, CrossServerOneVsOneHistory> oneVsOneHistoryDict = [];
    /// <summary>When the rest between two rounds is over.</summary>
    public DateTime roundEndTime { get; private set; }
    /// <summary>The map on which he was last seen, by its rules.</summary>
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
        localSaveResults = [.. localSaveResults.Take(Remembered)];
        LocalSave.SetString(PkResultLocalSaveKey, RecordReading.Write(localSaveResults));
    }

    void GetLocalSaveData() =>
        localSaveResults = LocalSave.HasKey(PkResultLocalSaveKey) ? [.. ReadResults(LocalSave.GetString(PkResultLocalSaveKey)).Take(Remembered)] : [];

    /// <summary>
    /// Older versions put objects beside each other with ";" between them, which a name may hold, too. What can't be read is forgotten.
    /// </summary>
    internal static IEnumerable<CrossServerOneVsOnePkResult> ReadResults(string text)
    {
        var found = new List<CrossServerOneVsOnePkResult>();
        if (RecordReading.TryParse(text) is JArray all)
        {
            foreach (var one in all.OfType<JObject>()) found.Add(RecordReading.Lenient<CrossServerOneVsOnePkResult>(one));
            return found;
        }
        for (int at = text.IndexOf('{'); at >= 0; at = text.IndexOf('{', at + 1))
            if (ReadObject(text[at..], out int length) is { } one)
            {
                found.Add(RecordReading.Lenient<CrossServerOneVsOnePkResult>(one));
                at += length - 1;
                if (at + 1 >= text.Length) break;
            }
        return found;
    }

    /// <summary>The object with which a text begins; what follows it does not matter.</summary>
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
        foreach (var one in record.SeasonList ?? [])
            oneVsOneHistoryDict[one.SeasonID] = new(one.SeasonID, one.Order, one.DanLV, one.AwardLV, (int)one.Score);
        Signals.RaiseEach(oneVsOneHistoryRefresh);
    }

    public bool TryGetOneVsOneHistory(int season, out CrossServerOneVsOneHistory history) => oneVsOneHistoryDict.TryGetValue(season, out history);

    /// <summary>Whoever comes back from a duel stands before the hall from which he went.</summary>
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
            roundEndTime = Clocks.Device.AddMilliseconds(mission.prepareTime);
            OpenOnce<CrossServerOneVsOneRoundWin>();
            hero?.Behaviour.StopHandupAI(true);
            hero?.StopPathFind();
        }
        if (mission.isStart != 1) return;
        WindowCenter.Instance.Close<CrossServerOneVsOneRoundWin>();
        OpenOnce<CrossServerOneVsOneStartFightWin>();
        hero?.Behaviour.StartHandupAI();
    }

    static void OpenOnce<T>() where T : Window { if (!WindowCenter.Instance.IsOpen<T>()) WindowCenter.Instance.Open<T>(); }
}
