using System.Runtime.CompilerServices;
using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>The state while a text is matched with a pattern: the text, and the captures so far.</summary>
sealed class PatternMatch(ScriptRuntime runtime, string subject, DynValue[] extra)
{
    const int StepsPerTimeCheck = 4096;

    readonly long startTime = Environment.TickCount64;
    int steps;

    internal string Subject => subject;
    internal DynValue[] Extra => extra;
    internal ScriptRuntime Runtime => runtime;
    internal Dictionary<DynValue, Pattern>? Rules;

    /// <summary>The captures at the current level. An enclosing capture has its own list.</summary>
    internal List<Capture> Found { get; private set; } = [];
    /// <summary>The current position in the nested lists, used to search for earlier named groups.</summary>
    internal CaptureScope Scope => new(Found, Found.Count, outer);
    CaptureScope? outer;

    /// <summary>Tries to match, and removes the new captures if that fails. Throws if the pattern nests too deeply or takes too long.</summary>
    internal int Try(Pattern pattern, int at)
    {
        if (++steps % StepsPerTimeCheck == 0 && Environment.TickCount64 - startTime > runtime.MaxCallMilliseconds)
            throw new ScriptOverrun("A pattern took too long and was ended");
        if (!RuntimeHelpers.TryEnsureSufficientExecutionStack())
            throw new ScriptRuntimeException("A pattern nests too deeply; perhaps a rule begins with itself");
        int before = Found.Count, end = pattern.Match(this, at);
        if (end < 0) RemoveCaptures(before);
        return end;
    }

    internal void RemoveCaptures(int from) => Found.RemoveRange(from, Found.Count - from);

    internal int MatchInside(Capture capture, Pattern body, int at)
    {
        var (found, outerScope) = (Found, outer);
        (outer, Found) = (Scope, capture.Inner);
        try { return Try(body, at); }
        finally { (Found, outer) = (found, outerScope); }
    }

    internal DynValue[] Call(DynValue function, DynValue[] arguments)
    {
        var answer = runtime.Call(function, arguments);
        return answer.Type switch { DataType.Void => [], DataType.Tuple => answer.Tuple, _ => [answer] };
    }
}
