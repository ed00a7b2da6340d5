using Vexal.UI;

/// <summary>
/// Heaven Battle: on some evenings the players of two camps fight duels. Each win brings points for the winner's camp. Tables and records call it
/// XMZZ.
/// </summary>
public partial class HeavenBattleModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const int HEAVEBATTLE_MAPID = MapIds.HeavenBattle, HEAVEBATTLE_TargetID = 38, HeavenBattleDailyId = 14;
    const string PrepareWindow = "BattlePrepareCoolDownWin", LastMapKey = "RecordMapId";
    const byte WinRewardType = 3;
    internal const byte BattleReportType = 0;

    HeavenBattleRules? rules;
    HeavenBattleRules Rules => rules ??= new(FuncConfigConfig.Get);

    public Dictionary<int, List<XMZZVictoryRewardInfo>> heavenAwardDict => Rules.heavenAwardDict;
    public Dictionary<int, int> campVicRewardDict => Rules.campVicRewardDict;
    public Dictionary<int, int> campFailRewardDict => Rules.campFailRewardDict;
    /// <summary>Two lines that explain the goal of the battle.</summary>
    public string[] heavenBattleTargets => DungeonHintConfig.Get(HEAVEBATTLE_TargetID)?.targetDescription1 ?? [];

    /// <summary>True during the countdown before a fight, when nobody can move.</summary>
    public static bool IsBattlePrepare { get; private set; }
    /// <summary>Record type → entries. It keeps only the last list received.</summary>
    public Dictionary<int, List<GameRecInfo>> GameRecInfoDict { get; } = [];

    public event Action? RefreshBattleInfoAct, RefreshPlayerBattleInfoAct;
    public event Action<int>? RefreshGameRecInfoAct;

    internal static AchievementModel AchieveModel => AchievementModel.Instance;
    static DailyQuestModel Daily => DailyQuestModel.Instance;
    static void Send(GameNetPackBasic request) => GameNetSystem.Instance.SendInfo(request);

    public override void Init()
    {
        SetAchieveRedPoint();
        WindowCenter.Instance.windowAfterCloseEvent += ClosePrepareCool;
        StageLoad.Instance.onStageLoadFinish += OnLoadMapFinish;
        AchieveModel.achievementProgressUpdateEvent += RefreshAchieveState;
        AchieveModel.achievementCompletedEvent += RefreshAchieveState;
    }

    public void OnBeforePlayerDataInitialize()
    {
        LocalSave.DeleteKey(LastMapKey);
        (IsBattlePrepare, isServerPrepare) = (false, false);
        HeavenBattleInfo.Instance.ResetModel();
        GameRecInfoDict.Clear();
    }

    public void OnPlayerLoginOk()
    {
        isServerPrepare = true;
        AchieveRedPointCtrl();
    }

    public void SetHeavenBattleModel(HAC02_tagGCXMZZInfo record)
    {
        HeavenBattleInfo.Instance.SetHeavenBattleInfo(record);
        Signals.RaiseEach(RefreshBattleInfoAct);
    }

    public void SetHeavenBattlePlayerModel(HAC03_tagGCXMZZSelfInfo record)
    {
        HeavenBattleInfo.Instance.SetHeavenBattlePlayerInfo(record);
        // The record also arrives at login, when achievements may have rewards to claim.
        AchieveRedPointCtrl();
        Signals.RaiseEach(RefreshPlayerBattleInfoAct);
    }

    public void RefreshBattleInfo(HA003_tagUniversalGameRecInfo record)
    {
        GameRecInfoDict.Clear();
        GameRecInfoDict[record.Type] = [.. (record.UniversalGameRec ?? []).Select(static one => new GameRecInfo(one))];
        Signals.RaiseEach(RefreshGameRecInfoAct, (int)record.Type);
    }

    public List<GameRecInfo>? GetBatterInfoListByType(int type) => GameRecInfoDict.GetValueOrDefault(type);

    public void SetBattleStart() => IsBattlePrepare = true;
    void ClosePrepareCool(Window window) { if (window.Name == PrepareWindow) IsBattlePrepare = false; }

    public void SendSignQuest() => Send(new CAC01_tagCGJoinXMZZ());
    public void SendCampSoreQuest() => Send(new CAC03_tagCGXMZZInfoQuery());
    public void SendBattleInfoQuest() => Send(new CA001_tagViewUniversalGameRec { ViewType = BattleReportType });
    [PublicApi]
    public void SendBettingQuest(int betIndex, int camp) => Send(new CAB03_tagCMXMZZBet { BetIndex = (byte)betIndex, BetResult = (byte)camp });
    /// <summary>Adds the parts of a time such as "20:30" to the list.</summary>
    [PublicApi] public static void SetBetTime(string text, List<int> time) =>
        time.AddRange(text.Split(':').Select(static part => Numbers.ReadOr<int>(part)));
    public void SendGetAwardQuest(int victoryCnt) =>
        Send(new CA504_tagCMPlayerGetReward { RewardType = WinRewardType, DataEx = (uint)victoryCnt, DataExStr = "" });

    /// <summary>Seconds until the end of today's battle; 0 before it starts and after its end.</summary>
    public int GetActivityRemainTime()
    {
        if (!Daily.TryGetOpenTime(HeavenBattleDailyId, out var hours) || !hours.TryGetTodayNearestOpenTime(out var today)) return 0;
        var now = TimeUtility.ServerNow;
        if (now < now.Date.AddMinutes(today.BeginMinute)) return 0;
        return (int)Math.Max(0, Math.Ceiling((now.Date.AddHours(today.hourEnd).AddMinutes(today.minuteEnd) - now).TotalSeconds));
    }

    /// <summary>Opens the overview again when the hero returns from a fight while the battle is still running.</summary>
    void OnLoadMapFinish()
    {
        if (!isServerPrepare || LocalSave.GetInt(LastMapKey) != HEAVEBATTLE_MAPID) return;
        LocalSave.DeleteKey(LastMapKey);
        if (Daily.GetQuestState(HeavenBattleDailyId) == DailyQuestModel.DailyQuestState.OutTime || WindowCenter.Instance.IsOpen<HeavenBattleWin>()
            || GetActivityRemainTime() <= 0) return;
        DungeonModel.Instance.currentDungeon = new(HEAVEBATTLE_MAPID, 0);
        WindowCenter.Instance.Open<HeavenBattleWin>();
    }
}

/// <summary>One entry of a record list from the server. The record's type decides what the three texts and five numbers mean.</summary>
public class GameRecInfo(HA003_tagUniversalGameRecInfo.tagUniversalGameRec record)
{
    public readonly int Time = (int)record.Time, Value1 = (int)record.Value1, Value2 = (int)record.Value2, Value3 = (int)record.Value3,
        Value4 = (int)record.Value4,
        Value5 = (int)record.Value5;
    public readonly string StrValue1 = Trim(record.StrValue1), StrValue2 = Trim(record.StrValue2), StrValue3 = Trim(record.StrValue3);
    /// <summary>Parameters for the notice whose key is in StrValue1.</summary>
    public readonly List<string> value3list = Trim(record.StrValue3) is { Length: > 0 } words ? [.. words.Split('|')] : [];

    static string Trim(string? text) => UIHelper.ServerStringTrim(text ?? "");
}
