using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>The beast that a guild feeds for a week and then has for dinner: its table, its hours, who may call it.</summary>
public partial class FairyBossModel : Model
{
    [Tunable("FamilyBossOpen")] public int MapId { get; private set; }
    /// <summary>Food that the guild must have.</summary>
    [Tunable("FamilyBossOpen", 2)] public int OpenFairyBossNeed { get; private set; }
    [Tunable("FamilyBossOpen", 3, Entry = 0)] public int FairyBossStartHour { get; private set; }
    /// <summary>No longer part of it.</summary>
    [Tunable("FamilyBossOpen", 3, Entry = 1)] public int FairyBossEndHour { get; private set; }
    /// <summary>Its name.</summary>
    [Tunable("FamilyBossInfo")] public string fairyBossInfo { get; private set; } = "";
    [Tunable("FamilyBossInfo", 2)] public int fairyBossNpcId { get; private set; }
    [Tunable("FamilyBossInfo", 3)] public int fairyBossFood { get; private set; }
    /// <summary>What it leaves, by the world's level up to which that holds, in the order of the table.</summary>
    public OrderedDictionary<int, int[]> fairyBossAwardDict { get; } = [];
    [Tunable("LeagueTable")] List<int> m_LeagueTableHides { get; set; } = [];
    /// <summary>The board of the guild league, which stands on some maps.</summary>
    [Tunable("LeagueTable", 2)] string leagueTableName { get; set; } = "";

    /// <summary>Dinners a week, by the guild's level.</summary>
    readonly OrderedDictionary<int, int> fairyBossWeekCntDict = [];
    /// <summary>The guild's level for the first one.</summary>
    public int fairyLevelLimit { get; private set; }
    /// <summary>Seconds.</summary>
    public int fairyBossPrepareTime { get; private set; } = 60;
    public int fairyBossContinueTime { get; private set; } = 600;

    public readonly Redpoint redpoint = new(MainRedDot.FAIRY_REDPOINT_KEY2, 1070102);

    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static bool IsGateOpen => FairyModel.Instance.fairyBossFuncOpen;

    public override void Init()
    {
        TunableReader.Fill(this);
        foreach (var row in FamilyConfig.GetValues())
        {
            fairyBossWeekCntDict[row.familyLV] = row.bossFBCnt;
            if (fairyLevelLimit == 0 && row.bossFBCnt > 0) fairyLevelLimit = row.familyLV;
        }
        GetDungeonContinueTime();
        TimeMgr.Instance.OnHourEvent += UpdateRedPoint;
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        Guild.OnRefreshFairyInfo += UpdateRedPoint;
        Guild.OnRefreshFairyMine += UpdateRedPoint;
    }

    public override void UnInit()
    {
        TimeMgr.Instance.OnHourEvent -= UpdateRedPoint;
        StageLoad.Instance.onStageLoadFinish -= OnStageLoadFinish;
        Guild.OnRefreshFairyInfo -= UpdateRedPoint;
        Guild.OnRefreshFairyMine -= UpdateRedPoint;
    }

    [Tunable("FamilyBossDrop")]
    void ReadAwards(string cell)
    {
        foreach (var (worldLevel, items) in (JObject)RecordReading.Parse(cell))
            fairyBossAwardDict[Numbers.Read<int>(worldLevel)] = items!.ToObject<int[]>() ?? [];
    }

    /// <summary>"[60,600]": until it comes, and how long it stays.</summary>
    void GetDungeonContinueTime()
    {
        var dungeons = DungeonModel.Instance.GetDungeonIds(MapId);
        if (dungeons is not [var first, ..] || DungeonConfig.Get(first) is not { } row) return;
        if (RecordReading.TryParse(row.StepTime) is JArray { Count: >= 2 } times)
            (fairyBossPrepareTime, fairyBossContinueTime) = ((int)times[0], (int)times[1]);
    }

    public bool TryGetWeekCnt(int fairyLv, out int cnt) => fairyBossWeekCntDict.TryGetValue(fairyLv, out cnt);
    public int GetFairyBossWeekCount() => Guild is { HasFairy: true, fairy: { } guild } && TryGetWeekCnt(guild.FamilyLV, out int count) ? count : 0;

    bool InHours => TimeUtility.ServerNow.Hour is var hour && hour >= FairyBossStartHour && hour < FairyBossEndHour;
    public bool IsFairyBossOpen() => IsGateOpen && InHours && Guild.IsBossOpen != 0;

    /// <summary>All food in the bag goes to the guild.</summary>
    public void HandInFairyFood()
    {
        if (PackModel.Instance.GetItemCountByID(PackType.Item, fairyBossFood, true) > 0)
            GameNetSystem.Instance.SendInfo(new CA605_tagCMFamilyDonate());
        else SysNotifyMgr.Instance.ShowTip("FairyFoodHandError");
    }

    bool CanCall => Guild.weekBossOpenCnt < GetFairyBossWeekCount() && Guild.fairy!.FamilyHornor >= OpenFairyBossNeed
        && Guild.IsCanFunc(PlayerFairyData.LimitFunc.CanOpenBoss);

    /// <summary>Everybody is told of a dinner that has been called, be it the week's last; and who may call one that there is enough for it.</summary>
    public void UpdateRedPoint()
    {
        bool lit = IsGateOpen && PlayerDatas.Instance.baseData.MapID != MapId && InHours && (Guild.IsBossOpen != 0 || CanCall);
        redpoint.Lit = lit;
    }

    void OnStageLoadFinish()
    {
        UpdateRedPoint();
        if (leagueTableName.Length > 0 && TreeRoots.Find(leagueTableName) is { } board)
            board.Active = !m_LeagueTableHides.Contains(PlayerDatas.Instance.baseData.MapID);
    }
}
