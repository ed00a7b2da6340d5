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
    internal const BindingFlags AllMembers = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    const int CheckInterval = 50;
    const long MaxMemory = 512L << 20, BytesPerMemoryCheck = 64L << 20;

    /// <summary>
    /// Maximum duration of a call from the game, in milliseconds. The program must also have worked for so long: on a busy computer, or after sleep,
    /// a short script can take longer.
    /// </summary>
    internal int MaxMilliseconds = 3000;

    readonly object debugContext;
    readonly FieldInfo debuggerField;
    readonly Timer timer;
    long startTime, startWork, nextWorkCheck, memoryAtStart, nextMemoryCheck;
    bool isAttached;

    internal ScriptWatch(Script script)
    {
        var processor = GetProcessor(script);
        debugContext = processor.GetType().GetField("m_Debug", AllMembers)!.GetValue(processor)!;
        debuggerField = debugContext.GetType().GetField("DebuggerAttached", AllMembers)!;
        timer = new(static watch => ((ScriptWatch)watch!).Check(), this, Timeout.Infinite, Timeout.Infinite);
    }

    internal static object GetProcessor(Script script) => typeof(Script).GetField("m_MainProcessor", AllMembers)!.GetValue(script)!;

    bool isTimerRunning;

    internal void Begin()
    {
        (nextWorkCheck, memoryAtStart, nextMemoryCheck) = (MaxMilliseconds, GC.GetTotalMemory(false), 0);
        Volatile.Write(ref startTime, Environment.TickCount64);
        if (isTimerRunning) return;
        isTimerRunning = true;
        timer.Change(CheckInterval, CheckInterval);
    }

    internal void End()
    {
        Volatile.Write(ref startTime, 0);
        if (Volatile.Read(ref isAttached)) Detach();
    }

    void Detach()
    {
        Volatile.Write(ref isAttached, false);
        debuggerField.SetValue(debugContext, null);
    }

    /// <summary>Processor time that the program has used, in milliseconds.</summary>
    static long Work => (long)Environment.CpuUsage.TotalTime.TotalMilliseconds;
    long ElapsedMilliseconds => Volatile.Read(ref startTime) is > 0 and var start ? Environment.TickCount64 - start : 0;

    void Check()
    {
        if (ElapsedMilliseconds < CheckInterval || Volatile.Read(ref isAttached)) return;
        startWork = Work;
        debuggerField.SetValue(debugContext, this);
        // Written last, so that End never detaches too early. If the call has already ended, the end of the next one detaches.
        Volatile.Write(ref isAttached, true);
    }

    /// <summary>
    /// Called by the interpreter at every step while attached, also during a later call than the one that took long. Then the time of that call
    /// counts. This object stays attached, because the interpreter uses it again in the same step.
    /// </summary>
    public bool IsPauseRequested()
    {
        long elapsed = ElapsedMilliseconds;
        if (elapsed > nextWorkCheck) CheckWork(elapsed);
        if (GC.GetAllocatedBytesForCurrentThread() is var allocatedBytes && allocatedBytes > nextMemoryCheck) CheckMemory(allocatedBytes);
        return false;
    }

    void CheckWork(long elapsed)
    {
        if (Work - startWork > MaxMilliseconds)
            throw new ScriptOverrun($"A script ran for more than {MaxMilliseconds / 1000.0:0.#} seconds and was ended");
        // Not at every step, because reading the processor time takes much longer than a step.
        nextWorkCheck = elapsed + CheckInterval;
    }

    /// <summary>Only memory that is still in use counts, not garbage.</summary>
    void CheckMemory(long allocatedBytes)
    {
        if (GC.GetTotalMemory(false) - memoryAtStart > MaxMemory && GC.GetTotalMemory(true) - memoryAtStart > MaxMemory)
            throw new ScriptOverrun("A script took too much memory and was ended");
        nextMemoryCheck = allocatedBytes + BytesPerMemoryCheck;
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
