namespace Vexal.UI;

/// <summary>Functions that unlock with the guild's level, the daily salary, and the start signal of a guild league fight.</summary>
public partial class FairyModel
{
    const int StartEffectId = 3054, StartEffectOrder = 4500, StartEffectSeconds = 3;

    /// <summary>Number of free changes of the notice, and the price in diamonds of each further one.</summary>
    [Tunable("FamilyBroadcast")] public int freeNotifyCount { get; private set; }
    [Tunable("FamilyBroadcast", 2)] public int changeNotifyCost { get; private set; }
    [Tunable("FamilyPurview", 2)] public int changeNotifyLevelLimit { get; private set; }
    [Tunable("FamilyShop", 2)] public int fairyStoreLimit { get; private set; }
    [Tunable("TechFamilyLV")] public int fairyMethodToLimit { get; private set; }
    [Tunable("SWRHFamilyLV")] public int guardSkyOpenFairyLv { get; private set; }
    [Tunable("FamilyMatchSet")] public int fairyLeagueLimit { get; private set; }
    [Tunable("FamilyPartyDeskNpcID")] public int fairyFeastDeskNpc { get; private set; }

    readonly Redpoint m_SalaryRedpoint = new(BaseRedpoint, 1070110);
    bool fairyLeagueDugeonCoolDown;
    DateTime fairyLeagueBeginTime;

    public Redpoint fairySalaryRedpoint => m_SalaryRedpoint;
    /// <summary>Daily salary in guild tokens.</summary>
    [Tunable("FamilySalary")] public int fairySalary { get; private set; }
    /// <summary>True if today's salary has been claimed.</summary>
    public bool fairySalaryGet { get; private set; }
    /// <summary>True if the hero has already taken part in the sky-guarding activity.</summary>
    public bool completeGuardSky { get; private set; }

    public event Action? UpdateFairySalaryEvent, guardSkyCompleteEvent;

    static bool HasGuildLevel(int level) => Guild.HasFairy && Guild.fairy is { } guild && guild.FamilyLV >= level;
    static int BossLevel => FairyBossModel.Instance.fairyLevelLimit;

    public bool fairyStoreOpen => HasGuildLevel(fairyStoreLimit);
    public bool fairyMethodToOpen => HasGuildLevel(fairyMethodToLimit);
    public bool fairyBossFuncOpen => HasGuildLevel(BossLevel);
    public bool SatisfyOpenFairyLeagueLv() => HasGuildLevel(fairyLeagueLimit);
    public bool SatisfyGuardSkyFairyLv() => HasGuildLevel(guardSkyOpenFairyLv);

    public void ProcessErrorTip() => ShowLevelTip(fairyStoreLimit, "FairyStoreOpenLimit");
    public void ProcessMethodToErrorTip() => ShowLevelTip(fairyMethodToLimit, "FairyMethodToLimit");
    public void ProcessFairyBossErrorTip() => ShowLevelTip(BossLevel, "FairyBossLimit");

    static void ShowLevelTip(int level, string notice)
    {
        if (!Guild.HasFairy) SysNotifyMgr.Instance.ShowTip("DailyQuestwinUnionLimit");
        else if (!HasGuildLevel(level)) SysNotifyMgr.Instance.ShowTip(notice, level);
    }

    public void SendGetFairySalary() => Send(new CA504_tagCMPlayerGetReward { RewardType = 4 });

    public void UpdateFairySalary(int state)
    {
        fairySalaryGet = state == 1;
        Signals.RaiseEach(UpdateFairySalaryEvent);
        UpdateRedpoint();
    }

    void UpdateRedpoint() => m_SalaryRedpoint.IsOn = Guild.HasFairy && !fairySalaryGet;

    public void UpdateGuardSky(bool joined)
    {
        completeGuardSky = joined;
        Signals.RaiseEach(guardSkyCompleteEvent);
    }

    public bool InFairyLeagueDungeon => StageLoad.Instance.currentStage is DungeonStage
        && DungeonModel.Instance.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID) == MapIds.GuildWar;

    void DungeonCoolDownEvent(DungeonCoolDownType type)
    {
        if (type == DungeonCoolDownType.WaitStart && InFairyLeagueDungeon) StartCountdown();
    }

    void StartCountdown()
    {
        fairyLeagueBeginTime = DungeonModel.Instance.GetCoolDownEndTime(DungeonCoolDownType.WaitStart);
        fairyLeagueDugeonCoolDown |= TimeUtility.ServerNow < fairyLeagueBeginTime;
    }

    void OnStageLoadFinish()
    {
        if (InFairyLeagueDungeon) StartCountdown(); else fairyLeagueDugeonCoolDown = false;
        if (StageLoad.Instance.currentStage is not DungeonStage) Guild.ClearFairyData();
    }

    void OnSecond()
    {
        if (!fairyLeagueDugeonCoolDown || TimeUtility.ServerNow < fairyLeagueBeginTime) return;
        fairyLeagueDugeonCoolDown = false;
        if (!InFairyLeagueDungeon) return;
        var canvas = WindowCenter.Instance.uiRoot.tipsCanvas.IfAlive()?.At;
        if (EffectMgr.Instance.PlayUIEffect(StartEffectId, StartEffectOrder, canvas, false) is { } effect)
            Clock.AlarmAfter(StartEffectSeconds, () => effect.IfAlive()?.StopImediatly());
    }
}
