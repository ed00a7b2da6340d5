namespace Vexal.UI;

/// <summary>Adds a dungeon's buttons to the main interface: the exit, and whatever the current map needs.</summary>
public partial class DungeonFightWin : Window
{
    const int FairyLand = MapIds.FairyLand, KylinHalls = MapIds.KylinHalls, GuardSky = MapIds.GuardSky, OldBattlefield = MapIds.OldBattlefield,
        Souls = MapIds.SoulsDungeon, ElderGods = MapIds.ElderGods, BossHome = MapIds.BossHome,
        RidingPet = MapIds.MountBoss;

    PressButton m_ExitDungeon, m_AncientBtn, m_RidingPetBossReward;
    TreeObject m_ContainerResPoint, m_ContainerAncient, m_Container_WHYJ;
    DungeonInspireBehaviour m_Inspire;
    DungeonLiquidBehaviour m_Liquid;
    AncientKingBehaviour m_AncientKing;
    DungeonGuardSkyBehaviour m_GuardSky;
    DungeonBossBriefInfoContainer m_BossInfosContainer;
    DungenWHYJ m_DungenWHYJ;
    GatherSoulDungeonBehaviour m_GatherSoulDungeonBehaviour;
    DungeonReturnBloodBehaviour m_DungeonReturnBlood;
    DungeonSuperGiftBehaviour m_DungeonSuperGift;

    static DungeonModel Model => DungeonModel.Instance;
    static DemonJarModel Jars => DemonJarModel.Instance;
    static PlayerDatas Data => PlayerDatas.Instance;
    static int MapId => Data.baseData.MapID;
    static int DataMap => Model.GetDataMapIdByMapId(MapId);

    protected override void AddListeners()
    {
        m_ExitDungeon.SetListener(AskToLeave);
        m_AncientBtn.SetListener(static () => Toggle("DungeonAncientAchieveWin"));
        m_RidingPetBossReward.SetListener(static () => WindowCenter.Instance.Open("RidingPetBossRewardWin"));
    }

    internal static void Toggle(string window)
    {
        if (WindowCenter.Instance.IsOpen(window)) WindowCenter.Instance.Close(window);
        else WindowCenter.Instance.Open(window);
    }

    protected override void OnPreOpen()
    {
        int map = DataMap;
        ReadLeaveTime();
        BeginCollecting();
        m_ExitDungeon.SetActive(!CrossServerUtility.IsCrossServerOneVsOne());
        m_ContainerResPoint.Active = MapId == MapIds.GuildWar;
        m_ContainerAncient.Active = map == OldBattlefield;
        m_BossInfosContainer.SetActive(map is BossHome or ElderGods or MapIds.CrossServerBoss);
        m_GuardSky.SetActive(map == GuardSky);
        m_RidingPetBossReward.SetActive(map == RidingPet);
        m_Inspire.SetActive(CanInspire(map));
        m_Liquid.SetActive(map == FairyLand);
        m_GatherSoulDungeonBehaviour.SetActive(map == Souls);
        BeginPanels(map);
        SetButtonPosition();
        Model.dungeonCoolDownEvent += OnCoolDown;
        MainPositionTween.switchFunctionStateEvent += OnSwitchFunctions;
        WindowCenter.Instance.windowAfterCloseEvent += OnWindowClosed;
    }

    /// <summary>In the demon jar only bosses that cost an entry allow inspiring. On other maps it depends on the settings.</summary>
    static bool CanInspire(int map) => map switch
    {
        MapIds.DemonJar => DemonJarConfig.Get(Jars.GetBossIdByLine(PlayerDatas.Instance.baseData.dungeonLineId)) is { CanEnterTimes: 0 },
        FairyLand or RidingPet or MapIds.AllianceBoss or MapIds.SablecrestBoss => true,
        _ => Model.GetDungeonInspire(map) is { Count: > 0 },
    };

    void BeginPanels(int map)
    {
        bool hasHealing = DungeonUseBuffModel.Instance.IsDungeonUseBuff(map);
        m_DungeonReturnBlood.SetActive(hasHealing);
        if (hasHealing) m_DungeonReturnBlood.Display(map);
        if (map is BossHome or ElderGods or MapIds.CrossServerBoss) m_BossInfosContainer.Display(map);
        if (map is ElderGods or OldBattlefield) m_AncientKing.Init();
        if (map == Souls) m_GatherSoulDungeonBehaviour.Display(this);
        m_DungeonSuperGift.Display();
        bool isFloorDungeon = map != 0 && map == GeneralDefine.ruinsTranscriptMapId;
        m_Container_WHYJ.Active = isFloorDungeon;
        if (isFloorDungeon) m_DungenWHYJ.Init();
    }

    protected override void OnAfterOpen() { if (MapId == MapIds.IceVein) IceCrystalVeinModel.Instance.IsIceCrystalVein_Copy = true; }

    protected override void OnPreClose()
    {
        SetButtonPosition(m_ContainerFuncBottom);
        m_BossInfosContainer.Dispose();
        m_GatherSoulDungeonBehaviour.Dispose();
        m_DungeonReturnBlood.Dispose();
        m_DungeonSuperGift.Dispose();
        m_AncientKing.UnInit();
        EndCollecting();
        Model.dungeonCoolDownEvent -= OnCoolDown;
        MainPositionTween.switchFunctionStateEvent -= OnSwitchFunctions;
        WindowCenter.Instance.windowAfterCloseEvent -= OnWindowClosed;
    }

    protected override void OnAfterClose()
    {
        m_DungenWHYJ.Unit();
        var model = IceCrystalVeinModel.Instance;
        if (!model.IsIceCrystalVein_Copy) return;
        model.IsIceCrystalVein_Copy = false;
        PopupWindowsProcessor.Instance.Add("IceCrystalVeinWin");
    }
}
