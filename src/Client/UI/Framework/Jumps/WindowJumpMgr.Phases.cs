namespace Vexal.UI;

// Remembers which windows were open before each jump, to restore them when its window closes.
public partial class WindowJumpMgr
{
    /// <summary>What is restored when the target window closes.</summary>
    enum ReturnMode { Windows = 1, World, Nothing, WindowsToo, OnTop }

    sealed record JumpStep(string Window, ReturnMode Way, string[] Before);

    /// <summary>Windows with options for a dead hero. They are only restored while the hero is dead.</summary>
    static readonly string[] deathWindows = ["RebornWin", "ReliveWin", "ElderGodAreaExitWin"];

    readonly List<JumpStep> phases = [];

    static WindowCenter Center => WindowCenter.Instance;
    static PlayerDeadModel Death => PlayerDeadModel.Instance;

    /// <summary>
    /// True while a window opened by a jump is open. Windows then leave it to the jump which tab they show and what opens after them.
    /// </summary>
    public bool IsJumpState => phases.Count > 0;
    public int jumpPhase => phases.Count;
    /// <summary>How the last jump opened its window; see <see cref="WindowSearchConfig.Type"/>.</summary>
    public int jumpType { get; private set; }

    void SetJumpLogic(string windowName, int type, int functionOrder, bool sync)
    {
        if (!Enum.IsDefined((ReturnMode)type)) { DebugEx.LogError("不存在此界面跳转类型" + type); return; }
        if (!UILoader.HasWindow(windowName)) { SysNotifyMgr.Instance.ShowTip("LinkNotReady", Language.Get("Link_OPENUI")); return; }
        if (Center.TryGetWindow(windowName, out var there) && there.IsShown)
        {
            there.functionOrder = functionOrder;
            there.ChildActive();
            Center.CloseBefore(there);
            return;
        }
        phases.Add(new(windowName, (ReturnMode)type, [.. Center.GetAll().Where(ComesBack)]));
        jumpType = type;
        if ((ReturnMode)type != ReturnMode.OnTop) Center.CloseAll(WindowCenter.CloseAllIgnoreType.SystemAndCustom);
        Center.Open(windowName, sync, functionOrder);
    }

    static bool ComesBack(string name) =>
        Center.IsOpen(name) && name is not ("UpgradeWin" or "NewBieWin") && Center.GetWindowType(name) is not (WindowType.Tip or WindowType.System or WindowType.Loading);

    /// <summary>Called for every window that closes. Only the target of the last jump matters.</summary>
    void CloseWindow(Window window)
    {
        if (phases is not [.., var phase] || phase.Window != window.Name) return;
        switch (phase.Way)
        {
            case ReturnMode.Windows or ReturnMode.WindowsToo:
                BringBack(phase.Before, static _ => true);
                break;
            case ReturnMode.World:
                BringBack(phases[0].Before, static window => window.windowInfo.windowType == WindowType.Base || deathWindows.Contains(window.Name));
                if (!Center.IsOpen("MainInterfaceWin")) Center.Open("MainInterfaceWin");
                break;
            case ReturnMode.OnTop:
                window.Owner.Active = false;
                break;
        }
        // Removed last, because windows that are restored check IsJumpState.
        if (phase.Way is ReturnMode.World or ReturnMode.Nothing) phases.Clear(); else phases.Remove(phase);
        if (phases.Count == 0 && Death.playerIsDie) Death.PlayerDie(PlayerDatas.Instance.PlayerId);
    }

    static void BringBack(string[] names, Func<Window, bool> wanted)
    {
        Center.CloseOthers([.. names], WindowCenter.CloseAllIgnoreType.SystemAndCustom);
        bool dead = Death.playerIsDie;
        foreach (var name in names)
            if ((dead || !deathWindows.Contains(name)) && Center.TryGetWindow(name, out var window) && !window.IsShown && wanted(window))
                WindowCenter.Guard(name, () => window.Open());
    }

    /// <summary>Forgets all jumps, so that no windows are restored. Called when the player goes to another place.</summary>
    public void ClearJumpData() => phases.Clear();

    void ClearCurRecord(int mapId)
    {
        phases.Clear();
        jumpType = 0;
    }

    /// <summary>Opens the death window again if a jump has closed it while the hero is dead.</summary>
    void SecondRefresh()
    {
        if (!Death.playerIsDie || !Center.IsOpen("MainInterfaceWin") || Center.IsOpen("ElderGodAreaRebornWin") || deathWindows.Any(Center.IsOpen)) return;
        if (DungeonModel.Instance.dungeonFightStage == DungeonFightStage.ExitPrepare) return;
        ClearJumpData();
        Death.PlayerDie(PlayerDatas.Instance.PlayerId);
    }
}
