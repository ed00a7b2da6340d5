using System.Reflection;
using MoonSharp.Interpreter;
using MoonSharp.Interpreter.Debugging;

namespace Groundwork;

/// <summary>No script can catch it: its call is over.</summary>
sealed class ScriptOverrun(string message) : Exception(message);

/// <summary>
/// Ends calls into scripts that take seconds, or an endless loop would freeze the window for good. Another thread looks at the
/// clock; only when a call is too late it puts itself where a debugger would be, which the interpreter asks at every step.
/// </summary>
sealed class ScriptWatch : IDebugger
{
    internal const BindingFlags Hidden = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    const int Look = 500;

    /// <summary>Milliseconds that one call from the game may take.</summary>
    internal int Longest = 3000;

    readonly object place;
    readonly FieldInfo attached;
    readonly Timer timer;
    long began;
    bool stopping;

    internal ScriptWatch(Script script)
    {
        var processor = ProcessorOf(script);
        place = processor.GetType().GetField("m_Debug", Hidden)!.GetValue(processor)!;
        attached = place.GetType().GetField("DebuggerAttached", Hidden)!;
        timer = new(static watch => ((ScriptWatch)watch!).Check(), this, Timeout.Infinite, Timeout.Infinite);
    }

    internal static object ProcessorOf(Script script) => typeof(Script).GetField("m_MainProcessor", Hidden)!.GetValue(script)!;

    bool watching;

    internal void Begin()
    {
        Volatile.Write(ref began, Environment.TickCount64);
        if (watching) return;
        watching = true;
        timer.Change(Look, Look);
    }

    internal void End()
    {
        Volatile.Write(ref began, 0);
        if (!Volatile.Read(ref stopping)) return;
        Volatile.Write(ref stopping, false);
        attached.SetValue(place, null);
    }

    bool TooLate => Volatile.Read(ref began) is > 0 and var start && Environment.TickCount64 - start > Longest;

    void Check()
    {
        if (!TooLate || Volatile.Read(ref stopping)) return;
        Volatile.Write(ref stopping, true);
        attached.SetValue(place, this);
    }

    /// <summary>Asked by the interpreter at every step from then on. A call that began meanwhile has its own time.</summary>
    public bool IsPauseRequested()
    {
        if (TooLate) throw new ScriptOverrun($"A script ran for more than {Longest / 1000.0:0.#} seconds and was ended");
        Volatile.Write(ref stopping, false);
        attached.SetValue(place, null);
        return false;
    }

    public DebuggerCaps GetDebuggerCaps() => 0;
    public void SetDebugService(DebugService debugService) { }
    public void SetSourceCode(SourceCode sourceCode) { }
    public void SetByteCode(string[] byteCode) { }
    public bool SignalRuntimeException(ScriptRuntimeException ex) => false;
    public DebuggerAction GetAction(int ip, SourceRef sourceref) => new() { Action = DebuggerAction.ActionType.Run };
    public void SignalExecutionEnded() { }
    public void Update(WatchType watchType, IEnumerable<WatchItem> items) { }
    public List<DynamicExpression> GetWatchItems() => [];
    public void RefreshBreakpoints(IEnumerable<SourceRef> refs) { }
}
