using System.Text;

namespace Vexal.UI;

/// <summary>
/// The hazy region can be opened once a day. The server chooses the incidents, which the hero visits one after another, by hand or automatically.
/// The region's window opens again after each as long as incidents are left.
/// </summary>
public partial class HazyRegionModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public enum IncidentState { UnStart = 1, Processing, Complete }

    public struct Incident
    {
        public int id;
        public IncidentState state;
    }

    /// <summary>Progress in an adventure, an incident with a story: its next part, and the value that the hero needs for it.</summary>
    public struct AdventureInfo
    {
        public int gear;
        public uint condition;
    }

    internal const int Function = FuncIds.HazyRegion;
    const int RedpointId = 780350;

    /// <summary>Values that <see cref="onHazyRegionStateRefresh"/> sends.</summary>
    const int Closed = 0, Opened = 1, BeforeLogin = 2;

    /// <summary>Today's incidents, in the server's order.</summary>
    readonly OrderedDictionary<int, Incident> m_Incidents = [];
    readonly Dictionary<int, AdventureInfo> m_AdventureInfos = [];

    /// <summary>True while the region is open.</summary>
    public bool playing { get; private set; }
    /// <summary>True if the client simulates the demon king and herb incidents. The server sets this with the region's state.</summary>
    public bool satisfyFakeOpen { get; private set; }
    public int hazyRegionOpenTimes { get; private set; }
    /// <summary>Energy that is left for this visit. Each incident costs some.</summary>
    public int point { get; private set; }
    public bool isServerPrepare { get; private set; }

    [Tunable("ImmortalDomainActivePoint", 3, IsOptional = true)] public int openActviePoint { get; private set; }
    [Tunable("ImmortalDomainStrength", IsOptional = true)] public int fullPoint { get; private set; }
    [Tunable("HazyRegionAutoOpen", IsOptional = true)] public int autoFromLevel { get; private set; }

    public Redpoint redpoint { get; } = new(RedpointId);

    public event Action? onHazyRegionIncidentRefresh;
    public event Action<int>? onHazyRegionStateRefresh;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static DungeonModel Dungeons => DungeonModel.Instance;
    static DailyQuestModel Daily => DailyQuestModel.Instance;

    public override void Init()
    {
        TunableReader.Fill(this);
        AdventureStage.onLoadAdventureStage += IntroduceAdventureNpc;
        AdventureStage.onExitAdventureStage += ReopenWindowSoon;
        StageLoad.Instance.onStageLoadFinish += OnMapLoaded;
        Daily.usableActivePointUpdateEvent += UpdateRedpoint;
        Daily.dailyQuestProgressUpdateEvent += _ => UpdateRedpoint();
        FuncOpen.Instance.OnFuncStateChangeEvent += id => { if (id == Function) UpdateRedpoint(); };
        DailyQuestActionTimer.Instance.RefreshDailyQuestState += UpdateRedpoint;
    }

    public void OnBeforePlayerDataInitialize()
    {
        m_Incidents.Clear();
        m_AdventureInfos.Clear();
        (playing, satisfyFakeOpen, isServerPrepare) = (false, false, false);
        // After a reconnect the current adventure continues.
        if (!AdventureStage.IsInAdventureStage) (processingIncidentId, adventureDialogueId) = (0, 0);
    }

    public void OnPlayerLoginOk()
    {
        isServerPrepare = true;
        GA_Hero.startAutoHazyRegion = auto;
        UpdateRedpoint();
    }

    /// <summary>Automatic mode: the hero visits the incidents himself. Saved on the device.</summary>
    public bool auto
    {
        get => LocalSave.GetBool(AutoKey, false);
        set
        {
            LocalSave.SetBool(AutoKey, value);
            Signals.RaiseEach(onHazyRegionIncidentRefresh);
        }
    }

    /// <summary>Kept for the current player, because the hero reads the setting in every frame.</summary>
    string AutoKey
    {
        get
        {
            uint player = PlayerDatas.Instance.PlayerId;
            if (m_AutoKey.Player != player) m_AutoKey = (player, "HazyRegionAuto_" + player);
            return m_AutoKey.Key;
        }
    }

    (uint Player, string Key) m_AutoKey = (0, "HazyRegionAuto_0");

    public List<int> GetAllIncidents() => [.. m_Incidents.Keys];
    public bool TryGetIncident(int id, out Incident incident) => m_Incidents.TryGetValue(id, out incident);
    public bool TryGetAdventure(int id, out AdventureInfo info) => m_AdventureInfos.TryGetValue(id, out info);
    public bool IsAllIncidentComplete() => m_Incidents.Count > 0 && m_Incidents.Values.All(static one => one.state == IncidentState.Complete);

    [PublicApi] public int GetIncidentId(int mapId, int lineId) =>
        m_Incidents.Keys.FirstOrDefault(id => HazyRegionConfig.Get(id) is { dungeonId: > 0 } row && (row.dungeonId, row.lineId) == (mapId, lineId));

    public bool HasIncidentByMapID(int mapId) =>
        m_Incidents.Values.Any(one => one.state != IncidentState.Complete && HazyRegionConfig.Get(one.id)?.dungeonId == mapId);

    public bool IsIncidentDungeon() =>
        MapUtility.GetDataMapId() is > 0 and var map && m_Incidents.Keys.Any(id => HazyRegionConfig.Get(id)?.dungeonId == map);

    public void ReceivePackage(HA306_tagMCFairyDomainInfo record)
    {
        bool before = playing;
        playing = record.State == 1;
        if (playing) GA_Hero.startAutoHazyRegion = true;
        satisfyFakeOpen = record.State == 2;
        (hazyRegionOpenTimes, point) = ((int)record.VisitCnt, record.Energy);
        if (record.IsAll == 1) m_Incidents.Clear();
        if (!playing) HazyGrassModel.Instance.ClearGathered();
        foreach (var info in record.InfoList ?? []) m_Incidents[info.EventID] = new() { id = info.EventID, state = (IncidentState)info.EventState };
        Signals.RaiseEach(onHazyRegionIncidentRefresh);
        if (!isServerPrepare) Signals.RaiseEach(onHazyRegionStateRefresh, BeforeLogin);
        else if (before != playing) Signals.RaiseEach(onHazyRegionStateRefresh, playing ? Opened : Closed);
        if (isServerPrepare) UpdateRedpoint();
    }

    public void ReceivePackage(HA307_tagMCFairyAdventuresInfo record)
    {
        m_AdventureInfos.Clear();
        foreach (var info in record.InfoList ?? []) m_AdventureInfos[info.EventID] = new() { gear = info.Gear, condition = info.Condition };
    }

    static int TotalRuns => Daily.GetDailyQuestTotalTimes(DailyQuestType.HazyRegion);
    static int RunsDone => Daily.GetDailyQuestCompletedTimes(DailyQuestType.HazyRegion);
    static bool IsOpenTime => !Daily.TryGetOpenTime(DailyQuestType.HazyRegion, out var hours) || hours.InOpenTime();
    public int RunsLeft => TotalRuns - RunsDone;

    /// <summary>The number of the notice that says why the region can't be opened; 0 if it can.</summary>
    public int GetOpenError() => HazyRegionConfig.GetOpenError(IsOpenTime, RunsDone, TotalRuns, Daily.usableActivePoint, openActviePoint,
        MapUtility.IsDungeon(Hero.MapID) || AdventureStage.IsInAdventureStage);

    bool HasIncidentsLeft => m_Incidents.Values.Any(static one => one.state != IncidentState.Complete);

    void UpdateRedpoint()
    {
        bool open = Daily.IsDailyQuestUnLock(DailyQuestType.HazyRegion) && IsOpenTime;
        bool hasRunsOrIncidents = playing ? HasIncidentsLeft : Daily.usableActivePoint >= openActviePoint && RunsLeft > 0;
        redpoint.IsOn = open && hasRunsOrIncidents;
    }

    public void SendOpenHazyRegion() => GameNetSystem.Instance.SendInfo(new CA526_tagCMVisitFairyDomain());
    public void SendBackHazyRegion() => GameNetSystem.Instance.SendInfo(new CA526_tagCMVisitFairyDomain { Type = 1 });

    public void SendSwitchAdventureState(int incidentId, int state)
    {
        const byte adventureStateRequest = 27;
        var text = state.ToString();
        GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward
        {
            RewardType = adventureStateRequest, DataEx = (uint)incidentId, DataExStr = text, DataExStrLen = (byte)Encoding.UTF8.GetByteCount(text),
        });
    }
}
