namespace Vexal.UI;

/// <summary>
/// The world bosses: which are alive, their drops, and the way there. Only the first bosses that the hero kills each day give rewards. "Weary
/// value" means how many he has killed; the window shows how many are left.
/// </summary>
public class WorldBossWin : Window
{
    const int Locked = 4, InDungeon = 2, OnCrossServer = 3, GuildTokens = 15, ExtraKillStoreId = 351;

    CyclicScroll m_Bosses;
    BossIntroduceBehaviour m_BossIntroduce;
    Label? m_WearyValue, m_Rest;
    PressButton m_Goto, m_KillRecord, m_BuyTimesBtn;
    UIRect m_BuyTip;
    BossSubscribeBehaviour m_Subscribe;
    KillListRow?[] m_Kills = [];

    static WorldBossModel Model => WorldBossModel.Instance;
    static FindPreciousModel Bosses => FindPreciousModel.Instance;

    protected override void AddListeners()
    {
        m_Goto.AddListener(GotoKillBoss);
        m_KillRecord.AddListener(ShowKillRecords);
        m_BuyTimesBtn.AddListener(OnBuyTimesBtnDown);
        ListenWhileOpen(Model, nameof(WorldBossModel.bossSelectedEvent), OnBossSelected);
        ListenWhileOpen(Model, nameof(WorldBossModel.bossWearyValueChangeEvent), OnBossWearyValue);
        ListenWhileOpen(Bosses, nameof(FindPreciousModel.bossInfoUpdateEvent), OnBossInfo);
    }

    protected override void OnPreOpen()
    {
        OnBossWearyValue();
        Model.UpdateAddTimesRedPoint();
        m_BuyTip.SetActive(IsShowBuyTip());
    }

    protected override void OnActived()
    {
        base.OnActived();
        var bosses = Model.GetWorldBosses();
        Model.selectedBoss = Model.GetRecommendBoss();
        m_BossIntroduce.IfAlive()?.Display(Model.selectedBoss, true);
        m_Bosses.IfAlive()?.Init(bosses, false);
        m_Bosses.IfAlive()?.MoveToCenter(bosses.IndexOf(Model.selectedBoss));
        Display(Model.selectedBoss);
    }

    protected override void OnPreClose() => m_BossIntroduce.IfAlive()?.Dispose();

    void OnBossWearyValue()
    {
        int left = Model.GetWorldBossRemainCount();
        m_WearyValue.Write($"{left} / {Model.WorldBossMaxCount}", UIHelper.GetUIColor(left == 0 ? TextColType.Red : TextColType.DarkGreen, true));
    }

    void OnBossSelected(int bossId)
    {
        m_BossIntroduce.IfAlive()?.Display(bossId, false);
        Display(bossId);
    }

    void OnBossInfo(int bossId) { if (bossId == Model.selectedBoss) DisplayKills(bossId); }

    void Display(int bossId)
    {
        m_Subscribe.IfAlive()?.Display(bossId);
        DisplayKills(bossId);
    }

    void DisplayKills(int bossId)
    {
        var kills = Bosses.GetBossKillRecords(bossId) ?? [];
        for (int i = 0; i < m_Kills.Length; i++) m_Kills[i].IfAlive()?.Show(i < kills.Count ? kills[i] : null);
        int respawnSeconds = Bosses.GetRespawnSeconds(bossId);
        m_Rest.Write(respawnSeconds == 0 ? "" : TimeUtility.SecondsToDHMSCHS(respawnSeconds));
    }

    void ShowKillRecords()
    {
        Bosses.ViewKillRecordsBoss = Model.selectedBoss;
        WindowCenter.Instance.Open<KillRecordsWin>();
    }

    void OnBuyTimesBtnDown()
    {
        WindowCenter.Instance.Open("WorldBossCountWin");
        Model.worldBossAddTimeRedPoint.state = RedPointState.None;
        m_BuyTip.SetActive(false);
    }

    /// <summary>True if the player can buy another item that allows a rewarded kill today.</summary>
    static bool IsShowBuyTip() => Model.GetWorldBossRemainCount() != Model.WorldBossMaxCount && StoreConfig.Get(ExtraKillStoreId) is { } storeRow
        && UIHelper.GetMoneyCnt(GuildTokens) >= (ulong)storeRow.MoneyNumber
        && !BuyItemController.Instance.IsSellOut(ExtraKillStoreId, PlayerDatas.Instance.baseData.VIPLv)
        && (ItemConfig.Get(WorldBossModel.StoreExtraKillItem)?.MaxSkillCnt
            ?? 0) != PackModel.Instance.GetItemUsedTimesToday(WorldBossModel.StoreExtraKillItem);

    static int GetEnterError(int bossId)
    {
        if (!Bosses.IsBossUnlock(bossId)) return Locked;
        if (MapConfig.Get(PlayerDatas.Instance.baseData.MapID) is { MapFBType: not 0 }) return InDungeon;
        return CrossServerUtility.IsCrossServer() || ClientCrossServerOneVsOne.isClientCrossServerOneVsOne ? OnCrossServer : 0;
    }

    void GotoKillBoss()
    {
        int boss = Model.selectedBoss;
        switch (GetEnterError(boss))
        {
            case InDungeon: SysNotifyMgr.Instance.ShowTip("InDungeon_CantGo"); break;
            case OnCrossServer: SysNotifyMgr.Instance.ShowTip("CrossMap10"); break;
            case Locked: SysNotifyMgr.Instance.ShowTip("BossRealmHint2", Bosses.GetBossUnLockRealm(boss)); break;
            default:
                WindowJumpMgr.Instance.ClearJumpData();
                WindowCenter.Instance.Close("FindPreciousFrameWin");
                MapTransferUtility.Instance.MoveToNPC(boss, 0, false);
                break;
        }
    }
}

/// <summary>A row of the world boss list.</summary>
public class WorldBossBreifInfoBehaviour : FindPreciousBossBriefInfoBehaviour
{
    static WorldBossModel Bosses => WorldBossModel.Instance;
    public override int selectedBossId { get => Bosses.selectedBoss; set => Bosses.selectedBoss = value; }

    public override void Display(object _data)
    {
        base.Display(_data);
        var row = WorldBossConfig.Get(bossId);
        ShowBoss(row?.PortraitID ?? "");
        ShowMap(row?.MapID ?? 0);
        Bosses.bossSelectedEvent -= OnSelected;
        Bosses.bossSelectedEvent += OnSelected;
    }

    public override void Dispose()
    {
        base.Dispose();
        Bosses.bossSelectedEvent -= OnSelected;
    }
}
