using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>Settings and state of the guild boss. A guild gathers food for it, then members with the right can summon it.</summary>
public partial class FairyBossModel : Model
{
    [Tunable("FamilyBossOpen")] public int MapId { get; private set; }
    /// <summary>Food that the guild needs to summon the boss.</summary>
    [Tunable("FamilyBossOpen", 2)] public int OpenFairyBossNeed { get; private set; }
    [Tunable("FamilyBossOpen", 3, EntryIndex = 0)] public int FairyBossStartHour { get; private set; }
    /// <summary>The first hour at which the boss can't be summoned any more.</summary>
    [Tunable("FamilyBossOpen", 3, EntryIndex = 1)] public int FairyBossEndHour { get; private set; }
    /// <summary>Name of the boss.</summary>
    [Tunable("FamilyBossInfo")] public string fairyBossInfo { get; private set; } = "";
    [Tunable("FamilyBossInfo", 2)] public int fairyBossNpcId { get; private set; }
    [Tunable("FamilyBossInfo", 3)] public int fairyBossFood { get; private set; }
    /// <summary>Highest world level → drops up to that level, in the order of the table.</summary>
    public OrderedDictionary<int, int[]> fairyBossAwardDict { get; } = [];
    [Tunable("LeagueTable")] List<int> m_LeagueTableHides { get; set; } = [];
    /// <summary>Name of the guild league's notice board, which is an object on some maps.</summary>
    [Tunable("LeagueTable", 2)] string leagueTableName { get; set; } = "";

    /// <summary>Guild level → number of summons per week.</summary>
    readonly OrderedDictionary<int, int> fairyBossWeekCntDict = [];
    /// <summary>The lowest guild level at which the boss can be summoned.</summary>
    public int fairyLevelLimit { get; private set; }
    /// <summary>Seconds from the summons until the boss appears.</summary>
    public int fairyBossPrepareTime { get; private set; } = 60;
    /// <summary>Seconds until the boss leaves.</summary>
    public int fairyBossContinueTime { get; private set; } = 600;

    public readonly Redpoint redpoint = new(MainRedDot.FAIRY_REDPOINT_KEY2, 1070102);

    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static bool IsUnlocked => FairyModel.Instance.fairyBossFuncOpen;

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

    /// <summary>Reads "[60,600]": seconds until the boss appears, and seconds that it stays.</summary>
    void GetDungeonContinueTime()
    {
        var dungeons = DungeonModel.Instance.GetDungeonIds(MapId);
        if (dungeons is not [var first, ..] || DungeonConfig.Get(first) is not { } row) return;
        if (row.StepSeconds is [var prepareSeconds, var staySeconds, ..])
            (fairyBossPrepareTime, fairyBossContinueTime) = (prepareSeconds, staySeconds);
    }

    public bool TryGetWeekCnt(int fairyLv, out int cnt) => fairyBossWeekCntDict.TryGetValue(fairyLv, out cnt);
    public int GetFairyBossWeekCount() => Guild is { HasFairy: true, fairy: { } guild } && TryGetWeekCnt(guild.FamilyLV, out int count) ? count : 0;

    bool IsWithinHours => TimeUtility.ServerNow.Hour is var hour && hour >= FairyBossStartHour && hour < FairyBossEndHour;
    public bool IsFairyBossOpen() => IsUnlocked && IsWithinHours && Guild.IsBossOpen != 0;

    /// <summary>Hands in all food from the bag.</summary>
    public void HandInFairyFood()
    {
        if (PackModel.Instance.GetItemCountByID(PackType.Item, fairyBossFood, true) > 0)
            GameNetSystem.Instance.SendInfo(new CA605_tagCMFamilyDonate());
        else SysNotifyMgr.Instance.ShowTip("FairyFoodHandError");
    }

    bool CanSummon => Guild.weekBossOpenCnt < GetFairyBossWeekCount() && Guild.fairy!.FamilyHornor >= OpenFairyBossNeed
        && Guild.IsCanFunc(PlayerFairyData.LimitFunc.CanOpenBoss);

    /// <summary>Lit for all members once the boss is summoned. Before that it is lit for members who can summon it now.</summary>
    public void UpdateRedPoint()
    {
        bool lit = IsUnlocked && PlayerDatas.Instance.baseData.MapID != MapId && IsWithinHours && (Guild.IsBossOpen != 0 || CanSummon);
        redpoint.IsOn = lit;
    }

    void OnStageLoadFinish()
    {
        UpdateRedPoint();
        if (leagueTableName.Length > 0 && TreeRoots.Find(leagueTableName) is { } board)
            board.Active = !m_LeagueTableHides.Contains(PlayerDatas.Instance.baseData.MapID);
    }
}
