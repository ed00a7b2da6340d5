namespace Vexal.UI;

/// <summary>The personal bosses: their drops, and how many entries the hero has left today.</summary>
public class PersonalBossWin : Window
{
    const int NoEntries = 1, AllUsed = 2, Locked = 3, InDungeon = 4, LevelTooLow = 5;

    CyclicScroll m_Bosses;
    BossIntroduceBehaviour m_BossIntroduce;
    Label? m_Times, m_ButtonName, m_WipeText;
    PressButton m_Goto, m_BuyTimes;
    UIRect m_NoDamageTip;
    int enterTimes, totalTimes;

    static PersonalBossModel Model => PersonalBossModel.Instance;
    static FindPreciousModel Bosses => FindPreciousModel.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;

    protected override void AddListeners()
    {
        m_Goto.AddListener(GotoKillBoss);
        m_BuyTimes.AddListener(BuyTimes);
        ListenWhileOpen(Model, nameof(PersonalBossModel.bossSelectedEvent), OnBossSelected);
        ListenWhileOpen(Dungeons, nameof(DungeonModel.updateDungeonBuyCnt), () => OnDungeonRecord(MapIds.PersonalBoss));
        ListenWhileOpen(Dungeons, nameof(DungeonModel.dungeonRecordChangeEvent), OnDungeonRecord);
        // From a certain level on, the button sweeps the boss.
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent),
            (PlayerDataType type) => { if (type == PlayerDataType.LV) Display(Model.selectedBoss); });
    }

    protected override void OnPreOpen() => OnTimesOk();

    protected override void OnActived()
    {
        base.OnActived();
        var bosses = Model.GetPersonalBosses();
        Model.selectedBoss = Model.GetRecommendBoss();
        m_BossIntroduce.IfAlive()?.Display(Model.selectedBoss, true);
        m_Bosses.IfAlive()?.Init(bosses);
        m_Bosses.IfAlive()?.MoveToCenter(bosses.IndexOf(Model.selectedBoss));
        m_WipeText.Write(Language.Get("PersonalBossWipeOut", Model.WipeOutLV));
        Display(Model.selectedBoss);
    }

    protected override void OnPreClose() => m_BossIntroduce.IfAlive()?.Dispose();

    void OnTimesOk()
    {
        (totalTimes, enterTimes) = (Dungeons.GetTotalTimes(MapIds.PersonalBoss), Dungeons.GetEnterTimes(MapIds.PersonalBoss));
        int left = totalTimes - enterTimes;
        m_Times.Write($"{left} / {Model.maxBossTimes}", UIHelper.GetUIColor(left < 1 ? TextColType.Red : TextColType.DarkGreen, true));
        m_BuyTimes.ShowPriceOfOne(Dungeons.GetEntryPrice(MapIds.PersonalBoss), left < Model.maxBossTimes);
    }

    void OnDungeonRecord(int map)
    {
        if (map != MapIds.PersonalBoss) return;
        OnTimesOk();
        Display(Model.selectedBoss);
    }

    void OnBossSelected(int bossId)
    {
        m_BossIntroduce.IfAlive()?.Display(bossId, false);
        Display(bossId);
        Model.UpdateRedpoint();
    }

    void Display(int bossId)
    {
        m_NoDamageTip.SetActive(!Bosses.IsBossUnlock(bossId));
        m_ButtonName.Write(Language.Get(Model.IsFreeTime(bossId) ? "Dungeon_EnterFree"
            : enterTimes >= totalTimes ? "Sweep_BuyEntries"
            : Model.CanFBWipeOut(bossId) ? "Dungeon_SweepEntry" : "Dungeon_EnterEntry"));
    }

    /// <summary>Returns the reason why the hero can't fight the boss, or 0. A boss that he hasn't beaten yet needs no entry.</summary>
    int GetEnterError(int boss)
    {
        int map = PlayerDatas.Instance.baseData.MapID;
        if (Model.IsFreeTime(boss)) return 0;
        if (totalTimes < 1) return NoEntries;
        if (enterTimes >= totalTimes) return AllUsed;
        if (!Bosses.IsBossUnlock(boss)) return Locked;
        if (!Model.IsPlayerLevelEnough(boss)) return LevelTooLow;
        return map != MapIds.DemonGround && MapConfig.Get(map) is { MapFBType: not 0 } ? InDungeon : 0;
    }

    void GotoKillBoss()
    {
        int boss = Model.selectedBoss;
        switch (GetEnterError(boss))
        {
            case NoEntries or AllUsed: OpenPurchase(); break;
            case Locked: SysNotifyMgr.Instance.ShowTip("BossRealmHint2", Bosses.GetBossUnLockRealm(boss)); break;
            case InDungeon: SysNotifyMgr.Instance.ShowTip("DungeonNoGO"); break;
            case LevelTooLow: SysNotifyMgr.Instance.ShowTip("BossRealmHint3", NPCConfig.Get(boss)?.NPCLV ?? 0); break;
            default:
                if (Model.CanFBWipeOut(boss)) Dungeons.RequestSweep(new(MapIds.PersonalBoss, PersonalBossConfig.Get(boss)!.lineId));
                else Model.RequestGotoDungeon(boss);
                break;
        }
    }

    void BuyTimes()
    {
        if (totalTimes - enterTimes >= Model.maxBossTimes) ServerTipDetails.DisplayNormalTip(Language.Get("DemonJar18"));
        else OpenPurchase();
    }

    static void OpenPurchase()
    {
        Dungeons.currentDungeon = new(MapIds.PersonalBoss, 0);
        WindowCenter.Instance.Open("DungeonBuyTimesWin");
    }
}

/// <summary>Shows the next VIP level that gives more personal boss fights a day, and what is missing to reach it.</summary>
public class PersonalBossVipLackWin : Window
{
    const VipPrivilegeType Privilege = VipPrivilegeType.SelfBoss;

    Label m_Tip, m_Vip;
    PressButton m_ViewVip;

    static VipModel Vip => VipModel.Instance;

    protected override void AddListeners()
    {
        m_ViewVip.AddListener(() =>
        {
            CloseImmediately();
            WindowCenter.Instance.Open<VipRechargeWin>(false, (int)VipModel.VipWinType.Vip);
        });
    }

    protected override void OnPreOpen()
    {
        int vipLevel = PlayerDatas.Instance.baseData.VIPLv, fightLimit = Vip.GetVipPrivilegeCnt(Privilege);
        int next = Enumerable.Range(vipLevel + 1, Math.Max(0, Vip.vipMaxLv - vipLevel)).FirstOrDefault(one => GetFightLimit(one) > fightLimit);
        m_Vip.Text = Language.Get("VIPBossLack_Rank", next > 0 ? next : vipLevel);
        m_Tip.Text = next > 0 ? Language.Get("VIPBossLack1", Vip.GetVipPreExp(next) - Vip.vipTotalExp, next, GetFightLimit(next) - fightLimit)
            : Language.Get("VIPBossLack2");
    }

    static int GetFightLimit(int vipLevel) => VipPrivilegeConfig.GetVipPrivilegeData((int)Privilege, vipLevel);
}

/// <summary>A row of the personal boss list. It is marked as free until the hero has beaten the boss.</summary>
public class PersonalBossBriefInfoBehaviour : FindPreciousBossBriefInfoBehaviour
{
    UIRect m_FreeText;

    static PersonalBossModel Bosses => PersonalBossModel.Instance;
    public override int selectedBossId { get => Bosses.selectedBoss; set => Bosses.selectedBoss = value; }
    public override bool isUnLocked => Model.IsBossUnlock(bossId) && Bosses.IsPlayerLevelEnough(bossId);

    /// <summary>Personal bosses are always alive, so only the hero's level and realm count.</summary>
    public override InteractorableState interactorableState => (selectedBossId == bossId, isUnLocked) switch
    {
        (true, true) => InteractorableState.NormalSelected, (false, true) => InteractorableState.NormalUnSelected,
        (true, false) => InteractorableState.DieOrLockedSelected, _ => InteractorableState.DieOrLockedUnSelected,
    };

    public override void Display(object _data)
    {
        base.Display(_data);
        ShowBoss(PersonalBossConfig.Get(bossId)?.PortraitID ?? "");
        m_FreeText.SetActive(Bosses.IsFreeTime(bossId));
        Bosses.bossSelectedEvent -= OnSelected;
        Bosses.bossSelectedEvent += OnSelected;
    }

    public override void Dispose()
    {
        base.Dispose();
        Bosses.bossSelectedEvent -= OnSelected;
    }
}

/// <summary>During a personal boss fight: the rare drops, and how much the current grade raises their chance.</summary>
public class PersonalDropRateWin : Window
{
    Label m_Rate;
    FindPreciousItemBehaviour?[] m_Rewards = [];

    static DungeonModel Dungeons => DungeonModel.Instance;

    protected override void AddListeners() => ListenWhileOpen(Dungeons, nameof(DungeonModel.updateMissionEvent), UpdateMissionEvent);

    protected override void OnPreOpen()
    {
        m_Rate.Write("");
        int boss = PersonalBossModel.Instance.GetBossNpcId(ClientDungeonStageUtility.dungeonInfo.lineId);
        var rare = BossIntroduceBehaviour.GetItemsForJob(PersonalBossConfig.Get(boss)?.RareItemID);
        for (int i = 0; i < m_Rewards.Length; i++)
        {
            m_Rewards[i].SetActive(i < rare.Count);
            if (i < rare.Count) m_Rewards[i].IfAlive()?.Display(rare[i], 1);
        }
        UpdateMissionEvent();
    }

    void UpdateMissionEvent()
    {
        if (Dungeons.GetRewardRateWithGrade(MapIds.PersonalBoss, Dungeons.mission.grade, out int rate))
            m_Rate.Write(Language.Get("PersonalBossGrade", rate));
    }
}
