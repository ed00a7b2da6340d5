using Vexal.UI;

/// <summary>
/// The hero's death and revival: who killed him, how long he must wait and which window offers the choices. The server decides whether and when
/// he revives.
/// </summary>
public partial class PlayerDeadModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    /// <summary>Mission score in the area of the elder gods from which a dead hero is asked to leave instead of to revive.</summary>
    const int ElderGodsExitScore = 100;
    const float DefaultRevivalSeconds = 10;

    /// <summary>
    /// Four numbers: the waiting time in minutes that the penalty text names, the seconds for which a death by a player is penalised, the
    /// diamonds for a revival on the spot, and the seconds until the victim of a boss revives by himself.
    /// </summary>
    public int[] RebornConditions { get; private set; } = new int[4];
    /// <summary>Maps whose revival window names the killer.</summary>
    public int[] dungeonKillArray { get; private set; } = [];
    Dictionary<int, int> duplicatesRebornDict = [];
    /// <summary>Buff that the hero gets when he dies repeatedly in the ancient battlefield, and its highest level.</summary>
    public int deadBuffId { get; private set; }
    public int maxDeadBuffLV { get; private set; }

    static readonly TimeDownMgr.CoolTimeType[] countdowns =
        [TimeDownMgr.CoolTimeType.DeadCD, TimeDownMgr.CoolTimeType.BossAutoReborn, TimeDownMgr.CoolTimeType.DuplicatesReborn];
    static readonly string[] windows = ["RebornWin", "ReliveWin", "RebornTiredWin", "ElderGodAreaRebornWin"];

    /// <summary>True if the hero can revive after this death.</summary>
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
    /// <summary>Called with the seconds left, by the one window that shows them.</summary>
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
        var deathBuffSettings = FuncConfigConfig.Get("ElderBattlefieldRobot");
        (deadBuffId, maxDeadBuffLV) = (Numbers.ReadOr<int>(deathBuffSettings?.Numerical3), Numbers.ReadOr<int>(deathBuffSettings?.Numerical4));
        SysNotifyMgr.Instance.sysNotifyEvent += RefreshPlayerDieInfo;
        GameNetSystem.logOutEvent += StopCountdowns;
    }

    public override void UnInit()
    {
        if (SysNotifyMgr.IsValid()) SysNotifyMgr.Instance.sysNotifyEvent -= RefreshPlayerDieInfo;
        GameNetSystem.logOutEvent -= StopCountdowns;
        Input.Pressing -= RepeatNotice;
    }

    /// <summary>The countdowns of a dead hero also end at a logout. Otherwise they would go on for the next hero.</summary>
    static void StopCountdowns() { foreach (var countdown in countdowns) TimeDownMgr.Instance.Stop(countdown); }

    public void OnBeforePlayerDataInitialize()
    {
        npcRealmLv = 0;
        IsCanReborn = localBossState = false;
        isOpenPrompting = true;
        deadCD = 0;
        Input.Pressing -= RepeatNotice;
    }

    public void OnPlayerLoginOk()
    {
        Hero.playerDataRefreshEvent -= AddlistenPlayerHP;
        Hero.playerDataRefreshEvent += AddlistenPlayerHP;
    }

    /// <summary>The refresh to 0 health may arrive before the server reports the death.</summary>
    void AddlistenPlayerHP(PlayerDataType type)
    {
        if (type == PlayerDataType.HP && Hero.baseData.HP == 0 && !playerIsDie) PlayerDie(Hero.PlayerId);
    }

    /// <summary>Called again while the hero is dead and no revival window is open.</summary>
    public void PlayerDie(uint playerId)
    {
        IsCanReborn = false;
        Signals.RaiseEach(AllPlayerDieEvent, playerId);
        if (playerId != Hero.PlayerId) return;
        _tagMapModel = MapConfig.Get(Hero.baseData.MapID);
        (rebornTiredNum, rebornPrice) = (RebornConditions[0], RebornConditions[2]);
        if (_tagMapModel is null or { MapFBType: 0 } or { MapID: MapIds.DemonGround }) HandleOpenMapDeath();
        else if (!HandleDungeonDeath(_tagMapModel.MapID)) return;
        Signals.RaiseEach(playerDieEvent);
    }

    void HandleOpenMapDeath()
    {
        // After a lost connection, the hero is about to return to his duel on the cross-server. The duel revives him.
        if (GameNetSystem.Instance.crossServerData.crossState == GameNetSystem.CrossServerState.Yes) return;
        IsCanReborn = true;
        if (!isKillByPlayer && localBossState) autoRebornTime = RebornConditions[3];
        OpenOnce("RebornWin");
    }

    /// <summary>False if the table has no rules for the dungeon.</summary>
    bool HandleDungeonDeath(int mapId)
    {
        var dungeons = DungeonModel.Instance;
        _dungeonOpenTimeModel = DungeonOpenTimeConfig.Get(dungeons.GetDataMapIdByMapId(mapId));
        if (_dungeonOpenTimeModel is null) return false;
        if (_dungeonOpenTimeModel.DeathTime != 1) return true;
        IsCanReborn = true;
        duplicatesRebornTime = GetRevivalSeconds(mapId) ?? GetRevivalSeconds(0) ?? DefaultRevivalSeconds;
        TimeDownMgr.Instance.Begin(TimeDownMgr.CoolTimeType.DuplicatesReborn, duplicatesRebornTime, RefreshDuplicatesRebornCD);
        if (mapId == MapIds.RealmFight && dungeons.mission.leaderID == Hero.PlayerId) return true;
        OpenOnce(mapId != MapIds.ElderGods ? "ReliveWin" : dungeons.mission.score >= ElderGodsExitScore ? "ElderGodAreaExitWin"
            : "ElderGodAreaRebornWin");
        return true;
    }

    float? GetRevivalSeconds(int mapId) => duplicatesRebornDict.TryGetValue(mapId, out int seconds) ? seconds : null;

    static void OpenOnce(string window)
    {
        if (!WindowCenter.Instance.IsOpen(window)) WindowCenter.Instance.Open(window);
    }

    /// <summary>Starts the countdown of the penalty if another player killed the hero a short while ago.</summary>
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
        RepeatNoticeForAbsentPlayer();
        localBossState = isKillByPlayer = false;
        deadCD = 0;
        StopCountdowns();
        foreach (var window in windows) WindowCenter.Instance.Close(window);
        ClosePriceQuestion();
        Signals.RaiseEach(CloseRebornWinEvent);
    }
}
