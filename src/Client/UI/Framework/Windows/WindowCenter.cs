namespace Vexal.UI;

/// <summary>
/// Owns all windows. Features open and close windows by name. Once per frame, after OnStep of all components, this class first closes and then
/// opens the requested windows.
/// </summary>
public partial class WindowCenter : SingletonMonobehaviour<WindowCenter>
{
    public record struct OpenCommand(string name, bool sync, int functionOrder, bool playAnimatioin, bool fromBuiltIn);
    public record struct CloseCommand(string name);

    public event Action<Window>? windowBeforeOpenEvent, windowAfterOpenEvent, windowBeforeCloseEvent, windowAfterCloseEvent, jumpWindowCloseEvent;

    readonly Windows windows = new();
    readonly List<OpenCommand> openCommands = [];
    readonly List<CloseCommand> closeCommands = [];
    /// <summary>Windows that are opening although the player hasn't asked for them.</summary>
    readonly HashSet<string> announced = [];
    /// <summary>Seconds after a press in which a window closes because of it. Later it closes by itself.</summary>
    const float AnswerSeconds = 1;

    public void NotifyBeforeOpen(Window window)
    {
        RememberChange(window);
        if (window.windowInfo.windowType == WindowType.Modal) Pointer.IgnoreSecondClick(evenOnSameButton: true);
        Signals.RaiseEach(windowBeforeOpenEvent, window);
    }

    public void NotifyAfterOpen(Window window)
    {
        // If the player has double-clicked a button, the second click doesn't go to the window that it has opened. Hints can't be clicked.
        if (window.windowInfo.windowType is WindowType.Normal or WindowType.Tip && window.Owner.FindBelow<PressButton>() is not null)
            Pointer.IgnoreSecondClick();
        if (announced.Remove(window.Name)) Pointer.IgnoreLatePress(window.Owner);
        Signals.RaiseEach(windowAfterOpenEvent, window);
    }

    public void NotifyBeforeClose(Window window)
    {
        RememberChange(window);
        if (window.windowInfo.windowType is WindowType.Normal or WindowType.Modal)
        {
            Pointer.IgnoreSecondClick();
            InputFeed.IgnoreSecondKey();
            if (PlayerActivity.SecondsSincePress > AnswerSeconds) Pointer.IgnoreLatePress(window.Owner);
        }
        Signals.RaiseEach(windowBeforeCloseEvent, window);
    }

    public void NotifyAfterClose(Window window)
    {
        // The main interface comes back at once. Otherwise the player's next click would go to the world behind it.
        if (window is not MainInterfaceWin) checkTimer = 1;
        Signals.RaiseEach(windowAfterCloseEvent, window);
    }

    public void JumpNotifyAfterClose(Window window) => Signals.RaiseEach(jumpWindowCloseEvent, window);

    public void Open(string name, bool forceSync = false, int functionOrder = 0) => PushOpenCommand(new(name, forceSync, functionOrder, true, false));
    public void Open<T>(bool forceSync = false, int functionOrder = 0) where T : Window => Open(typeof(T).Name, forceSync, functionOrder);
    /// <summary>Opens a window for which the player hasn't asked. He may be about to press something else.</summary>
    public void Announce(string name, int functionOrder = 0)
    {
        announced.Add(name);
        Open(name, false, functionOrder);
    }

    /// <summary>Opens a window of the start-up, whose layout is in the game's package and needs no download.</summary>
    public void OpenFromLocal(string name) => PushOpenCommand(new(name, true, 0, false, true));
    public void OpenFromLocal<T>() where T : Window => OpenFromLocal(typeof(T).Name);

    public void PushOpenCommand(OpenCommand command)
    {
        DebugEx.LogFormat("打开窗口：{0} ", command.name);
        closeCommands.Remove(new(command.name));
        if (!openCommands.Exists(one => one.name == command.name)) openCommands.Add(command);
    }

    public void Close(string name)
    {
        if (!WindowConfig.IsChildWindow(name)) { PushCloseCommand(name); return; }
        // The window may have been requested in this same frame, or may still be loading.
        openCommands.RemoveAll(one => one.name == name);
        asyncLoad.StopTask(name);
        CloseImmediately(name);
    }

    public void Close<T>() where T : Window => PushCloseCommand(typeof(T).Name);

    public void CloseImmediately(string name)
    {
        if (Get(name).IfAlive() is { windowState: not Window.WindowState.Closed } window) window.CloseImmediately();
    }

    public void PushCloseCommand(string name)
    {
        int pending = openCommands.FindIndex(one => one.name == name);
        if (pending >= 0) openCommands.RemoveAt(pending);
        if (!closeCommands.Contains(new(name))) closeCommands.Add(new(name));
    }

    protected override void OnLateStep()
    {
        int count = openCommands.Count + closeCommands.Count;
        while (closeCommands.Count > 0)
        {
            var name = closeCommands[0].name;
            closeCommands.RemoveAt(0);
            Guard(name, () => CloseImmediately(name));
            asyncLoad.StopTask(name);
        }
        for (int next = 0; next < openCommands.Count;)
        {
            var command = openCommands[next];
            // The window is still closing, so opening it has to wait until its animation ends.
            if (Get(command.name).IfAlive() is { windowState: Window.WindowState.Closing }) { next++; continue; }
            openCommands.RemoveAt(next);
            Guard(command.name, () => Execute(command));
        }
        CheckMainInterface(count);
    }

    void Execute(OpenCommand command)
    {
        if (!TryGetWindow(command.name, out var window)) ExecuteFirstOpen(command);
        else if (window!.windowState != Window.WindowState.Closed)
        {
            DebugEx.LogFormat("{0} 窗口已经打开！", command.name);
            (window as OneLevelWin)?.RestorePage(command.functionOrder);
        }
        else OpenWith(window, command);
    }

    static void OpenWith(Window window, OpenCommand command)
    {
        (window.playAnimation, window.functionOrder) = (command.playAnimatioin, command.functionOrder);
        window.Open();
    }

    /// <summary>Runs the action and logs an exception, so that one failing window doesn't stop the others.</summary>
    internal static void Guard(string name, Action action)
    {
        try { action(); }
        catch (Exception failure) { LogBook.Exception(failure, "WindowCenter, " + name); }
    }
}
