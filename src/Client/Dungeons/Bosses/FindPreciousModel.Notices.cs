using Vexal.UI;

// Notices about bosses that the player follows. They are shown one after another, shortly before the boss respawns.
public partial class FindPreciousModel
{
    /// <param name="demonJarAuto">Whether demon jar fights were started automatically when the notice was created.</param>
    public readonly record struct BossNotify(int bossId, bool demonJarAuto);

    const int DemonJarFunction = FuncIds.DemonJar;

    readonly List<BossNotify> bossNotifies = [];
    BossNotify m_CurrentBossNotify;

    public event Action? bossRebornNotifyChangeEvent;

    public BossNotify currentBossNotify
    {
        get => m_CurrentBossNotify;
        private set
        {
            if (m_CurrentBossNotify == value) return;
            m_CurrentBossNotify = value;
            Signals.RaiseEach(bossRebornNotifyChangeEvent);
        }
    }

    static DemonJarModel DemonJars => DemonJarModel.Instance;
    static bool IsBeatenForToday(DemonJarConfig jar) => jar.CanEnterTimes != 0 && Dungeons.GetGrade(new(MapIds.DemonJar, jar.LineID)) != 0;

    /// <summary>Called when a boss has respawned or died. The notice comes now, or shortly before the next respawn.</summary>
    void ScheduleNotice(BossInfo info, bool alive)
    {
        if (DemonJarConfig.Get(info.bossId) is { } jar) { if (alive && !IsBeatenForToday(jar)) AddOneBossRebornNotify(info.bossId); }
        else if (alive || !FindPreciousTimer.IsValidClockSetting(info.refreshTime)) AddOneBossRebornNotify(info.bossId);
        else FindPreciousTimer.Instance.AddClock(info.bossId, info.refreshTime);
    }

    public bool ExitBossNotify(int bossId) => bossNotifies.Exists(notice => notice.bossId == bossId);
    /// <summary>In the boss home only notices about its own bosses are shown, so they come first there.</summary>
    public BossNotify GetNextBossNotify() => bossNotifies.OrderByDescending(static notice => IsInBossHomeWith(notice.bossId)).FirstOrDefault();
    /// <summary>True if the hero is in the boss home, and the boss lives there.</summary>
    internal static bool IsInBossHomeWith(int bossId) => Hero.MapID == MapIds.BossHome && BossHomeConfig.Has(bossId);
    public void OnBossRebornUpComing(int bossId) => AddOneBossRebornNotify(bossId);

    public void AddOneBossRebornNotify(int bossId)
    {
        if (!IsBossSubscribed(bossId) || ExitBossNotify(bossId)) return;
        var notice = new BossNotify(bossId, DemonJars.autoChallenge);
        if (GetBossFindPreciousType(bossId) == FindPreciousType.DemonJar && (DemonJars.GetSurplusTimes() <= 0 || AutoGotoSkillDemonJarBoss(notice)))
            return;
        bossNotifies.Add(notice);
        currentBossNotify = GetNextBossNotify();
    }

    public void RemoveBossRebornNotify(int bossId) => bossNotifies.RemoveAll(notice => notice.bossId == bossId);

    public void RemoveOneBossRebornNotify(int bossId)
    {
        if (!ExitBossNotify(bossId)) return;
        RemoveBossRebornNotify(bossId);
        currentBossNotify = GetNextBossNotify();
    }

    /// <summary>The player has closed the notice.</summary>
    public void ReportConfirmBossRebornNotify(BossNotify notify)
    {
        bossNotifies.Remove(notify);
        currentBossNotify = GetNextBossNotify();
    }

    [PublicApi] public void RemoveRebornNotifies(FindPreciousType type)
    {
        bossNotifies.RemoveAll(notice => GetBossFindPreciousType(notice.bossId) == type);
        currentBossNotify = GetNextBossNotify();
    }

    public void InitializeBossNotify()
    {
        m_CurrentBossNotify = default;
        bossNotifies.Clear();
        foreach (var info in bossInfos.Values)
        {
            bool alive = IsBossAlive(info.bossId);
            if (!DemonJarConfig.Has(info.bossId)) ScheduleNotice(info, alive);
            else if (alive && FuncOpen.Instance.IsFuncOpen(DemonJarFunction)) ScheduleNotice(info, alive);
            else RemoveOneBossRebornNotify(info.bossId);
        }
    }

    public void OnSwitchAccount()
    {
        m_CurrentBossNotify = default;
        bossSubscribes.Clear();
        bossNotifies.Clear();
        FindPreciousTimer.Instance.Clear();
    }

    /// <summary>Inside dungeons there are no notices.</summary>
    public void OnMapInitOk()
    {
        if (MapConfig.Get(Hero.MapID) is null or { MapFBType: 0 }) return;
        bossNotifies.Clear();
        currentBossNotify = GetNextBossNotify();
    }

    /// <summary>Starts a demon jar fight automatically if nothing prevents it. Returns whether it was started.</summary>
    public bool AutoGotoSkillDemonJarBoss(BossNotify notify)
    {
        if (!notify.demonJarAuto || !DemonJars.autoChallenge || DemonJarConfig.Get(notify.bossId) is not { } jar || !CanAutoChallenge()) return false;
        Dungeons.SingleChallenge(MapIds.DemonJar, jar.LineID);
        DemonJars.autoChallengeBoss = notify.bossId;
        return true;
    }

    static bool CanAutoChallenge()
    {
        const float taskPauseSeconds = 30;
        var hero = PlayerDatas.Instance.hero;
        if (CrossServerUtility.IsCrossServer() || DTCB105_tagMCPlayerWallow.forceOffLine || NewBieCenter.Instance.inGuiding) return false;
        // With Auto off the hero would pay an entry and only watch the others fight.
        if (!HeroControl.Instance.IsAutoOn || !TaskModel.IsOPenAutoResolve()) return false;
        if (hero is not null && (MapArea.IsInMapArea(hero.CurMapArea, MapArea.E_Type.Boss)
            || Clocks.Real - HeroControl.Instance.LastInputTime < GeneralDefine.demonJarAutoTime)) return false;
        if (hero is not null && (hero.ActorInfo.serverDie || hero.IsDaZuo())) return false;
        if (PlayerDatas.Instance.extersion is { bossState: 1 } or { pkState: 1 } || MapTransferUtility.Instance.NpcID != 0) return false;
        if (DemonJars.GetSurplusTimes() < (DemonJars.isDoubleAward ? 2 : 1)) return false;
        if (GeneralDefine.neutralMaps.Contains(Hero.MapID) || MapConfig.Get(Hero.MapID) is { MapFBType: not 0 }) return false;
        if ((TimeUtility.ServerNow - TaskAllocation.Instance.TaskTime).TotalSeconds < taskPauseSeconds) return false;
        var windows = WindowCenter.Instance;
        return !windows.ExistAnyFullScreenOrMaskWin() && !windows.IsOpen("DemonJarWin") && !windows.IsOpen("DemonJarAutoDoubleSettingWin");
    }
}
