namespace Vexal.UI;

/// <summary>Entrance of a dungeon: its boss, the conditions, the ticket price, and the buttons to start alone or with a team.</summary>
public partial class NormalDungeonEntranceWin : Window
{
    /// <summary>Map of the dungeon with selectable floors, and the function that helps weak heroes in the fairy land dungeon.</summary>
    const int FloorDungeon = MapIds.NuwaTower, FairyLandHelpFunction = FuncIds.WorldLevel;
    const int EffectUnit = 10000;

    ImageEx m_EntranceBG;
    ModelView m_BossPortrayal;
    DungeonBreifInfo m_BreifInfo;
    DungeonEnterInfo m_EnterCdContainer;
    TreeObject m_TicketContainer, m_ContainerBtns, m_ContainerGroup, m_FairyLandTipBehaviour;
    ItemBehaviour m_DungeonTicketItem;
    PressButton m_Sweep, m_GroupStart, m_SingleStart, m_AutoGroupStart, m_Group, m_RuletBtn, m_FloorChoice, close;
    Label m_FairyLandTip, m_WhyjEnterRule, WhyjEnterFloor, m_DungeonTitle, m_SweepPrice;

    static DungeonModel Model => DungeonModel.Instance;
    static Dungeon Current => Model.currentDungeon;
    static DungeonConfig? Config => DungeonConfig.Get(Model.GetDungeonId(Current));

    protected override void AddListeners()
    {
        m_SingleStart.AddListener(StartAlone);
        m_GroupStart.AddListener(() => { if (CheckCanEnter()) Model.GroupChallenge(Current); });
        m_AutoGroupStart.AddListener(() => { if (CheckCanEnter()) FindTeam(); });
        m_Sweep.AddListener(Sweep);
        m_Group.AddListener(() => m_ContainerGroup.Active = !m_ContainerGroup.Active);
        m_RuletBtn.AddListener(static () => { if (Current.mapId == FloorDungeon) WindowCenter.Instance.Open<DungeonNuwaRuleWin>(); });
        m_FloorChoice.AddListener(static () => WindowCenter.Instance.Open<FloorChooseWin>());
        ListenWhileOpen(PackModel.Instance, nameof(PackModel.refreshItemCountEvent), OnItemChange);
        ListenWhileOpen(Model, nameof(DungeonModel.dungeonEnterCoolDownUpdate), ShowEnterCoolDown);
        ListenWhileOpen(Model, nameof(DungeonModel.dungeonRecordChangeEvent), OnRecordChange);
        ListenWhileOpen(m_EnterCdContainer, nameof(DungeonEnterInfo.OnCoolDowndComplete), ShowEnterCoolDown);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), OnHeroChange);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.worldLevelUpdateEvent), ShowFairyLandHelp);
        ListenWhileOpen(FuncOpen.Instance, nameof(FuncOpen.OnFuncStateChangeEvent), OnFunctionChange);
    }

    protected override void OnPreOpen()
    {
        ChooseFloor();
        Draw();
    }

    void Draw()
    {
        if (Config is not { } row || DungeonOpenTimeConfig.Get(Current.mapId) is not { } rules) return;
        ShowDungeon(row, rules);
        m_Sweep.SetActive(row.SweepLVLimit != 0);
        m_Sweep.LooksDisabled = PlayerDatas.Instance.baseData.LV < row.SweepLVLimit || Model.GetGrade(Current) < 1;
        ShowSweepPrice();
        ShowTicket();
        ShowEnterCoolDown();
        m_BreifInfo.SetDungeonInfo(Current);
        ShowFloor();
    }

    protected override void OnPreClose() => UI3DModelExhibition.Instance.StopShow();

    void OnItemChange(PackType pack, int slot, int itemId)
    {
        if (pack != PackType.Item) return;
        if (itemId == m_DungeonTicketItem.itemId) ShowTicket();
        ShowSweepPrice();
    }

    void OnRecordChange(int dataMapId)
    {
        ShowTicket();
        ShowSweepPrice();
    }

    void OnFunctionChange(int function) { if (function == FairyLandHelpFunction) ShowFairyLandHelp(); }

    /// <summary>The hero may fight on while the player reads. With more power he begins on a higher floor.</summary>
    void OnHeroChange(PlayerDataType type)
    {
        if (type is not (PlayerDataType.LV or PlayerDataType.FightPower)) return;
        var shown = Current;
        ChooseFloor();
        if (Current != shown) Draw();
        if (type != PlayerDataType.LV) return;
        ShowEnterCoolDown();
        m_BreifInfo.SetDungeonInfo(Current);
    }

    void ShowDungeon(DungeonConfig row, DungeonOpenTimeConfig rules)
    {
        m_SingleStart.SetActive(rules.FBType is 1 or 2);
        // In dungeons for teams, a single hero gets helpers.
        m_SingleStart.SetCaption(Language.Get(rules.FBType == 2 ? "Dungeon_WithHelpers" : "Dungeon_Alone"));
        m_Group.SetActive(rules.FBType is 2 or 3);
        m_ContainerGroup.Active = false;
        m_EntranceBG.SetSprite(rules.PanelImg);
        m_DungeonTitle.Text = Current.mapId == FloorDungeon ? rules.FBName : row.FBName;
        int boss = row.BossActorID.FirstOrDefault(-1);
        m_BossPortrayal.SetActive(boss != 0);
        if (boss > 0) UI3DModelExhibition.Instance.ShowNPC(m_BossPortrayal, new() { npcId = boss });
    }

    /// <summary>Shows the ticket price. It is hidden if the next entry is free.</summary>
    void ShowTicket()
    {
        var ticket = Model.GetTicketCost(Current.mapId, Current.lineId);
        m_TicketContainer.Active = ticket is { id: not 0, count: > 0 };
        if (m_TicketContainer.Active) m_DungeonTicketItem.SetItem(ticket);
    }

    void ShowSweepPrice()
    {
        m_SweepPrice.SetActive(Config is { SweepLVLimit: > 0 });
        m_SweepPrice.Text = SweepPrice.Describe(Current);
    }

    void ShowEnterCoolDown()
    {
        bool isCoolingDown = Model.IsEnterCountDown(Current.mapId);
        m_EnterCdContainer.SetActive(isCoolingDown);
        m_ContainerBtns.Active = !isCoolingDown;
        ShowFairyLandHelp();
    }

    /// <summary>In the fairy land dungeon, heroes far below the world level deal more damage. This shows how much.</summary>
    void ShowFairyLandHelp()
    {
        bool hasHelp = Current.mapId == MapIds.FairyLand && !Model.IsEnterCountDown(MapIds.FairyLand)
            && FuncOpen.Instance.IsFuncOpen(FairyLandHelpFunction)
            && PlayerDatas.Instance.worldLv >= PlayerDatas.Instance.baseData.LV + GeneralDefine.fairyLandBuffCondition;
        m_FairyLandTipBehaviour.Active = hasHelp;
        if (!hasHelp || SkillConfig.Get(GeneralDefine.fairyLandBuffId) is not { } buff) return;
        int times = buff.EffectValue11 / EffectUnit + 1;
        m_FairyLandTip.Text = UIHelper.ReplaceNewLine(Language.Get("XjmjAddHarm1", GeneralDefine.fairyLandBuffCondition, times));
    }

    /// <summary>Selects the floor on which the hero will start.</summary>
    static void ChooseFloor()
    {
        if (Current.mapId == FloorDungeon)
            Model.currentDungeon = new(FloorDungeon, DungeonNuwaModel.Instance.GetChallengeFloor() - 1);
    }

    void ShowFloor()
    {
        bool hasFloors = Current.mapId == FloorDungeon;
        m_WhyjEnterRule.SetActive(hasFloors);
        WhyjEnterFloor.SetActive(hasFloors);
        m_RuletBtn.SetActive(hasFloors);
        m_FloorChoice.SetActive(hasFloors && Current.lineId > 0);
        if (!hasFloors) return;
        m_WhyjEnterRule.Text = Language.Get("WhyjEnterRule");
        WhyjEnterFloor.Text = Language.Get("WhyjEnterFloor", Current.lineId + 1, Config?.FBName);
    }
}
