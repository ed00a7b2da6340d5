using System.Reflection;
using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>An error in a script, with the script's own name and line in front.</summary>
public sealed class ScriptError(string message, Exception? cause = null) : Exception(message, cause);

/// <summary>
/// Runs the game's Lua scripts, on the main thread only. Scripts reach the game's classes by name and the game reaches what
/// they define through <see cref="Globals"/>.
/// </summary>
public sealed class ScriptRuntime
{
    const int Deepest = 100;
    const string Endless = "A script calls itself without end";
    readonly Script script;
    readonly ScriptWatch watch;
    readonly Dictionary<string, Func<object?>> builtIn = [];
    int depth;

    public ScriptRuntime()
    {
        script = new Script(ScriptSandbox.Modules);
        script.Options.DebugPrint = text => LogBook.Info(text);
        script.Options.CheckThreadAccess = false;
        watch = new(script);
        Globals = new(this, script.Globals);
        ScriptSandbox.Close(this, script);
        builtIn["rapidjson"] = () => ScriptJson.Module(this);
        builtIn["lpeg"] = () => ScriptPatterns.Module(this);
        builtIn["pb"] = () => ScriptMessages.Module(this);
    }

    public ScriptTable Globals { get; }

    /// <summary>Milliseconds that one call into a script may take.</summary>
    public int LongestCall { get => watch.Longest; set => watch.Longest = value; }

    /// <summary>Gives the text of a module that a script requires; null when there is none.</summary>
    public Func<string, string?> Loader { get; set; } = static _ => null;

    /// <summary>The classes that scripts may name; null for all others.</summary>
    public Func<string, Type?> Classes { get; set; } = static _ => null;

    public ScriptTable NewTable() => new(this, new Table(script));

    /// <summary>A table that reads through to the globals and keeps what is written to itself.</summary>
    public ScriptTable NewEnvironment()
    {
        var own = new Table(script);
        own.MetaTable = new Table(script) { ["__index"] = script.Globals };
        return new(this, own);
    }

    /// <summary>A module written here and not in a file: made when it is first required.</summary>
    public void Offer(string module, Func<object?> make) => builtIn[module] = make;

    /// <summary>Runs a whole text once. What it defines lands in the environment, without one in the globals.</summary>
    public object? Run(string text, string name, ScriptTable? environment = null) =>
        ScriptValues.Plain(Enter(() => script.Call(Load(text, name, environment?.Table))));

    /// <summary>Runs a module the first time it is asked for, and gives what it returned.</summary>
    public object? Require(string module) => ScriptValues.Plain(Enter(() => Required(module)));

    internal DynValue Required(string module)
    {
        var loaded = script.Globals.Get("package").Table.Get("loaded").Table;
        if (loaded.Get(module) is { Type: not DataType.Nil } known) return known;
        if (!ScriptSandbox.NameFits(module)) throw new ScriptError($"'{module}' is no name of a module");
        DynValue made;
        if (builtIn.TryGetValue(module, out var make)) made = ScriptValues.From(this, make());
        else if (Loader(module) is { } text) made = script.Call(Load(text, module)).ToScalar();
        else throw new ScriptError($"There is no module '{module}'");
        // A module may have registered itself.
        if (made.Type is DataType.Nil or DataType.Void) made = loaded.Get(module) is { Type: not DataType.Nil } own ? own : DynValue.True;
        loaded.Set(module, made);
        return made;
    }

    internal DynValue Load(string text, string name, Table? environment = null)
    {
        ScriptDepth.Check(text, name);
        return script.LoadString(text, environment, name);
    }

    /// <summary>The regular small clean-up; memory itself is the program's business.</summary>
    public void Collect() => script.Globals.CollectDeadKeys();

    internal Script Script => script;

    internal DynValue Call(DynValue function, params DynValue[] arguments) => Enter(() => script.Call(function, arguments));

    internal void GoDeeper()
    {
        if (depth >= Deepest) throw new ScriptRuntimeException(Endless);
        depth++;
    }

    internal void ComeBack() => depth--;

    DynValue Enter(Func<DynValue> act)
    {
        GoDeeper();
        bool well = false, outermost = depth == 1;
        if (outermost) watch.Begin();
        try
        {
            var result = act();
            well = true;
            return result;
        }
        // Only the outermost call renames the failure: renaming it at every level would need more stack than is left.
        catch (InterpreterException failure) when (depth == 1) { throw new ScriptError(Said(failure), failure.InnerException ?? failure); }
        catch (IndexOutOfRangeException failure) when (depth == 1) { throw new ScriptError(Endless, failure); }
        catch (OutOfMemoryException failure) when (outermost) { throw new ScriptError("A script wanted a longer text than there can be", failure); }
        catch (ScriptOverrun failure) when (outermost) { throw new ScriptError(failure.Message, failure); }
        finally
        {
            ComeBack();
            if (outermost) watch.End();
            if (!well && outermost) Unwind();
        }
    }

    static string Said(InterpreterException failure) => (failure.DecoratedMessage ?? failure.Message).Replace(ScriptSandbox.ValueSign, "");

    // A runaway recursion leaves the interpreter's stacks full, and every later call would fail.
    void Unwind()
    {
        var processor = ScriptWatch.ProcessorOf(script);
        foreach (var name in (string[])["m_ValueStack", "m_ExecutionStack"])
        {
            var stack = processor.GetType().GetField(name, ScriptWatch.Hidden)!.GetValue(processor)!;
            stack.GetType().GetMethod("Clear")!.Invoke(stack, null);
        }
    }
}
