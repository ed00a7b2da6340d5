namespace Vexal.UI;

/// <summary>Window of the sablecrest bosses: the player who gets each boss's drops, the possible drops, and the way into the fight.</summary>
public class SablecrestBossWin : Window
{
    const int None = -1;
    const double LineRequestSeconds = 5;

    CyclicScroll m_Bosses;
    BossIntroduceBehaviour m_BossIntroduce;
    CommonItemBaisc?[] m_Items = [];
    NewDropItemTrigger m_NewDrop;
    Label? m_ChallengeTimes, m_Rest, m_BelongToPlayerName, m_BelongToNonePlayer;
    PressButton m_BuyTimes, m_Goto, m_KillRecord;
    BossSubscribeBehaviour m_Subscribe;
    UIRect m_ContainerKillRecord, m_ContainerExistRecord, m_ContainerNoneRecord, m_ContainerBelongTo;
    SablecrestBossKillRecord?[] m_KillRecords = [];
    float refreshBossStateTime = None;
    DateTime lastRequestMapStateTime;

    static SablecrestBossModel Model => SablecrestBossModel.Instance;
    static FindPreciousModel Bosses => FindPreciousModel.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;
    static int SelectedBoss => Model.selectBossId;

    protected override void AddListeners()
    {
        m_BuyTimes.AddListener(BuyTimes);
        m_Goto.AddListener(GotoKillBoss);
        m_KillRecord.AddListener(ShowSkillRecord);
        ListenWhileOpen(Model, nameof(SablecrestBossModel.selectBossRefresh), OnBossSelected);
        ListenWhileOpen(Model, nameof(SablecrestBossModel.bossLineRefresh), DisplayBelongTo);
        ListenWhileOpen(Dungeons, nameof(DungeonModel.updateDungeonBuyCnt), DisplayChallengeTimes);
        ListenWhileOpen(Dungeons, nameof(DungeonModel.dungeonRecordChangeEvent), OnDungeonRecord);
        ListenWhileOpen(Bosses, nameof(FindPreciousModel.bossInfoUpdateEvent), OnBossInfo);
    }

    protected override void OnPreOpen()
    {
        int assignedBoss = Model.assginSelectBossId;
        Model.selectBossId = Model.IsSablecrestBoss(assignedBoss) ? assignedBoss : Model.GetRecommandBoss();
        Model.assginSelectBossId = 0;
        refreshBossStateTime = None;
        ScheduleRespawnUpdate();
        RequestLineStates();
    }

    protected override void OnActived()
    {
        base.OnActived();
        var bosses = Model.GetSablecrestBosses();
        m_Bosses.IfAlive()?.Init(bosses, false);
        m_Bosses.IfAlive()?.MoveToCenter(bosses.IndexOf(SelectedBoss));
        m_BossIntroduce.IfAlive()?.Display(SelectedBoss, true);
        DisplayChallengeTimes();
        Display();
    }

    protected override void OnPreClose()
    {
        refreshBossStateTime = None;
        m_BossIntroduce.IfAlive()?.Dispose();
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (refreshBossStateTime > 0 && Clocks.Real > refreshBossStateTime)
        {
            refreshBossStateTime = None;
            DisplayState();
        }
        // If the device clock is set back, the requests must not stop.
        if (Math.Abs((Clocks.Now - lastRequestMapStateTime).TotalSeconds) >= LineRequestSeconds) RequestLineStates();
    }

    void RequestLineStates()
    {
        lastRequestMapStateTime = Clocks.Now;
        MapModel.Instance.RequestQueryMapLineState(SablecrestBossModel.SABLECREST_MAP, null, true);
    }

    /// <summary>If the selected boss is dead, updates the window when it respawns.</summary>
    void ScheduleRespawnUpdate()
    {
        if (!Bosses.TryGetBossInfo(SelectedBoss, out var info) || info.IsBossAlive() || info.refreshTime < TimeUtility.ServerNow) return;
        refreshBossStateTime = Clocks.Real + (int)(info.refreshTime - TimeUtility.ServerNow).TotalSeconds + 1;
    }

    void OnBossSelected(int bossId)
    {
        m_BossIntroduce.IfAlive()?.Display(bossId, false);
        Display();
        ScheduleRespawnUpdate();
    }

    void OnDungeonRecord(int map) { if (map == SablecrestBossModel.SABLECREST_MAP) DisplayChallengeTimes(); }
    void OnBossInfo(int bossId) { if (bossId == SelectedBoss) DisplayState(); }

    void Display()
    {
        DisplayDropItems();
        m_Subscribe.IfAlive()?.Display(SelectedBoss);
        DisplayState();
    }

    void DisplayChallengeTimes()
    {
        int left = SablecrestBossModel.EntriesLeft, total = Dungeons.GetRegularTimes(SablecrestBossModel.SABLECREST_MAP);
        m_ChallengeTimes.Write($"{left} / {total}", UIHelper.GetUIColor(left < 1 ? TextColType.Red : TextColType.DarkGreen, true));
        m_BuyTimes.ShowPriceOfOne(Dungeons.GetEntryPrice(SablecrestBossModel.SABLECREST_MAP), left < Model.challengeLimitCount);
    }

    void DisplayDropItems()
    {
        m_Items.ShowItems(Model.TryGetDropItems(SelectedBoss, out var items) ? items : []);
        int newDropId = SablecrestBossConfig.Get(SelectedBoss)?.newDropId ?? 0;
        m_NewDrop.SetActive(newDropId != 0);
        if (newDropId != 0) m_NewDrop.IfAlive()?.Display(newDropId);
    }

    void DisplayState()
    {
        int respawnSeconds = Bosses.GetRespawnSeconds(SelectedBoss);
        m_Rest.Write(respawnSeconds == 0 ? "" : TimeUtility.SecondsToDHMSCHS(respawnSeconds));
        m_Goto.SetCaption(Language.Get(Model.CanReturnTo(SelectedBoss) ? "Jar_Open" : "Doors_In"));
        DisplayKillRecords();
        DisplayBelongTo();
    }

    void DisplayKillRecords()
    {
        m_ContainerKillRecord.SetActive(!Bosses.IsBossAlive(SelectedBoss));
        var kills = Bosses.GetBossKillRecords(SelectedBoss);
        kills?.Sort(static (a, b) => b.killTime.CompareTo(a.killTime));
        int count = kills?.Count ?? 0;
        m_ContainerExistRecord.SetActive(count > 0);
        m_ContainerNoneRecord.SetActive(count == 0);
        for (int i = 0; i < m_KillRecords.Length; i++)
        {
            m_KillRecords[i].SetActive(i < count);
            if (i < count) m_KillRecords[i].IfAlive()?.Display(kills![i].killTime, kills[i].playerName);
        }
    }

    void DisplayBelongTo()
    {
        m_ContainerBelongTo.SetActive(Bosses.IsBossAlive(SelectedBoss));
        string owner = Model.TryGetBossLine(SelectedBoss, out var line) ? line.belongToPlayerName : "";
        m_BelongToPlayerName.SetActive(owner != "");
        m_BelongToNonePlayer.SetActive(owner == "");
        m_BelongToPlayerName.Write(UIHelper.FormatPlayerText(owner));
    }

    void ShowSkillRecord()
    {
        Bosses.ViewKillRecordsBoss = SelectedBoss;
        WindowCenter.Instance.Open("DemonJarKillRecordWin");
    }

    void GotoKillBoss()
    {
        if (Model.TryEnterDungeon(SelectedBoss, out int error)) Dungeons.SingleChallenge(SablecrestBossModel.SABLECREST_MAP,
            SablecrestBossConfig.Get(SelectedBoss)!.LineID);
        else Model.DisplayErrorTip(error);
    }

    void BuyTimes()
    {
        if (SablecrestBossModel.EntriesLeft >= Model.challengeLimitCount) ServerTipDetails.DisplayNormalTip(Language.Get("DemonJar18"));
        else if (Dungeons.GetDataMapIdByMapId(
            PlayerDatas.Instance.baseData.MapID) == SablecrestBossModel.SABLECREST_MAP) SysNotifyMgr.Instance.ShowTip("SablecrestBossBuyTimesError");
        else
        {
            Dungeons.currentDungeon = new(SablecrestBossModel.SABLECREST_MAP, 0);
            WindowCenter.Instance.Open<DungeonBuyTimesWin>();
        }
    }
}

/// <summary>A row of the kill list: player and time.</summary>
public class SablecrestBossKillRecord : Component
{
    Label m_KillTime, m_PlayerName;

    public void Display(DateTime time, string playerName)
    {
        m_KillTime.Write(time.ToString("HH:mm:ss"));
        m_PlayerName.Write(UIHelper.FormatPlayerText(playerName));
    }
}
