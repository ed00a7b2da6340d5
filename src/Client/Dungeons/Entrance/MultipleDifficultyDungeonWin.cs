using DailyQuestState = Vexal.UI.DailyQuestModel.DailyQuestState;

namespace Vexal.UI;

/// <summary>Entrance of a dungeon with several difficulties. The hardest one that the hero can enter is selected first.</summary>
public class MultipleDifficultyDungeonWin : Window
{
    /// <summary>Achievement type for winning a difficulty, and the effect that marks the start button.</summary>
    const int DifficultyAchievement = 49, GuideEffect = 6;

    DungeonBreifInfo m_BreifInfo;
    CyclicScroll m_DifficultyScroll;
    PressButton m_SingleStart, m_Sweep;
    Label m_ChallengeButtonTitle, m_Title, m_SweepPrice;
    ImageEx m_ChallengeIcon, m_Picture;
    ModelView m_Boss;

    readonly List<Dungeon> dungeons = [];

    static DungeonModel Model => DungeonModel.Instance;
    static Dungeon Selected => Model.selectedKylinDungeon;
    static int Level => PlayerDatas.Instance.baseData.LV;
    static DailyQuestState State => DailyQuestModel.Instance.GetQuestState(DailyQuestType.Kirin);
    static DungeonConfig? GetConfig(Dungeon dungeon) => DungeonConfig.Get(Model.GetDungeonId(dungeon));
    static int GetRequiredLevel(Dungeon dungeon) => GetConfig(dungeon)?.LVLimitMin ?? 0;

    protected override void AddListeners()
    {
        m_SingleStart.AddListener(Challenge);
        m_Sweep.AddListener(Sweep);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent),
            (PlayerDataType type) => { if (type == PlayerDataType.LV) m_DifficultyScroll.RefreshVisible(); });
        ListenWhileOpen(PackModel.Instance, nameof(PackModel.refreshItemCountEvent),
            (Action<PackType, int, int>)((_, _, _) => RefreshSweep(Selected)));
        ListenWhileOpen(Model, nameof(DungeonModel.kylinDifficultySelectedEvent), ShowSelected);
        ListenWhileOpen(Model, nameof(DungeonModel.dungeonRecordChangeEvent), (int _) => RefreshChallenge());
        ListenWhileOpen(Model, nameof(DungeonModel.updateDungeonBuyCnt), RefreshChallenge);
    }

    protected override void OnPreOpen()
    {
        int map = Model.currentDungeon.mapId;
        dungeons.Clear();
        dungeons.AddRange((Model.GetDugeonLines(map) ?? []).Select(line => new Dungeon(map, line)).OrderBy(GetRequiredLevel));
        // The last choice can be a dungeon of another window.
        if (Selected.mapId != map) Model.selectedKylinDungeon = FindHardestOpen();
        ShowSelected(Selected);
    }

    /// <summary>
    /// A difficulty is open if the hero has the level and has won the one before. Returns default if his level is too low for the first.
    /// </summary>
    Dungeon FindHardestOpen()
    {
        int i = dungeons.FindLastIndex(one =>
            Level >= GetRequiredLevel(one) && (one == dungeons[0] || Model.GetGrade(dungeons[dungeons.IndexOf(one) - 1]) >= 1));
        return i < 0 ? default : dungeons[i];
    }

    protected override void OnActived()
    {
        RefreshChallenge();
        m_DifficultyScroll.Init(dungeons);
        if (Selected == default) return;
        Model.currentDungeon = Selected;
        m_DifficultyScroll.MoveToCenter(dungeons.IndexOf(Selected));
        if (SuccessConfig.Get(AchievementGoto.guideAchievementId) is { Type: DifficultyAchievement, Condition: [var degree, ..] }
            && degree == Selected.lineId + 1)
            AchievementGuideEffectPool.Require(GuideEffect, m_SingleStart);
    }

    protected override void OnPreClose() => UI3DModelExhibition.Instance.StopShow();
    protected override void OnAfterClose() => m_DifficultyScroll.Dispose();

    void ShowSelected(Dungeon dungeon)
    {
        var shown = dungeon == default ? Model.currentDungeon : dungeon;
        m_BreifInfo.SetDungeonInfo(shown);
        RefreshSweep(shown);
        m_Title.Text = DungeonOpenTimeConfig.Get(shown.mapId)?.FBName ?? "";
        if (DungeonOpenTimeConfig.Get(shown.mapId) is { PanelImg.Length: > 0 } rules) m_Picture.SetSprite(rules.PanelImg);
        if (GetConfig(shown)?.BossActorID.FirstOrDefault() is > 0 and var boss) UI3DModelExhibition.Instance.ShowNPC(m_Boss, new() { npcId = boss });
    }

    void RefreshSweep(Dungeon dungeon)
    {
        m_Sweep.LooksDisabled = Level < (GetConfig(dungeon)?.SweepLVLimit ?? 0) || Model.GetGrade(dungeon) < 1;
        m_SweepPrice.Text = SweepPrice.Describe(dungeon);
    }

    void RefreshChallenge()
    {
        m_ChallengeButtonTitle.Text = State == DailyQuestState.CanBuyTimes && Model.GetEntryPrice(Model.currentDungeon.mapId) is { } price
            ? Language.Get("Dungeon_BuyPriced", price) : Language.Get("Multiple_Challenge");
        m_ChallengeIcon.gray = State == DailyQuestState.Completed;
        RefreshSweep(Selected);
    }

    void Challenge()
    {
        var previousDifficulty = new Dungeon(Selected.mapId, Selected.lineId - 1);
        if (Level < GetRequiredLevel(Selected)) SysNotifyMgr.Instance.ShowTip("Multiple_UpLV", GetRequiredLevel(Selected));
        else if (Selected.lineId > 0 && Model.GetGrade(previousDifficulty) < 1)
            SysNotifyMgr.Instance.ShowTip("NotChallengeMultiple", GetRequiredLevel(previousDifficulty));
        else if (Model.GetTotalTimes(Selected.mapId) <= Model.GetEnterTimes(Selected.mapId)) WindowCenter.Instance.Open<DungeonBuyTimesWin>();
        else Model.SingleChallenge(Selected);
    }

    void Sweep()
    {
        int limit = GetConfig(Selected)?.SweepLVLimit ?? 0;
        if (Model.GetDataMapIdByMapId((int)PlayerDatas.Instance.baseData.MapID) == Selected.mapId) SysNotifyMgr.Instance.ShowTip("SweepFB_1");
        else if (Level < limit) SysNotifyMgr.Instance.ShowTip("MoppingUpLV", limit);
        else if (Model.GetGrade(Selected) < 1) SysNotifyMgr.Instance.ShowTip("MoppingUpPass", GetRequiredLevel(Selected));
        else if (State == DailyQuestState.Completed) SysNotifyMgr.Instance.ShowTip("Multiple_Finish");
        else if (State == DailyQuestState.CanBuyTimes)
        {
            Model.currentDungeon = Selected;
            WindowCenter.Instance.Open<DungeonBuyTimesWin>();
        }
        else DungeonSweepWin.AskOrSweep(Selected);
    }
}

/// <summary>One difficulty in the list.</summary>
public class DungeonDifficultySelectBehaviour : ScrollItem
{
    ToggleButton m_Select;
    ImageEx m_Icon;
    TreeObject m_ContainerLock;
    Label m_Index, m_UnLockTitle, m_UnLockLevel;
    FontColorSizeConfig m_TitleFontColorSize, m_FontColorSize;
    Dungeon dungeon;

    static DungeonModel Model => DungeonModel.Instance;

    protected override void OnCreated() => m_Select.button.AddListener(() =>
    {
        Model.selectedKylinDungeon = dungeon;
        Model.currentDungeon = dungeon;
    });

    public override void Display(object _data)
    {
        base.Display(_data);
        dungeon = (Dungeon)_data;
        OnSelected(Model.selectedKylinDungeon);
        Model.kylinDifficultySelectedEvent -= OnSelected;
        Model.kylinDifficultySelectedEvent += OnSelected;
        int level = DungeonConfig.Get(Model.GetDungeonId(dungeon))?.LVLimitMin ?? 0;
        bool locked = PlayerDatas.Instance.baseData.LV < level;
        m_Icon.gray = locked;
        m_ContainerLock.Active = locked || dungeon.lineId > 0 && Model.GetGrade(new(dungeon.mapId, dungeon.lineId - 1)) < 1;
        m_Index.Text = Language.Get("Multiple_Degree", dungeon.lineId + 1);
        m_UnLockLevel.Text = level.ToString();
        var style = locked ? "Locked" : "Normal";
        m_Index.Colour = m_TitleFontColorSize.GetColorSize(style).color;
        m_UnLockTitle.Colour = m_UnLockLevel.Colour = m_FontColorSize.GetColorSize(style).color;
    }

    public override void Dispose()
    {
        base.Dispose();
        Model.kylinDifficultySelectedEvent -= OnSelected;
    }

    void OnSelected(Dungeon selected) => m_Select.isOn = selected == dungeon;
}
