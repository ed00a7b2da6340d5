namespace Vexal.UI;

/// <summary>The demon jar window: its bosses, their drops, and how many entries the hero has left today.</summary>
public class DemonJarWin : Window
{
    enum Refusal { None, Young = 1, NoEntries, Asleep, NoDouble, Weaker, LowRealm, InDungeon }

    const int AskForMore = 3, Guide = 1, Entries = 99, Felling = 36, Courage = 81;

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
    static FindPreciousModel Beasts => FindPreciousModel.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;
    int Left => totalTimes - enterTimes;

    protected override void AddListeners()
    {
        m_Goto.AddListener(GotoKillBoss);
        m_KillRecord.AddListener(ShowKillRecords);
        m_BuyTimes.AddListener(BuyTimes);
        m_BtnAutoAndDouble.AddListener(OpenSettings);
        WhileOpen(Model, nameof(DemonJarModel.bossSelectedEvent), OnBossSelected);
        WhileOpen(Dungeons, nameof(DungeonModel.dungeonRecordChangeEvent), OnRemaintimeUpdate);
        WhileOpen(Dungeons, nameof(DungeonModel.countRemainTimeChangeEvent), OnRemaintimeUpdate);
        WhileOpen(Dungeons, nameof(DungeonModel.updateDungeonBuyCnt), OnBuyTimesOk);
    }

    protected override void OnPreOpen() => OnBuyTimesOk();

    protected override void OnActived()
    {
        base.OnActived();
        var bosses = Model.GetDemonJarBosses();
        if (!Model.lockSelectedBoss) Model.selectedBoss = Model.GetRecommendBoss();
        Model.lockSelectedBoss = false;
        m_BossIntroduce.Live()?.Display(Model.selectedBoss, true);
        Display(Model.selectedBoss);
        m_Bosses.Live()?.Init(bosses);
        m_Bosses.Live()?.MoveToCenter(bosses.IndexOf(Model.selectedBoss));
        ShowGuide();
    }

    protected override void OnPreClose()
    {
        guideChallenge = false;
        m_BossIntroduce.Live()?.Dispose();
    }

    /// <summary>If the player comes from an achievement, highlights the button that helps to complete it.</summary>
    void ShowGuide()
    {
        var deed = SuccessConfig.Get(AchievementGoto.guideAchievementId);
        int what = deed?.Condition.FirstOrDefault() ?? 0;
        bool buys = deed?.Type == Entries && what == DemonJarModel.DATA_MAPID;
        if (buys && m_BuyTimes.Live() is { } more) AchievementGuideEffectPool.Require(AskForMore, more);
        bool fights = guideChallenge || deed?.Type == Courage || deed?.Type == Felling && what == Model.selectedBoss;
        if (fights && m_Goto.Live() is { } go) AchievementGuideEffectPool.Require(Guide, go);
    }

    void OnBossSelected(int bossId)
    {
        m_BossIntroduce.Live()?.Display(bossId, false);
        Display(bossId);
    }

    void Display(int bossId)
    {
        m_RewardDescription.Write(DemonJarConfig.Get(bossId) is { } row ? Language.Get(row.RewardDescription) : "");
        m_Subscribe.Live()?.Display(bossId);
    }

    static int Usual => Dungeons.GetUsualTimes(DemonJarModel.DATA_MAPID);

    void OnBuyTimesOk() => OnRemaintimeUpdate(DemonJarModel.DATA_MAPID);

    void OnRemaintimeUpdate(int dataMapId)
    {
        if (dataMapId != DemonJarModel.DATA_MAPID) return;
        (totalTimes, enterTimes) = (Dungeons.GetTotalTimes(dataMapId), Dungeons.GetEnterTimes(dataMapId));
        m_Times.Write($"{Left} / {Usual}", UIHelper.GetUIColor(Left < 1 ? TextColType.Red : TextColType.DarkGreen, true));
        var next = default(DateTime);
        bool regains = Left < Usual && Dungeons.TryGetCountRemainTime(dataMapId, out next);
        m_Count.Write(regains ? Language.Get("FindPrecious_7", Dungeons.GetCoverCount(dataMapId)) : "");
        if (regains) m_CountRemainTime.Live()?.Begin((int)(next - TimeUtility.ServerNow).TotalSeconds, null);
        else m_CountRemainTime.Live()?.Stop();
    }

    void BuyTimes()
    {
        if (Left >= Usual) ServerTipDetails.DisplayNormalTip(Language.Get("DemonJar18"));
        else OpenPurchase();
    }

    static void OpenPurchase()
    {
        Dungeons.currentDungeon = new(DemonJarModel.DATA_MAPID, 0);
        WindowCenter.Instance.Open<DungeonBuyTimesWin>();
    }

    static void ShowKillRecords()
    {
        Beasts.ViewKillRecordsBoss = Model.selectedBoss;
        WindowCenter.Instance.Open<DemonJarKillRecordWin>();
    }

    static void OpenSettings()
    {
        int map = Dungeons.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID);
        if (map == DemonJarModel.DATA_MAPID) SysNotifyMgr.Instance.ShowTip("CantChangeInDemon");
        else WindowCenter.Instance.Open<DemonJarAutoDoubleSettingWin>();
    }

    Refusal WhyNot(int boss, bool asked)
    {
        var (map, shared) = (PlayerDatas.Instance.baseData.MapID, !Model.IsPersonalBoss(boss));
        if (!Model.IsPlayerRealmEnough(boss)) return Refusal.LowRealm;
        if (!Model.IsPlayerLevelEnough(boss)) return Refusal.Young;
        if (Left < 1) return Refusal.NoEntries;
        if (!Beasts.IsBossAlive(boss)) return Refusal.Asleep;
        if (shared && Model.isDoubleAward && Left < 2) return Refusal.NoDouble;
        if (map != MapIds.DemonGround && MapConfig.Get(map) is { MapFBType: not 0 }) return Refusal.InDungeon;
        bool asks = !asked && shared && Model.isDoubleAward && Model.doubleToKillLowerBossHint;
        return asks && boss != Model.GetRecommendBoss() ? Refusal.Weaker : Refusal.None;
    }

    void GotoKillBoss() => Go(Model.selectedBoss, asked: false);

    void Go(int boss, bool asked)
    {
        switch (WhyNot(boss, asked))
        {
            case Refusal.LowRealm: SysNotifyMgr.Instance.ShowTip("BossRealmHint2", Beasts.GetBossUnLockRealm(boss)); break;
            case Refusal.Young: SysNotifyMgr.Instance.ShowTip("BossRealmHint3", NPCConfig.Get(boss)?.NPCLV ?? 0); break;
            case Refusal.NoEntries or Refusal.NoDouble: OpenPurchase(); break;
            case Refusal.Asleep: SysNotifyMgr.Instance.ShowTip("DemonJar_Text1"); break;
            case Refusal.InDungeon: SysNotifyMgr.Instance.ShowTip("DungeonNoGO"); break;
            case Refusal.Weaker: AskForWeaker(boss); break;
            default: Enter(boss); break;
        }
    }

    /// <summary>The player would spend two entries on a weaker boss than he could fight. He can turn this question off.</summary>
    void AskForWeaker(int boss) =>
        ConfirmCancel.ToggleConfirmCancel(Language.Get("Mail101"), Language.Get("DemonJarDoubleTip"), Language.Get("DontRemindAgain"),
        (isYes, isOn) =>
        {
            if (isOn) Model.doubleToKillLowerBossHint = false;
            if (isYes) Go(boss, asked: true);
        });

    /// <summary>Shows the loading window at once. If loading hasn't started after some seconds, the window closes again.</summary>
    static void Enter(int boss)
    {
        const float patience = 5;
        int line = DemonJarModel.LineOf(boss);
        Model.autoChallengeBoss = 0;
        Dungeons.SingleChallenge(DemonJarModel.DATA_MAPID, line);
        LoadingWin.targetMapResId = MapUtility.GetMapResourceId(MapUtility.GetMapId(DemonJarModel.DATA_MAPID, line), line);
        WindowCenter.Instance.Open<LoadingWin>();
        Clock.AlarmAfter(patience, static () => { if (!StageLoad.Instance.isLoading) WindowCenter.Instance.Close<LoadingWin>(); });
    }
}
