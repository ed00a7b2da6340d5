using System.Collections.Concurrent;
using Vexal.UI;

/// <summary>Settings for the log: which kinds of lines are logged, and whether they are shown on the screen.</summary>
public class DebugLogSetting : Component
{
    internal const string Draws = "DebugDrawAtGameView", Traces = "DebugCallStack";

    TickBox m_ToggleDrawLog, m_ToggleLog, m_ToggleWarning, m_ToggleError, m_ToggleNet, m_ToggleCallStack;

    protected override void OnCreated()
    {
        Bind(m_ToggleDrawLog, LocalSave.GetBool(Draws), SetLogRenderActive);
        Bind(m_ToggleLog, DebugEx.EnableLog, DebugUtility.SetLogAble);
        Bind(m_ToggleWarning, DebugEx.EnableLogWarning, DebugUtility.SetLogWarningAble);
        Bind(m_ToggleError, DebugEx.EnableLogError, DebugUtility.SetLogErrorAble);
        Bind(m_ToggleNet, DebugEx.EnableNetLog, DebugUtility.SetLogNetAble);
        Bind(m_ToggleCallStack, LocalSave.GetBool(Traces), SetCallStackActive);
    }

    static void Bind(TickBox? box, bool isOn, Action<bool> changed)
    {
        if (box.Live() is { } live) live.IsOn = isOn;
        box.SetListener(changed);
    }

    public void SetLogRenderActive(bool isOn) => LocalSave.SetBool(Draws, isOn);
    public void SetCallStackActive(bool isOn) => LocalSave.SetBool(Traces, isOn);
}

/// <summary>Shows the last lines of the log on the screen for some seconds, newest on top.</summary>
public class DebugLogRecorder : Component
{
    const int Longest = 5000;
    const double Stays = 5, Looks = 1;

    readonly record struct LogData(string content, double dieTime);

    Label m_LogPanel;
    readonly List<LogData> logs = [];
    readonly ConcurrentQueue<(string Text, string Trace, LogKind Kind)> heard = [];
    double timer;

    protected override void OnEnabled()
    {
        LogBook.Listen(Hear);
        Draw();
    }

    protected override void OnDisabled()
    {
        LogBook.Forget(Hear);
        heard.Clear();
        logs.Clear();
    }

    /// <summary>Called on any thread, so the line is only queued here.</summary>
    void Hear(string text, string trace, LogKind kind) { if (DebugUtility.debugAccount) heard.Enqueue((text, trace, kind)); }

    static string? PrefixOf(LogKind kind) => kind switch
    {
        LogKind.Log => DebugEx.EnableLog || DebugEx.EnableNetLog ? "[Log]: " : null,
        LogKind.Warning => DebugEx.EnableLogWarning ? "[<color=yellow>Warning</color>]: " : null,
        _ => DebugEx.EnableLogError ? $"[<color=red>{kind}</color>]: " : null,
    };

    public void AddLogRenderer(string log, string callStack, LogKind type)
    {
        if (!DebugUtility.debugAccount || !LocalSave.GetBool(DebugLogSetting.Draws) || PrefixOf(type) is not { } prefix) return;
        logs.Add(new(prefix + log + (LocalSave.GetBool(DebugLogSetting.Traces) ? "\n" + callStack : ""), Clocks.ExactReal + Stays));
        if (logs.Count == 1) timer = 0;
        Draw();
    }

    void Draw()
    {
        var text = string.Join('\n', logs.Select(static one => one.content).Reverse());
        m_LogPanel.Write(text.Length > Longest ? text[^Longest..] : text);
    }

    protected override void OnStep()
    {
        while (heard.TryDequeue(out var one)) AddLogRenderer(one.Text, one.Trace, one.Kind);
        if ((timer += Clocks.Step) <= Looks) return;
        timer = 0;
        if (logs.RemoveAll(static one => one.dieTime < Clocks.ExactReal) > 0) Draw();
    }
}

/// <summary>Opens the developer panel when the player swipes up into this corner.</summary>
public class DebugSwitch : Component
{
    Box? container;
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
        bool isInside = Owner.GetOrAdd<Box>().Holds(Input.Position);
        if (Input.ButtonDown() && !isInside) (startPosition, valid) = (Input.Position, true);
        if (!valid || !Input.ButtonHeld() || !isInside || MathUtility.GetGestureDirection(startPosition, Input.Position) != GestureType.Up) return;
        valid = false;
        container.SetActive(true);
    }
}
