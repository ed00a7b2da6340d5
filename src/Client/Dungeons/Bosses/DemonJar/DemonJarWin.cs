namespace Vexal.UI;

/// <summary>The demon jar window: its bosses, their drops, and how many entries the hero has left today.</summary>
public class DemonJarWin : Window
{
    enum Refusal { None, LevelTooLow = 1, NoEntries, BossDead, NoDoubleEntries, WeakerBoss, RealmTooLow, InDungeon }

    const int BuyGuideEffect = 3, Guide = 1, DungeonEntriesAchievement = 99, KillBossAchievement = 36, ChallengeAchievement = 81;

    /// <summary>A guide has opened the window, so the challenge button is highlighted.</summary>
    public static bool guideChallenge;

    CyclicScroll m_Bosses;
    BossIntroduceBehaviour m_BossIntroduce;
    BossSubscribeBehaviour m_Subscribe;
    Label? m_RewardDescription, m_Times, m_Count;
    PressButton m_KillRecord, m_BuyTimes, m_Goto, m_BtnAutoAndDouble;
    TimerBehaviour m_CountRemainTime;
    int enterTimes, totalTimes;

    static DemonJarModel Model => DemonJarModel.Instance;
    static FindPreciousModel Bosses => FindPreciousModel.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;
    int EntriesLeft => totalTimes - enterTimes;

    protected override void AddListeners()
    {
        m_Goto.AddListener(GotoKillBoss);
        m_KillRecord.AddListener(ShowKillRecords);
        m_BuyTimes.AddListener(BuyTimes);
        m_BtnAutoAndDouble.AddListener(OpenSettings);
        ListenWhileOpen(Model, nameof(DemonJarModel.bossSelectedEvent), OnBossSelected);
        ListenWhileOpen(Model, nameof(DemonJarModel.doubleAwardChangeEvent), () => ShowEntryCost(Model.selectedBoss));
        ListenWhileOpen(Dungeons, nameof(DungeonModel.dungeonRecordChangeEvent), OnRemaintimeUpdate);
        ListenWhileOpen(Dungeons, nameof(DungeonModel.countRemainTimeChangeEvent), OnRemaintimeUpdate);
        ListenWhileOpen(Dungeons, nameof(DungeonModel.updateDungeonBuyCnt), OnBuyTimesOk);
    }

    protected override void OnPreOpen() => OnBuyTimesOk();

    protected override void OnActived()
    {
        base.OnActived();
        var bosses = Model.GetDemonJarBosses();
        if (!Model.lockSelectedBoss) Model.selectedBoss = Model.GetRecommendBoss();
        Model.lockSelectedBoss = false;
        m_BossIntroduce.IfAlive()?.Display(Model.selectedBoss, true);
        Display(Model.selectedBoss);
        m_Bosses.IfAlive()?.Init(bosses);
        m_Bosses.IfAlive()?.MoveToCenter(bosses.IndexOf(Model.selectedBoss));
        ShowGuide();
    }

    protected override void OnPreClose()
    {
        guideChallenge = false;
        m_BossIntroduce.IfAlive()?.Dispose();
    }

    /// <summary>If the player comes from an achievement, highlights the button that helps to complete it.</summary>
    void ShowGuide()
    {
        var achievement = SuccessConfig.Get(AchievementGoto.guideAchievementId);
        int targetId = achievement?.Condition.FirstOrDefault() ?? 0;
        bool highlightsPurchase = achievement?.Type == DungeonEntriesAchievement && targetId == DemonJarModel.DATA_MAPID;
        if (highlightsPurchase && m_BuyTimes.IfAlive() is { } buyButton) AchievementGuideEffectPool.Require(BuyGuideEffect, buyButton);
        bool highlightsFight =
            guideChallenge || achievement?.Type == ChallengeAchievement || achievement?.Type == KillBossAchievement && targetId == Model.selectedBoss;
        if (highlightsFight && m_Goto.IfAlive() is { } gotoButton) AchievementGuideEffectPool.Require(Guide, gotoButton);
    }

    void OnBossSelected(int bossId)
    {
        m_BossIntroduce.IfAlive()?.Display(bossId, false);
        Display(bossId);
    }

    void Display(int bossId)
    {
        m_RewardDescription.Write(DemonJarConfig.Get(bossId) is { } row ? Language.Get(row.RewardDescription) : "");
        m_Subscribe.IfAlive()?.Display(bossId);
        ShowEntryCost(bossId);
    }

    /// <summary>A hero who comes back to his fight has paid already.</summary>
    static int GetEntryCost(int boss) => Model.CanReturnTo(boss) ? 0 : Model.isDoubleAward && !Model.IsPersonalBoss(boss) ? 2 : 1;

    void ShowEntryCost(int boss) => m_Goto.SetCaption(GetEntryCost(boss) switch
    {
        0 => Language.Get("Jar_Open"),
        1 => Language.Get("Doors_In"),
        var cost => Language.Get("Jar_OpenFor", cost),
    });

    static int DailyEntries => Dungeons.GetRegularTimes(DemonJarModel.DATA_MAPID);

    void OnBuyTimesOk() => OnRemaintimeUpdate(DemonJarModel.DATA_MAPID);

    void OnRemaintimeUpdate(int dataMapId)
    {
        if (dataMapId != DemonJarModel.DATA_MAPID) return;
        (totalTimes, enterTimes) = (Dungeons.GetTotalTimes(dataMapId), Dungeons.GetEnterTimes(dataMapId));
        m_Times.Write($"{EntriesLeft} / {DailyEntries}", UIHelper.GetUIColor(EntriesLeft < 1 ? TextColType.Red : TextColType.DarkGreen, true));
        m_BuyTimes.ShowPriceOfOne(Dungeons.GetEntryPrice(dataMapId), EntriesLeft < DailyEntries);
        var next = default(DateTime);
        bool isRegaining = EntriesLeft < DailyEntries && Dungeons.TryGetCountRemainTime(dataMapId, out next);
        m_Count.Write(isRegaining ? Language.Get("FindPrecious_7", Dungeons.GetCoverCount(dataMapId)) : "");
        if (isRegaining) m_CountRemainTime.IfAlive()?.Begin((int)(next - TimeUtility.ServerNow).TotalSeconds, null);
        else m_CountRemainTime.IfAlive()?.Stop();
    }

    void BuyTimes()
    {
        if (EntriesLeft >= DailyEntries) ServerTipDetails.DisplayNormalTip(Language.Get("DemonJar18"));
        else OpenPurchase();
    }

    static void OpenPurchase()
    {
        Dungeons.currentDungeon = new(DemonJarModel.DATA_MAPID, 0);
        WindowCenter.Instance.Open<DungeonBuyTimesWin>();
    }

    static void ShowKillRecords()
    {
        Bosses.ViewKillRecordsBoss = Model.selectedBoss;
        WindowCenter.Instance.Open<DemonJarKillRecordWin>();
    }

    static void OpenSettings()
    {
        int map = Dungeons.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID);
        if (map == DemonJarModel.DATA_MAPID) SysNotifyMgr.Instance.ShowTip("CantChangeInDemon");
        else WindowCenter.Instance.Open<DemonJarAutoDoubleSettingWin>();
    }

    Refusal GetRefusal(int boss, bool isConfirmed)
    {
        var (map, isShared) = (PlayerDatas.Instance.baseData.MapID, !Model.IsPersonalBoss(boss));
        bool isPaid = Model.CanReturnTo(boss), isDouble = isShared && Model.isDoubleAward && !isPaid;
        if (!Model.IsPlayerRealmEnough(boss)) return Refusal.RealmTooLow;
        if (!Model.IsPlayerLevelEnough(boss)) return Refusal.LevelTooLow;
        if (EntriesLeft < 1 && !isPaid) return Refusal.NoEntries;
        if (!Bosses.IsBossAlive(boss)) return Refusal.BossDead;
        if (isDouble && EntriesLeft < 2) return Refusal.NoDoubleEntries;
        if (map != MapIds.DemonGround && MapConfig.Get(map) is { MapFBType: not 0 }) return Refusal.InDungeon;
        bool needsConfirmation = !isConfirmed && isDouble && Model.doubleToKillLowerBossHint;
        return needsConfirmation && boss != Model.GetRecommendBoss() ? Refusal.WeakerBoss : Refusal.None;
    }

    void GotoKillBoss() => TryEnter(Model.selectedBoss, isConfirmed: false);

    void TryEnter(int boss, bool isConfirmed)
    {
        switch (GetRefusal(boss, isConfirmed))
        {
            case Refusal.RealmTooLow: SysNotifyMgr.Instance.ShowTip("BossRealmHint2", Bosses.GetBossUnLockRealm(boss)); break;
            case Refusal.LevelTooLow: SysNotifyMgr.Instance.ShowTip("BossRealmHint3", NPCConfig.Get(boss)?.NPCLV ?? 0); break;
            case Refusal.NoEntries or Refusal.NoDoubleEntries: OpenPurchase(); break;
            case Refusal.BossDead: SysNotifyMgr.Instance.ShowTip("DemonJar_Text1"); break;
            case Refusal.InDungeon: SysNotifyMgr.Instance.ShowTip("DungeonNoGO"); break;
            case Refusal.WeakerBoss: ConfirmWeakerBoss(boss); break;
            default: Enter(boss); break;
        }
    }

    /// <summary>The player would spend two entries on a weaker boss than he could fight. He can turn this question off.</summary>
    void ConfirmWeakerBoss(int boss) =>
        ConfirmCancel.ToggleConfirmCancel(Language.Get("Mail101"), Language.Get("DemonJarDoubleTip"), Language.Get("DontRemindAgain"),
        (isYes, isOn) =>
        {
            if (!isYes) return;
            // The question can only be turned off together with a confirmation.
            if (isOn) Model.doubleToKillLowerBossHint = false;
            TryEnter(boss, isConfirmed: true);
        });

    /// <summary>Shows the loading window at once. If loading hasn't started after some seconds, the window closes again.</summary>
    static void Enter(int boss)
    {
        const float timeoutSeconds = 5;
        int line = DemonJarModel.GetLineId(boss);
        Model.autoChallengeBoss = 0;
        Dungeons.SingleChallenge(DemonJarModel.DATA_MAPID, line);
        LoadingWin.targetMapResId = MapUtility.GetMapResourceId(MapUtility.GetMapId(DemonJarModel.DATA_MAPID, line), line);
        WindowCenter.Instance.Open<LoadingWin>();
        Clock.AlarmAfter(timeoutSeconds, static () => { if (!StageLoad.Instance.isLoading) WindowCenter.Instance.Close<LoadingWin>(); });
    }
}
