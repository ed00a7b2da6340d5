namespace Vexal.UI;

/// <summary>A part of the main interface that follows the game while the interface is open.</summary>
public interface IMainInterfacePart
{
    void Init();
    void UnInit();
}

/// <summary>
/// What the player always has before him: his hero, his quests, his skills, the ways to all functions, and what is said. It steps
/// aside for great windows and talks and comes back by itself. Each place is a layout and a class of its own.
/// </summary>
public partial class MainInterfaceWin : Window
{
    const int Contest = 7;
    const string WaySign = "PathfindingIconWin";

    TaskAndTeamTip m_TaskAndTeam;
    MainPositionTween m_Areas;
    /// <summary>In dungeons the time and the way out stand there.</summary>
    TreeObject[] outsideOnly = [];
    /// <summary>In a duel the hero's portrait and health stand beside those of his opponent.</summary>
    TreeObject[] portrait = [];
    HudDoor[] doors = [];
    List<IMainInterfacePart> parts = [];

    /// <summary>Where there is room for quests and for ways to other things.</summary>
    internal static bool IsOutside => !MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID) && !AdventureStage.IsInAdventureStage;

    static PlayerMainDate Shared => PlayerMainDate.Instance;

    /// <summary>A window that stood in its place has closed. While the player is led somewhere, the jump decides what comes back.</summary>
    internal static void ComeBack() { if (!WindowJumpMgr.Instance.IsJumpState) WindowCenter.Instance.Open<MainInterfaceWin>(); }

    protected override void BindController()
    {
        parts = Owner.AllBelow<IMainInterfacePart>(inactiveToo: true);
        doors = [.. Owner.AllBelow<HudDoor>(inactiveToo: true)];
        outsideOnly = [.. ((string[])["HighSettingTip", "TopRightTip"]).Select(ways => Owner.Find("CopyOfThePanel/" + ways)).OfType<TreeObject>()];
        portrait = [.. ((string[])["Plate", "Marks"]).Select(part => Owner.Find("HeadPortraitTip/" + part)).OfType<TreeObject>()];
    }

    protected override void OnPreOpen()
    {
        // One part that fails leaves the others in place.
        foreach (var part in parts) WindowCenter.Guard(part.GetType().Name, part.Init);
        GA_Hero.OnEnterOrExitArea -= OnArea;
        GA_Hero.OnEnterOrExitArea += OnArea;
        GlobalTimeEvent.Instance.secondEvent += LookAtDoors;
        PlayerMainDate.DemonJarDamageRankWinChange += ShowOrHideTasks;
        LookAtDoors();
    }

    protected override void OnActived() => ShowOrHideTasks();

    protected override void OnPreClose()
    {
        foreach (var part in parts) WindowCenter.Guard(part.GetType().Name, part.UnInit);
        GA_Hero.OnEnterOrExitArea -= OnArea;
        WindowCenter.Instance.Close(WaySign);
        GlobalTimeEvent.Instance.secondEvent -= LookAtDoors;
        PlayerMainDate.DemonJarDamageRankWinChange -= ShowOrHideTasks;
        // It would lie over the great window that comes; whoever is still on his way then gets it back.
        WindowCenter.Instance.Close(WaySign);
    }

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        ShowTheWay();
        if (NewBieCenter.Instance.IsAreaNeedUnflod(1) || FunctionalGuideCenter.Instance.IsAreaNeedUnflod(1)) m_TaskAndTeam.ForceShowTaskPanel();
        m_Areas.Follow(NewBieCenter.Instance.IsAreaNeedUnflod(2) || FunctionalGuideCenter.Instance.IsAreaNeedUnflod(2));
    }

    /// <summary>Buttons come and go with what runs on the server.</summary>
    void LookAtDoors()
    {
        foreach (var door in doors) door.Refresh();
        m_Areas.LookForPoints();
    }

    void ShowOrHideTasks()
    {
        m_TaskAndTeam.Live()?.IsShowTaskPanel();
        foreach (var ways in outsideOnly) ways.Active = IsOutside;
        foreach (var part in portrait) part.Active = !CrossServerUtility.IsCrossServerOneVsOne();
    }

    /// <summary>A sign over the world tells that the hero finds his way by himself.</summary>
    static void ShowTheWay()
    {
        bool walks = PlayerDatas.Instance.hero is { State: E_ActorState.AutoRun } && Shared.MoveBool;
        if (walks == WindowCenter.Instance.IsOpen(WaySign)) return;
        if (walks && UILoader.HasWindow(WaySign)) WindowCenter.Instance.Open(WaySign);
        else if (!walks)
        {
            WindowCenter.Instance.Close(WaySign);
            Shared.MoveBool = false;
        }
    }

    /// <summary>Where a great beast lives, everybody may be everybody's rival; whoever leaves has his peace back.</summary>
    static void OnArea(MapArea.E_Type area, bool enters)
    {
        var (buffs, map) = (BuffModel.Instance, (int)PlayerDatas.Instance.baseData.MapID);
        if (area != MapArea.E_Type.Boss || Shared.ShieldedArea.Contains(map)) return;
        if (enters && buffs.PkType != Contest && PKModel.Instance.GetArea(MapConfig.Get(map)?.AtkType ?? 0).Contains(Contest))
        {
            Shared.AreaState = buffs.PkType;
            DTCA202_tagMCAttackMode.Send_SwitchAttackMode(Contest);
        }
        else if (!enters && buffs.PkType == Contest) DTCA202_tagMCAttackMode.Send_SwitchAttackMode((byte)Shared.AreaState);
    }
}
