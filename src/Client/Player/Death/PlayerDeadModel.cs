using Vexal.UI;

/// <summary>
/// The hero's death and the ways back: who killed him, how long he must wait, which window asks him what to do. Whether and
/// when he lives again is the server's word.
/// </summary>
public partial class PlayerDeadModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    /// <summary>The dead come back on these as on open maps, from a throne to a hall, and where the elder gods rage.</summary>
    const int FullScore = 100;
    const float UsualRebornTime = 10;

    /// <summary>
    /// The number in the text of the weary; seconds that a death by a player wearies; the price of a revival in place; seconds
    /// until a boss's victim is revived.
    /// </summary>
    public int[] RebornConditions { get; private set; } = new int[4];
    /// <summary>Maps whose window names the killer.</summary>
    public int[] dungeonKillArray { get; private set; } = [];
    Dictionary<int, int> duplicatesRebornDict = [];
    /// <summary>The weariness of those who die again and again in the ancient battlefield.</summary>
    public int deadBuffId { get; private set; }
    public int maxDeadBuffLV { get; private set; }

    static readonly TimeDownMgr.CoolTimeType[] countdowns =
        [TimeDownMgr.CoolTimeType.DeadCD, TimeDownMgr.CoolTimeType.BossAutoReborn, TimeDownMgr.CoolTimeType.DuplicatesReborn];
    static readonly string[] windows = ["RebornWin", "ReliveWin", "RebornTiredWin", "ElderGodAreaRebornWin"];

    /// <summary>The player can do something about the present death.</summary>
    public bool IsCanReborn { get; private set; }
    public int rebornTiredNum { get; private set; }
    public int rebornPrice { get; private set; } = 20;
    public float autoRebornTime { get; private set; }
    public float deadCD { get; private set; }
    public float duplicatesRebornTime { get; private set; }
    MapConfig? _tagMapModel;
    DungeonOpenTimeConfig? _dungeonOpenTimeModel;

    public event Action<uint>? AllPlayerDieEvent;
    public event Action? playerDieEvent;
    public event Action<H0419_tagPlayerReborn>? AllPlayerRebornEvent;
    public event Action? CloseRebornWinEvent;
    /// <summary>Seconds left; the window that shows them listens, one at a time.</summary>
    public Action<int>? RefreshDeadCDEvent, RefreshDuplicatesRebornCDEvent;

    static PlayerDatas Hero => PlayerDatas.Instance;
    public bool playerIsDie => Hero.hero is { ActorInfo.serverDie: true };

    public override void Init()
    {
        var rules = FuncConfigConfig.Get("RebornArguments");
        int[] conditions = ConfigParse.GetMultipleStr<int>(rules?.Numerical1) ?? [];
        conditions.AsSpan(0, Math.Min(conditions.Length, RebornConditions.Length)).CopyTo(RebornConditions);
        dungeonKillArray = ConfigParse.GetMultipleStr<int>(rules?.Numerical2) ?? [];
        duplicatesRebornDict = ConfigParse.GetDic<int, int>(FuncConfigConfig.Get("DuplicatesRebornTime")?.Numerical1) ?? [];
        var weariness = FuncConfigConfig.Get("ElderBattlefieldRobot");
        (deadBuffId, maxDeadBuffLV) = (Numbers.ReadOr<int>(weariness?.Numerical3), Numbers.ReadOr<int>(weariness?.Numerical4));
        SysNotifyMgr.Instance.sysNotifyEvent += RefreshPlayerDieInfo;
    }

    public override void UnInit() { if (SysNotifyMgr.IsValid()) SysNotifyMgr.Instance.sysNotifyEvent -= RefreshPlayerDieInfo; }

    public void OnBeforePlayerDataInitialize()
    {
        npcRealmLv = 0;
        IsCanReborn = localBossState = false;
        isOpenPrompting = true;
        deadCD = 0;
    }

    public void OnPlayerLoginOk()
    {
        Hero.playerDataRefreshEvent -= AddlistenPlayerHP;
        Hero.playerDataRefreshEvent += AddlistenPlayerHP;
    }

    /// <summary>The last of his health may arrive before the word of his death.</summary>
    void AddlistenPlayerHP(PlayerDataType type)
    {
        if (type == PlayerDataType.HP && Hero.baseData.HP == 0 && !playerIsDie) PlayerDie(Hero.PlayerId);
    }

    /// <summary>Called again while the hero lies dead and no window asks him what to do.</summary>
    public void PlayerDie(uint playerId)
    {
        IsCanReborn = false;
        Signals.RaiseEach(AllPlayerDieEvent, playerId);
        if (playerId != Hero.PlayerId) return;
        _tagMapModel = MapConfig.Get(Hero.baseData.MapID);
        (rebornTiredNum, rebornPrice) = (RebornConditions[0], RebornConditions[2]);
        if (_tagMapModel is null or { MapFBType: 0 } or { MapID: MapIds.DemonGround }) DieOutside();
        else if (!DieInDungeon(_tagMapModel.MapID)) return;
        Signals.RaiseEach(playerDieEvent);
    }

    void DieOutside()
    {
        IsCanReborn = true;
        if (!isKillByPlayer && localBossState) autoRebornTime = RebornConditions[3];
        OpenOnce("RebornWin");
    }

    /// <summary>False for a dungeon that has no rules.</summary>
    bool DieInDungeon(int mapId)
    {
        var dungeons = DungeonModel.Instance;
        _dungeonOpenTimeModel = DungeonOpenTimeConfig.Get(dungeons.GetDataMapIdByMapId(mapId));
        if (_dungeonOpenTimeModel is null) return false;
        if (_dungeonOpenTimeModel.DeathTime != 1) return true;
        IsCanReborn = true;
        duplicatesRebornTime = SecondsOn(mapId) ?? SecondsOn(0) ?? UsualRebornTime;
        TimeDownMgr.Instance.Begin(TimeDownMgr.CoolTimeType.DuplicatesReborn, duplicatesRebornTime, RefreshDuplicatesRebornCD);
        if (mapId == MapIds.RealmFight && dungeons.mission.leaderID == Hero.PlayerId) return true;
        OpenOnce(mapId != MapIds.ElderGods ? "ReliveWin" : dungeons.mission.score >= FullScore ? "ElderGodAreaExitWin" : "ElderGodAreaRebornWin");
        return true;
    }

    float? SecondsOn(int mapId) => duplicatesRebornDict.TryGetValue(mapId, out int seconds) ? seconds : null;

    static void OpenOnce(string window)
    {
        if (!WindowCenter.Instance.IsOpen(window)) WindowCenter.Instance.Open(window);
    }

    /// <summary>Whoever has just died by a player's hand is weary for a while.</summary>
    public void RefreshDeadModel(HB103_tagMCPlayerDeadTime record)
    {
        if (record.DeadTime == 0) return;
        DebugEx.Log("现在时间" + TimeUtility.ServerNow);
        float passed = (float)(TimeUtility.ServerNow - TimeUtility.GetTime(record.DeadTime)).TotalSeconds;
        if (passed > RebornConditions[1]) return;
        deadCD = RebornConditions[1] - Math.Max(passed, 0);
        TimeDownMgr.Instance.Begin(TimeDownMgr.CoolTimeType.DeadCD, deadCD, RefreshDeadCD);
    }

    void RefreshDeadCD(float seconds)
    {
        deadCD = seconds;
        RefreshDeadCDEvent?.Invoke(Numbers.RoundInt(seconds, Rounding.HalfEven));
    }

    void RefreshDuplicatesRebornCD(float seconds) => RefreshDuplicatesRebornCDEvent?.Invoke(Numbers.RoundInt(seconds, Rounding.HalfEven));

    public void RebornSuccess(H0419_tagPlayerReborn record)
    {
        Signals.RaiseEach(AllPlayerRebornEvent, record);
        if (record.PlayerID != Hero.PlayerId) return;
        localBossState = isKillByPlayer = false;
        deadCD = 0;
        foreach (var wait in countdowns) TimeDownMgr.Instance.Stop(wait);
        foreach (var window in windows) WindowCenter.Instance.Close(window);
        Signals.RaiseEach(CloseRebornWinEvent);
    }
}
