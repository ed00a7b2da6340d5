namespace Vexal.UI;

// Remembers which windows were open before each jump, to restore them when its window closes.
public partial class WindowJumpMgr
{
    /// <summary>
    /// The windows that open again when the target window closes. <c>Windows</c> and <c>PreviousWindowsToo</c> do the same, but tables use both.
    /// </summary>
    enum ReturnMode { Windows = 1, World, Nothing, PreviousWindowsToo, NothingWasClosed }

    /// <param name="Item">The item whose details were open. Other details may be shown before they open again.</param>
    /// <param name="ComparedItem">The piece to which that item was compared.</param>
    sealed record JumpStep(string Window, ReturnMode ReturnMode, string[] PreviousWindows,
        ItemTipUtility.TipData? Item, ItemTipUtility.TipData? ComparedItem);

    /// <summary>Windows with options for a dead hero. They are only restored while the hero is dead.</summary>
    static readonly string[] deathWindows = ["RebornWin", "ReliveWin", "ElderGodAreaExitWin"];

    readonly List<JumpStep> steps = [];

    static WindowCenter Center => WindowCenter.Instance;
    static PlayerDeadModel DeathModel => PlayerDeadModel.Instance;

    /// <summary>
    /// True while a window that a jump has opened is open. The jump has chosen the window's tab, and decides which windows open when it closes.
    /// </summary>
    public bool IsJumpState => steps.Count > 0;
    public int jumpPhase => steps.Count;
    /// <summary>How the last jump opened its window; see <see cref="WindowSearchConfig.Type"/>.</summary>
    public int jumpType { get; private set; }

    void SetJumpLogic(string windowName, int type, int functionOrder, bool sync)
    {
        if (!Enum.IsDefined((ReturnMode)type)) { DebugEx.LogError("不存在此界面跳转类型" + type); return; }
        if (Center.TryGetWindow(windowName, out var openWindow) && openWindow.IsShown)
        {
            openWindow.functionOrder = functionOrder;
            openWindow.ChildActive();
            Center.CloseWindowsAbove(openWindow);
            return;
        }
        steps.Add(new(windowName, (ReturnMode)type, [.. Center.GetAll().Where(CanBeRestored).OrderBy(GetRestoreOrder)],
            ItemTipUtility.mainTipData, ItemTipUtility.secondaryData));
        jumpType = type;
        if ((ReturnMode)type != ReturnMode.NothingWasClosed) Center.CloseAll(WindowCenter.CloseAllIgnoreType.SystemAndCustom);
        Center.Open(windowName, sync, functionOrder);
    }

    /// <summary>Windows reopen from the lowest to the topmost, and pages after the windows that contain them.</summary>
    static int GetRestoreOrder(string name) => WindowConfig.IsChildWindow(name) ? int.MaxValue : Center.Get(name)!.At.Order;

    static bool CanBeRestored(string name) =>
        Center.IsOpen(name) && name is not ("UpgradeWin" or "NewBieWin")
            && Center.GetWindowType(name) is not (WindowType.Tip or WindowType.System or WindowType.Loading);

    /// <summary>Called for every window that closes. Only the target of the last jump matters.</summary>
    void CloseWindow(Window window)
    {
        if (steps is not [.., var step] || step.Window != window.Name) return;
        switch (step.ReturnMode)
        {
            case ReturnMode.Windows or ReturnMode.PreviousWindowsToo:
                ItemTipUtility.mainTipData = step.Item;
                ItemTipUtility.secondaryData = step.ComparedItem;
                RestoreWindows(step.PreviousWindows, static _ => true);
                break;
            case ReturnMode.World:
                RestoreWindows(steps[0].PreviousWindows, static window => window.windowInfo.windowType == WindowType.Base
                    || deathWindows.Contains(window.Name));
                if (!Center.IsOpen("MainInterfaceWin")) Center.Open("MainInterfaceWin");
                break;
            case ReturnMode.NothingWasClosed:
                window.Owner.Active = false;
                break;
        }
        // Removed last, because windows that are restored check IsJumpState.
        if (step.ReturnMode is ReturnMode.World or ReturnMode.Nothing) steps.Clear(); else steps.Remove(step);
        if (steps.Count == 0 && DeathModel.playerIsDie) DeathModel.PlayerDie(PlayerDatas.Instance.PlayerId);
    }

    static void RestoreWindows(string[] names, Func<Window, bool> shouldRestore)
    {
        Center.CloseOthers([.. names], WindowCenter.CloseAllIgnoreType.SystemAndCustom);
        bool isDead = DeathModel.playerIsDie;
        foreach (var name in names)
            if ((isDead || !deathWindows.Contains(name)) && Center.TryGetWindow(name, out var window) && !window.IsShown && shouldRestore(window))
                WindowCenter.Guard(name, () => window.Open());
    }

    /// <summary>Forgets all jumps, so that no windows are restored. Called when the player goes to another place.</summary>
    public void ClearJumpData() => steps.Clear();

    void ClearCurRecord(int mapId)
    {
        steps.Clear();
        jumpType = 0;
    }

    /// <summary>Opens the death window again if a jump has closed it while the hero is dead.</summary>
    void SecondRefresh()
    {
        if (!DeathModel.playerIsDie || !Center.IsOpen("MainInterfaceWin") || Center.IsOpen("ElderGodAreaRebornWin")
            || deathWindows.Any(Center.IsOpen)) return;
        if (DungeonModel.Instance.dungeonFightStage == DungeonFightStage.ExitPrepare) return;
        ClearJumpData();
        DeathModel.PlayerDie(PlayerDatas.Instance.PlayerId);
    }
}
