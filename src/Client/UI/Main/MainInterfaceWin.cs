namespace Vexal.UI;

/// <summary>A part of the main interface. It is updated while the interface is open.</summary>
public interface IMainInterfacePart
{
    void Init();
    void UnInit();
}

/// <summary>
/// The main interface: hero, quests, skills, chat, and buttons for all features. It closes while a large window or a dialogue is open, and opens
/// again afterwards. Each part has its own layout and class.
/// </summary>
public partial class MainInterfaceWin : Window
{
    const int ContestMode = 7;
    const string PathfindingWindow = "PathfindingIconWin";

    TaskAndTeamTip m_TaskAndTeam;
    MainPositionTween m_Areas;
    /// <summary>Parts that are hidden in dungeons, where the time and the exit button are shown instead.</summary>
    TreeObject[] hiddenInDungeons = [];
    /// <summary>Parts of the hero's portrait that are hidden in duels, because the duel shows both players' health.</summary>
    TreeObject[] portrait = [];
    MainScreenButton[] buttons = [];
    List<IMainInterfacePart> parts = [];

    /// <summary>True outside dungeons, where there is space for quests and the buttons of features.</summary>
    internal static bool IsOutside => !MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID) && !AdventureStage.IsInAdventureStage;

    static PlayerMainDate MainData => PlayerMainDate.Instance;

    /// <summary>
    /// Opens the main interface after the window that replaced it has closed. During a jump, <see cref="WindowJumpMgr"/> decides what opens.
    /// </summary>
    internal static void Reopen() { if (!WindowJumpMgr.Instance.IsJumpState) WindowCenter.Instance.Open<MainInterfaceWin>(); }

    protected override void BindController()
    {
        parts = Owner.FindAllBelow<IMainInterfacePart>(inactiveToo: true);
        buttons = [.. Owner.FindAllBelow<MainScreenButton>(inactiveToo: true)];
        hiddenInDungeons = [.. ((string[])["HighSettingTip", "TopRightTip"])
            .Select(part => Owner.Find("CopyOfThePanel/" + part)).OfType<TreeObject>()];
        portrait = [.. ((string[])["Plate", "Marks"]).Select(part => Owner.Find("HeadPortraitTip/" + part)).OfType<TreeObject>()];
    }

    protected override void OnPreOpen()
    {
        // The icons keep their places only while the player sees them. The gaps of those that have gone close now.
        foreach (var row in Owner.FindAllBelow<StackGroup>(inactiveToo: true)) row.ForgetPlaces();
        // If one part fails, the others are still initialized.
        foreach (var part in parts) WindowCenter.Guard(part.GetType().Name, part.Init);
        GA_Hero.OnEnterOrExitArea -= OnAreaChanged;
        GA_Hero.OnEnterOrExitArea += OnAreaChanged;
        GlobalTimeEvent.Instance.secondEvent += UpdateButtons;
        PlayerMainDate.DemonJarDamageRankWinChange += ShowOrHideTasks;
        UpdateButtons();
    }

    protected override void OnActived()
    {
        ShowOrHideTasks();
        // It has no opening animation. A click in the first frame would otherwise go through its buttons to the world.
        windowInfo.raycastTarget = true;
    }

    protected override void OnPreClose()
    {
        foreach (var part in parts) WindowCenter.Guard(part.GetType().Name, part.UnInit);
        GA_Hero.OnEnterOrExitArea -= OnAreaChanged;
        GlobalTimeEvent.Instance.secondEvent -= UpdateButtons;
        PlayerMainDate.DemonJarDamageRankWinChange -= ShowOrHideTasks;
        // Otherwise the pathfinding sign would cover the next window. It reopens if the hero is still on the way.
        WindowCenter.Instance.Close(PathfindingWindow);
    }

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        UpdatePathfindingSign();
        // Areas that a guide can unfold: 1 is the panel with the quests, 2 the grid of functions.
        if (NewBieCenter.Instance.IsAreaNeedUnflod(1) || FunctionalGuideCenter.Instance.IsAreaNeedUnflod(1)) m_TaskAndTeam.ForceShowTaskPanel();
        m_Areas.UpdatePosition(NewBieCenter.Instance.IsAreaNeedUnflod(2) || FunctionalGuideCenter.Instance.IsAreaNeedUnflod(2));
    }

    /// <summary>Shows and hides buttons, depending on the features and events that are open.</summary>
    void UpdateButtons()
    {
        foreach (var button in buttons) button.Refresh();
        m_Areas.UpdateDot();
    }

    void ShowOrHideTasks()
    {
        m_TaskAndTeam.IfAlive()?.IsShowTaskPanel();
        foreach (var part in hiddenInDungeons) part.Active = IsOutside;
        foreach (var part in portrait) part.Active = !CrossServerUtility.IsCrossServerOneVsOne();
    }

    /// <summary>Shows a sign while the hero walks to a goal automatically.</summary>
    static void UpdatePathfindingSign()
    {
        bool isWalking = PlayerDatas.Instance.hero is { State: E_ActorState.AutoRun } && MainData.MoveBool;
        if (isWalking == WindowCenter.Instance.IsOpen(PathfindingWindow)) return;
        if (isWalking) WindowCenter.Instance.Open(PathfindingWindow);
        else
        {
            WindowCenter.Instance.Close(PathfindingWindow);
            MainData.MoveBool = false;
        }
    }

    /// <summary>Switches to the contest attack mode when the hero enters a boss area, and back when the hero leaves.</summary>
    static void OnAreaChanged(MapArea.E_Type area, bool hasEntered)
    {
        var (buffs, map) = (BuffModel.Instance, (int)PlayerDatas.Instance.baseData.MapID);
        if (area != MapArea.E_Type.Boss || MainData.ShieldedArea.Contains(map)) return;
        if (hasEntered && buffs.PkType != ContestMode && PKModel.Instance.GetArea(MapConfig.Get(map)?.AtkType ?? 0).Contains(ContestMode))
        {
            MainData.AreaState = buffs.PkType;
            DTCA202_tagMCAttackMode.Send_SwitchAttackMode(ContestMode);
        }
        else if (!hasEntered && buffs.PkType == ContestMode) DTCA202_tagMCAttackMode.Send_SwitchAttackMode((byte)MainData.AreaState);
    }
}
