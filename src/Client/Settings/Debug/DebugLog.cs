/*
 * Holds the switches for the log, a recorder that shows recent lines on the screen, and a corner
 * gesture that opens the developer panel. The switches and the recorder share two saved keys,
 * which are read again for each line, so a change applies from the next line on. Lines can arrive
 * on any thread, so they wait in a concurrent queue until OnStep passes them to AddLogRenderer,
 * which filters and shows them.
 */
using System.Collections.Concurrent;
using Vexal.UI;

/// <summary>Settings for the log: which kinds of lines are logged, and whether they are shown on the screen.</summary>
public class DebugLogSetting : Component
{
    internal const string ShowKey = "DebugDrawAtGameView", CallStackKey = "DebugCallStack";

    TickBox m_ToggleDrawLog, m_ToggleLog, m_ToggleWarning, m_ToggleError, m_ToggleNet, m_ToggleCallStack;

    protected override void OnCreated()
    {
        Bind(m_ToggleDrawLog, LocalSave.GetBool(ShowKey), SetLogRenderActive);
        Bind(m_ToggleLog, DebugEx.EnableLog, DebugUtility.SetLogAble);
        Bind(m_ToggleWarning, DebugEx.EnableLogWarning, DebugUtility.SetLogWarningAble);
        Bind(m_ToggleError, DebugEx.EnableLogError, DebugUtility.SetLogErrorAble);
        Bind(m_ToggleNet, DebugEx.EnableNetLog, DebugUtility.SetLogNetAble);
        Bind(m_ToggleCallStack, LocalSave.GetBool(CallStackKey), SetCallStackActive);
    }

    static void Bind(TickBox? box, bool isOn, Action<bool> changed)
    {
        // The state is set before the listener is attached, so this assignment does not save or
        // switch anything through the callback.
        if (box.IfAlive() is { } live) live.IsOn = isOn;
        box.SetListener(changed);
    }

    public void SetLogRenderActive(bool isOn) => LocalSave.SetBool(ShowKey, isOn);
    public void SetCallStackActive(bool isOn) => LocalSave.SetBool(CallStackKey, isOn);
}

/// <summary>Shows the last lines of the log on the screen for some seconds, newest on top.</summary>
public class DebugLogRecorder : Component
{
    const int MaxLength = 5000;
    const double SecondsShown = 5, UpdateSeconds = 1;

    readonly record struct LogData(string content, double dieTime);

    Label m_LogPanel;
    readonly List<LogData> logs = [];
    readonly ConcurrentQueue<(string Text, string Trace, LogKind Kind)> pendingLines = [];
    double timer;

    protected override void OnEnabled()
    {
        LogBook.AddListener(OnLog);
        UpdateText();
    }

    protected override void OnDisabled()
    {
        LogBook.RemoveListener(OnLog);
        pendingLines.Clear();
        // The label keeps its old text here; UpdateText in the next OnEnabled writes the empty
        // list to it.
        logs.Clear();
    }

    /// <summary>Called on any thread, so the line is only queued here.</summary>
    void OnLog(string text, string trace, LogKind kind) { if (DebugUtility.debugAccount) pendingLines.Enqueue((text, trace, kind)); }

    /// <summary>
    /// Null means that the line is not shown. A plain line passes if either normal or net logging
    /// is on, and kinds other than Log and Warning depend on the error switch.
    /// </summary>
    static string? GetPrefix(LogKind kind) => kind switch
    {
        LogKind.Log => DebugEx.EnableLog || DebugEx.EnableNetLog ? "[Log]: " : null,
        LogKind.Warning => DebugEx.EnableLogWarning ? "[<color=yellow>Warning</color>]: " : null,
        _ => DebugEx.EnableLogError ? $"[<color=red>{kind}</color>]: " : null,
    };

    public void AddLogRenderer(string log, string callStack, LogKind type)
    {
        // The account is checked here as well as in OnLog, because this method is public and can
        // be called without the queue.
        if (!DebugUtility.debugAccount || !LocalSave.GetBool(DebugLogSetting.ShowKey) || GetPrefix(type) is not { } prefix) return;
        // A line added at 100 expires at 105. The call stack is joined to the content now, so
        // turning its switch later does not change lines already shown.
        logs.Add(new(prefix + log + (LocalSave.GetBool(DebugLogSetting.CallStackKey) ? "\n" + callStack : ""), Clocks.ExactReal + SecondsShown));
        // The first line in an empty list starts a new period for the removal check in OnStep.
        if (logs.Count == 1) timer = 0;
        UpdateText();
    }

    void UpdateText()
    {
        var text = string.Join('\n', logs.Select(static one => one.content).Reverse());
        m_LogPanel.Write(text.Length > MaxLength ? text[^MaxLength..] : text);
    }

    protected override void OnStep()
    {
        while (pendingLines.TryDequeue(out var one)) AddLogRenderer(one.Text, one.Trace, one.Kind);
        // Expired lines are looked for only about once a second, so a line can stay a little
        // longer than its time. The queue above is emptied in each step, so new lines do not wait
        // for this check.
        if ((timer += Clocks.Step) <= UpdateSeconds) return;
        timer = 0;
        if (logs.RemoveAll(static one => one.dieTime < Clocks.ExactReal) > 0) UpdateText();
    }
}

/// <summary>Opens the developer panel when the player swipes up into this corner.</summary>
public class DebugSwitch : Component
{
    UIRect? container;
    PressButton m_Close;
    Vector2 startPosition;
    bool valid;

    protected override void OnCreated()
    {
        container.SetActive(false);
        m_Close.AddListener(() => container.SetActive(false));
    }

    protected override void OnStep()
    {
        if (!DebugUtility.debugAccount) return;
        bool isInside = Owner.GetOrAdd<UIRect>().ContainsPoint(Input.Position);
        // The gesture has to begin outside the corner and be held into it, so a press inside sets
        // no starting point.
        if (Input.ButtonDown() && !isInside) (startPosition, valid) = (Input.Position, true);
        if (!valid || !Input.ButtonHeld() || !isInside || MathUtility.GetGestureDirection(startPosition, Input.Position) != GestureType.Up) return;
        // Without this, holding the button in the corner would open the panel again in each step,
        // even after it was closed. A new press outside the corner makes the gesture possible
        // again.
        valid = false;
        container.SetActive(true);
    }
}
