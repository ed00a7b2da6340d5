namespace Vexal.UI;

/// <summary>The boss home, floor by floor: its bosses, their drops, and the button that leads there.</summary>
public class BossHomeWin : BossListWin
{
    const int VipTooLow = 1, FloorVipTooLow = 2, InDungeon = 4;

    BossHomeFloorGroup m_FloorGroup;
    UIRect m_ContainerMonster, m_WearyContainer;
    ModelView? m_MonsterPortrait;
    Label? m_MonsterName, m_MonsterLevel, m_Vip, m_VipLackTip, m_WearyValue;

    static BossHomeModel BossHome => BossHomeModel.Instance;
    protected override BossListModel ListModel => BossHome;

    protected override void AddListeners()
    {
        base.AddListeners();
        ListenWhileOpen(BossHome, nameof(BossHomeModel.bossHomeFloorSelectedEvent), OnFloorSelected);
        ListenWhileOpen(BossHome, nameof(BossHomeModel.boughtTimeChangeEvent), DisplayRemindTimes);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), OnHeroChanged);
    }

    protected override void OnPreOpen()
    {
        BossHome.selectedFloor = BossHome.GetRecommendFloor();
        m_FloorGroup.IfAlive()?.Init();
        DisplayRemindTimes();
    }

    protected override void OnActived()
    {
        base.OnActived();
        OnFloorSelected(BossHome.selectedFloor);
    }

    protected override void OnPreClose()
    {
        base.OnPreClose();
        m_FloorGroup.IfAlive()?.UnInit();
    }

    void DisplayRemindTimes()
    {
        int limit = BossHomeModel.DailyLimit, left = BossHome.remindTimes;
        m_WearyContainer.SetActive(limit > 0);
        m_WearyValue.Write($"{left} / {limit}", UIHelper.GetUIColor(left < 1 ? TextColType.Red : TextColType.DarkGreen, true));
    }

    /// <summary>Kills per day and the accessible floors depend on the VIP level.</summary>
    void OnHeroChanged(PlayerDataType type)
    {
        if (type != PlayerDataType.VIPLv) return;
        DisplayRemindTimes();
        DisplayVipLevel(BossHome.selectedFloor);
    }

    void OnFloorSelected(int floor)
    {
        if (BossHome.TryGetBossHomeData(floor, out var floorData)) ShowBosses(floorData.GetShowBosses(), floorData.GetRecommendNpc());
        DisplayVipLevel(floor);
    }

    void DisplayVipLevel(int floor)
    {
        int vipLevel = BossHome.GetFloorVipRequirement(floor);
        // Floors that are free for everybody show no VIP level.
        m_Vip.SetActive(vipLevel > 0);
        m_Vip.Write("V" + vipLevel);
        bool canEnter = Hero.VIPLv >= BossHome.GetFloorVipRequirement(1);
        m_VipLackTip.SetActive(!canEnter || floor != 1 && Hero.VIPLv < vipLevel);
        m_VipLackTip.Write(canEnter ? Language.Get("FightTreasure_BossHome", BossHome.GetVipLackCost(floor)) : Language.Get("BossHome_VipNoMeet"));
    }

    static bool IsBossNpc(int npc) => BossHomeConfig.Get(npc)?.MonsterType == BossHomeBreifInfoBehaviour.Boss;
    protected override bool IsBoss(int npc) => IsBossNpc(npc);

    protected override void DisplayMonsterGroup(int npc)
    {
        m_ContainerMonster.SetActive(npc != 0);
        if (NPCConfig.Get(npc) is not { } row) return;
        if (m_MonsterPortrait.IfAlive() is { } stage) UI3DModelExhibition.Instance.ShowNPC(npc, row.UIModelRotation, stage);
        m_MonsterName.Write(row.charName);
        m_MonsterLevel.Write(Language.Get("Z1024", row.NPCLV));
    }

    protected override void GotoKillBoss(int npc) => GoToNpc(npc);
    protected override (int Map, int Line) GetDungeon(int npc) => (MapIds.BossHome, BossHome.selectedFloor - 1);

    /// <summary>Leads the hero to a monster or boss of the boss home, wherever he is now.</summary>
    internal static void GoToNpc(int npc)
    {
        int currentFloor = Hero.dungeonLineId + 1, floor = BossHomeConfig.Get(npc)?.FloorNum ?? 1;
        if (IsBossNpc(npc) && !Bosses.IsBossUnlock(npc)) ShowRealmTip(npc);
        else if (CurrentDungeon == MapIds.BossHome && currentFloor == floor) WalkToNpc(npc);
        else if (CurrentDungeon != MapIds.BossHome || Hero.VIPLv >= BossHome.GetFloorVipRequirement(currentFloor)) EnterBossHome(npc, floor);
        else
        {
            var name = DungeonConfig.Get(Dungeons.GetDungeonId(MapIds.BossHome, currentFloor - 1))?.FBName;
            Confirm(Language.Get("QuitRemindBossHome", name, BossHome.GetFloorVipRequirement(currentFloor), BossHome.GetVipLackCost(currentFloor)),
                () => EnterBossHome(npc, floor));
        }
    }

    static void Confirm(string text, Action onConfirmed) =>
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), text, isYes => { if (isYes) onConfirmed(); });

    /// <summary>Inside the boss home the hero can change floors, so being in this dungeon is no obstacle.</summary>
    static int TestEnterDungeon(int floor) =>
        Hero.VIPLv < BossHome.GetFloorVipRequirement(1) ? VipTooLow
        : Hero.VIPLv < BossHome.GetFloorVipRequirement(floor) ? FloorVipTooLow
        : CurrentDungeon != MapIds.BossHome && MapUtility.IsDungeon(Hero.MapID) ? InDungeon : 0;

    static void EnterBossHome(int npc, int floor)
    {
        int cost = BossHome.GetVipLackCost(floor);
        switch (TestEnterDungeon(floor))
        {
            case VipTooLow: WindowCenter.Instance.Open<BossHomeVipLackWin>(); break;
            case FloorVipTooLow:
                Confirm(Language.Get("FightTreasure_BossHome", cost), () => { if (Diamonds.CanPay(cost)) Dungeons.SingleChallenge(MapIds.BossHome, floor - 1); });
                break;
            case InDungeon: SysNotifyMgr.Instance.ShowTip("DungeonNoGO"); break;
            default: WalkToNpc(npc); break;
        }
    }
}

/// <summary>The buttons for choosing a floor.</summary>
public class BossHomeFloorGroup : Component
{
    BossHomeFloorBehaviour?[] m_FloorBehaviours = [];

    public void Init() { foreach (var floor in m_FloorBehaviours) floor.IfAlive()?.Init(); }
    public void UnInit() { foreach (var floor in m_FloorBehaviours) floor.IfAlive()?.UnInit(); }
}

public class BossHomeFloorBehaviour : Component
{
    public int m_Floor;
    PressButton m_LayerButton;
    UIRect m_Selected;

    static BossHomeModel Model => BossHomeModel.Instance;

    protected override void OnCreated() => m_LayerButton.AddListener(() => Model.selectedFloor = m_Floor);

    public void Init()
    {
        OnFloor(Model.selectedFloor);
        Model.bossHomeFloorSelectedEvent -= OnFloor;
        Model.bossHomeFloorSelectedEvent += OnFloor;
    }

    public void UnInit() => Model.bossHomeFloorSelectedEvent -= OnFloor;
    void OnFloor(int floor) => m_Selected.SetActive(floor == m_Floor);
}

/// <summary>A boss or a common monster in the list of a floor.</summary>
public class BossHomeBreifInfoBehaviour : BossAreaListItem<BossHomeModel>
{
    protected override int MonsterType => BossHomeConfig.Get(bossId)?.MonsterType ?? 0;
    protected override string Portrait => BossHomeConfig.Get(bossId)?.PortraitID ?? "";
    protected override string GroupName => NPCConfig.Get(bossId)?.charName ?? "";
}
