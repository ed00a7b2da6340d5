using System.Reflection;
using MoonSharp.Interpreter;
using MoonSharp.Interpreter.Debugging;

namespace Groundwork;

/// <summary>Thrown when a script takes too long. Scripts can't catch it.</summary>
sealed class ScriptOverrun(string message) : Exception(message);

/// <summary>
/// Stops scripts that run too long or use too much memory, because an endless loop would freeze the game. A timer checks the running call. If it
/// takes long, this object is attached as a debugger, which the interpreter calls at every step. Short calls have no overhead.
/// </summary>
sealed class ScriptWatch : IDebugger
{
    internal const BindingFlags Hidden = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    const int Look = 50;
    const long MostMemory = 512L << 20, LooksAfter = 64L << 20;

    /// <summary>Maximum duration of a call from the game, in milliseconds.</summary>
    internal int Longest = 3000;

    readonly object place;
    readonly FieldInfo attached;
    readonly Timer timer;
    long began, taken, allowed;
    bool asked;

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
        (taken, allowed) = (GC.GetTotalMemory(false), 0);
        Volatile.Write(ref began, Environment.TickCount64);
        if (watching) return;
        watching = true;
        timer.Change(Look, Look);
    }

    internal void End()
    {
        Volatile.Write(ref began, 0);
        if (Volatile.Read(ref asked)) Rest();
    }

    void Rest()
    {
        Volatile.Write(ref asked, false);
        attached.SetValue(place, null);
    }

    long Lasts => Volatile.Read(ref began) is > 0 and var start ? Environment.TickCount64 - start : 0;

    void Check()
    {
        if (Lasts < Look || Volatile.Read(ref asked)) return;
        Volatile.Write(ref asked, true);
        attached.SetValue(place, this);
    }

    /// <summary>Called by the interpreter at every step while attached. If a new call has started in the meantime, its own time counts.</summary>
    public bool IsPauseRequested()
    {
        long lasts = Lasts;
        if (lasts > Longest) throw new ScriptOverrun($"A script ran for more than {Longest / 1000.0:0.#} seconds and was ended");
        if (GC.GetAllocatedBytesForCurrentThread() is var made && made > allowed) Weigh(made);
        if (lasts < Look) Rest();
        return false;
    }

    /// <summary>Only memory that is still in use counts, not garbage.</summary>
    void Weigh(long made)
    {
        if (GC.GetTotalMemory(false) - taken > MostMemory && GC.GetTotalMemory(true) - taken > MostMemory)
            throw new ScriptOverrun("A script took too much memory and was ended");
        allowed = made + LooksAfter;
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
