namespace Vexal.UI;

public partial class WindowCenter
{
    public enum CloseAllIgnoreType { Base = 1, System, Custom, BaseAndCustom, SystemAndCustom }
    public enum WindowStage { Launch, Login, SelectRole, Other }

    const float DestroyDelaySeconds = 0.3f;

    public void CloseAll(CloseAllIgnoreType ignoreType = CloseAllIgnoreType.Base) => CloseOthers([], ignoreType);

    public void CloseOthers(List<string> names, CloseAllIgnoreType ignoreType) =>
        CloseWhere(window => !(Enum.IsDefined(ignoreType) && names.Contains(window.Name)) && !IsIgnored(window, ignoreType));

    /// <summary>Closes all windows except those of one class.</summary>
    public void CloseOthers<T>() where T : Window => CloseWhere(window => window is not T);

    /// <summary>Closes all large windows, so that the player sees the world while the hero travels.</summary>
    public void CloseLargeWindows()
    {
        WindowJumpMgr.Instance.ClearJumpData();
        CloseWhere(static window => window.windowInfo is { windowType: > WindowType.Base and < WindowType.System } info
            && (info.needMask || info.fullScreen));
    }

    /// <summary>Closes the windows above one that is already open, so that the player sees it.</summary>
    internal void CloseWindowsAbove(Window window) =>
        CloseWhere(other => other != window && other.windowInfo is { windowType: > WindowType.Base and < WindowType.Tip } && IsAbove(other, window));

    void CloseWhere(Func<Window, bool> shouldClose)
    {
        foreach (var name in Enumerable.Reverse(windows.Keys).ToArray())
            if (Get(name).IfAlive() is { IsShown: true } window && shouldClose(window) && !WindowConfig.IsChildWindow(name)) Close(name);
        asyncLoad.StopAllTasks();
    }

    static bool IsIgnored(Window window, CloseAllIgnoreType ignoreType)
    {
        var type = window.windowInfo.windowType;
        bool custom = ignoreType is CloseAllIgnoreType.Custom or CloseAllIgnoreType.BaseAndCustom or CloseAllIgnoreType.SystemAndCustom
            && CloseAllIgnoreWindowConfig.IsIgnore(window.Name);
        return custom || ignoreType switch
        {
            CloseAllIgnoreType.Base or CloseAllIgnoreType.BaseAndCustom => type == WindowType.Base,
            CloseAllIgnoreType.System or CloseAllIgnoreType.SystemAndCustom => type is WindowType.System or WindowType.Loading,
            _ => false,
        };
    }

    public void DestroyWin<T>() where T : Window => DestroyWin(typeof(T).Name);

    public void DestroyWin(string name)
    {
        if (!TryGetWindow(name, out var window)) { DebugEx.LogFormat("{0} 窗口无法获得！", name); return; }
        window.CloseImmediately();
        window.Owner.Destroy(DestroyDelaySeconds);
        windows.Remove(name);
    }

    protected override void OnCreated() => DTC0102_tagCDBPlayer.switchAccountEvent += DestroyUsedWindows;

    /// <summary>
    /// Closed windows keep what the player has typed, ticked and selected. The next player on this computer gets new ones. Windows of the base
    /// layer are kept, because other code holds parts of the main interface.
    /// </summary>
    void DestroyUsedWindows()
    {
        foreach (var name in windows.Keys.ToArray())
        {
            if (Get(name).IfAlive() is not { windowState: Window.WindowState.Closed, windowInfo.windowType: not WindowType.Base } window) continue;
            window.Owner.Destroy();
            windows.Remove(name);
        }
    }

    /// <summary>Destroys the windows of a finished stage of the start-up and unloads their assets.</summary>
    public void DestoryWinsByStage(WindowStage stage)
    {
        string[] stageWindows = stage switch
        {
            WindowStage.SelectRole => ["CreateRoleWin", "SelectRoleWin", "LaunchBackGroundWin"],
            WindowStage.Login => ["LoginWin", "ServerListWin"],
            WindowStage.Launch => ["DownLoadWin", "VersionUpdateWin", "LaunchWin"],
            _ => [],
        };
        foreach (var name in stageWindows) DestroyWin(name);
        if (AssetSource.uiFromEditor) return;
        if (stage == WindowStage.Launch) AssetBundleUtility.Instance.UnloadAssetBundle("builtin/prefabs", true, false);
        else if (stageWindows.Length > 0) foreach (var name in stageWindows) if (name != "ServerListWin") UILoader.UnLoadPriorityWindow(name);
    }

    static readonly string[] dialogueWindows =
    [
        "DefaultDialogueBoxWin", "DialogueDuidanceWin", "TaskBoxBGMWin", "WelcomeWin", "HazyRegionDialogueWin", "NormalDialogueWin",
        "GuideDialogueWin",
    ];
    float checkTimer;

    /// <summary>True while any kind of dialogue is open. The main interface is closed meanwhile.</summary>
    public bool IsInDialogue
    {
        get
        {
            foreach (var name in dialogueWindows) if (IsOpen(name)) return true;
            return false;
        }
    }

    /// <summary>Shows the main interface in the game world, unless a window covers the screen or a dialogue is open.</summary>
    /// <param name="commands">Number of windows that opened or closed in this frame. With 0 the check runs only every half second.</param>
    void CheckMainInterface(int commands)
    {
        checkTimer += commands >= 1 ? 1 : Clocks.Step;
        if (checkTimer <= 0.5f) return;
        checkTimer = 0;
        if (StageLoad.Instance.isLoading) return;
        ShowMainInterface(StageLoad.Instance.stageType == Stage.E_StageType.Dungeon && !ExistAnyFullScreenOrMaskWin() && !IsInDialogue);
    }

    void ShowMainInterface(bool shown)
    {
        if (!TryGetWindow("MainInterfaceWin", out var main))
        {
            // The loading screen may have ended before the main interface was created.
            if (shown) Open("MainInterfaceWin");
            return;
        }
        if (main.IsShown != shown) OpenOrClose(main, shown);
    }

    /// <summary>A method of its own, because the lambda allocates memory when the method that contains it begins.</summary>
    static void OpenOrClose(Window main, bool shown) =>
        Guard(main.Name, () => { if (shown) main.Open(); else main.CloseImmediately(); });
}
