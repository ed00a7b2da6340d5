namespace Vexal.UI;

/// <summary>Bosses that each hero fights alone. Until the hero has beaten a boss, fighting it costs no entry.</summary>
public class PersonalBossModel : BossListModel
{
    public const int PERSONALBOSS_MAPID = MapIds.PersonalBoss, PERSONAL_REDPOINTID = 76003;
    const int Function = FuncIds.PersonalBoss, BestGrade = 5;

    public class PersonalBossData(int id, int challengableLevel)
    {
        public int id { get; } = id;
        public int challengableLevel { get; } = challengableLevel;
    }

    readonly List<int> sortedBossIds = [];
    readonly Dictionary<int, PersonalBossData> personalBosses = [];

    public readonly Redpoint personalRedpoint = new(FindPreciousModel.FINDPRECIOUS_REDPOINTID, PERSONAL_REDPOINTID);
    public readonly Redpoint mainBossRedpoint = new(FindPreciousModel.FINDPRECIOUS_REDPOINTIDEX);
    /// <summary>Above this level the hero can sweep bosses that he has beaten with the best grade.</summary>
    public int WipeOutLV { get; private set; } = 100;
    public int maxBossTimes => Dungeons.GetRegularTimes(PERSONALBOSS_MAPID);

    static DungeonModel Dungeons => DungeonModel.Instance;
    static int GetLineId(int bossId) => PersonalBossConfig.Get(bossId)?.lineId ?? 0;

    public override void Init()
    {
        foreach (var row in PersonalBossConfig.GetValues())
            personalBosses[row.NPCID] = new(row.NPCID, DungeonConfig.Get(Dungeons.GetDungeonId(PERSONALBOSS_MAPID, row.lineId))?.LVLimitMin ?? 0);
        sortedBossIds.AddRange(personalBosses.Keys);
        sortedBossIds.Sort(FindPreciousModel.BossCompare);
        WipeOutLV = Numbers.ReadOr(FuncConfigConfig.Get("WipeOutLV")?.Numerical1, WipeOutLV);
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataChange;
        Dungeons.dungeonRecordChangeEvent += OnDungeonRecordChange;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunctionChange;
    }

    public override void UnInit()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataChange;
        Dungeons.dungeonRecordChangeEvent -= OnDungeonRecordChange;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunctionChange;
    }

    void OnPlayerDataChange(PlayerDataType type) { if (type == PlayerDataType.LV) UpdateRedpoint(); }
    void OnDungeonRecordChange(int map) { if (map == PERSONALBOSS_MAPID) UpdateRedpoint(); }
    void OnFunctionChange(int function) { if (function == Function) UpdateRedpoint(); }

    [PublicApi] public bool TryGetBossData(int bossId, out PersonalBossData? data) => personalBosses.TryGetValue(bossId, out data);
    public bool IsPlayerLevelEnough(int bossId) => Bosses.IsPlayerLevelLargerOrBiggerThanBoss(bossId);
    public bool IsFreeTime(int bossID) => bossID != 0 && Bosses.IsBossUnlock(bossID) && IsPlayerLevelEnough(bossID)
        && Dungeons.GetGrade(new(PERSONALBOSS_MAPID, GetLineId(bossID))) < 1;
    public bool HasFreeBoss() => GetPersonalBosses().Exists(IsFreeTime);
    public List<int> GetPersonalBosses() => FindPreciousModel.SelectForList(sortedBossIds, Bosses.IsBossUnlock);

    /// <summary>The weakest boss that the hero can fight and hasn't beaten yet. If there is none, the strongest that he can fight.</summary>
    public int GetRecommendBoss() => sortedBossIds.Find(IsFreeTime) is not 0 and var unbeatenBoss ? unbeatenBoss
        : sortedBossIds.FindLast(boss => Bosses.IsBossUnlock(boss) && IsPlayerLevelEnough(boss)) is not 0 and var strongestBoss ? strongestBoss
            : sortedBossIds.FirstOrDefault();

    /// <summary>Returns 0 if there is no boss on this line.</summary>
    public int GetBossNpcId(int lineId) => PersonalBossConfig.GetValues().Find(row => row.lineId == lineId)?.NPCID ?? 0;
    public bool CanFBWipeOut(int bossID) =>
        PlayerDatas.Instance.baseData.LV > WipeOutLV && Dungeons.GetGrade(new(PERSONALBOSS_MAPID, GetLineId(bossID))) == BestGrade;

    public void RequestGotoDungeon() => RequestGotoDungeon(selectedBoss);
    public void RequestGotoDungeon(int bossId) =>
        ClientDungeonStageUtility.GotoNormalClientDungeon(PERSONALBOSS_MAPID, PERSONALBOSS_MAPID, GetLineId(bossId));
    [PublicApi]
    public void RequestSetDungeonAction() => GameNetSystem.Instance.SendInfo(new CA508_tagCMDoFBAction { ActionInfo = (uint)selectedBoss });

    public void UpdateRedpoint()
    {
        if (!FuncOpen.Instance.IsFuncOpen(Function)) return;
        int left = Math.Max(0, Dungeons.GetTotalTimes(PERSONALBOSS_MAPID) - Dungeons.GetEnterTimes(PERSONALBOSS_MAPID));
        bool hasFreeBoss = HasFreeBoss();
        mainBossRedpoint.IsOn = hasFreeBoss;
        personalRedpoint.count = left;
        personalRedpoint.state = left > 0 ? RedPointState.Quantity : hasFreeBoss ? RedPointState.Simple : RedPointState.None;
    }
}
