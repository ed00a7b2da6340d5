using System.Reflection;
using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>An error in a script. The message starts with the script's name and line.</summary>
public sealed class ScriptError(string message, Exception? cause = null) : Exception(message, cause);

/// <summary>
/// Runs the game's Lua scripts, on the main thread only. Scripts use the game's classes by name. The game uses the scripts' functions through
/// <see cref="Globals"/>.
/// </summary>
public sealed class ScriptRuntime
{
    const int MaxCallDepth = 100;
    const string RecursionMessage = "A script calls itself without end";
    readonly Script script;
    readonly ScriptWatch watch;
    readonly Dictionary<string, Func<object?>> builtInModules = [];
    int depth;

    public ScriptRuntime()
    {
        script = new Script(ScriptSandbox.Modules);
        script.Options.DebugPrint = text => LogBook.Info(text);
        script.Options.CheckThreadAccess = false;
        watch = new(script);
        Globals = new(this, script.Globals);
        ScriptSandbox.Install(this, script);
        builtInModules["rapidjson"] = () => ScriptJson.CreateModule(this);
        builtInModules["lpeg"] = () => ScriptPatterns.CreateModule(this);
        builtInModules["pb"] = () => ScriptMessages.CreateModule(this);
    }

    public ScriptTable Globals { get; }

    /// <summary>Maximum duration of a call into a script, in milliseconds.</summary>
    public int MaxCallMilliseconds { get => watch.MaxMilliseconds; set => watch.MaxMilliseconds = value; }

    /// <summary>Returns the text of a module, or null if there is none.</summary>
    public Func<string, string?> Loader { get; set; } = static _ => null;

    /// <summary>Returns the class for a name that a script uses, or null if scripts may not use it.</summary>
    public Func<string, Type?> Classes { get; set; } = static _ => null;

    public ScriptTable NewTable() => new(this, new Table(script));

    /// <summary>Creates a table that reads missing values from the globals. Values written to it don't change the globals.</summary>
    public ScriptTable NewEnvironment()
    {
        var table = new Table(script);
        table.MetaTable = new Table(script) { ["__index"] = script.Globals };
        return new(this, table);
    }

    /// <summary>Adds a module that is implemented in C#. It is created when a script first requires it.</summary>
    [PublicApi] public void AddModule(string module, Func<object?> make) => builtInModules[module] = make;

    /// <summary>Runs a script. Its definitions are stored in the environment, or in the globals if there is none.</summary>
    public object? Run(string text, string name, ScriptTable? environment = null) =>
        ScriptValues.ToObject(Enter(() => script.Call(Load(text, name, environment?.Table))));

    /// <summary>Runs a module on first use, and returns its result.</summary>
    public object? Require(string module) => ScriptValues.ToObject(Enter(() => LoadModule(module)));

    internal DynValue LoadModule(string module)
    {
        var loaded = script.Globals.Get("package").Table.Get("loaded").Table;
        if (loaded.Get(module) is { Type: not DataType.Nil } known) return known;
        if (!ScriptSandbox.IsValidModuleName(module)) throw new ScriptError($"'{module}' is no name of a module");
        DynValue value;
        if (builtInModules.TryGetValue(module, out var make)) value = ScriptValues.From(this, make());
        else if (Loader(module) is { } text) value = script.Call(Load(text, module)).ToScalar();
        else throw new ScriptError($"There is no module '{module}'");
        // The module may have stored its result in package.loaded itself.
        if (value.Type is DataType.Nil or DataType.Void) value = loaded.Get(module) is { Type: not DataType.Nil } dynValue ? dynValue : DynValue.True;
        loaded.Set(module, value);
        return value;
    }

    internal DynValue Load(string text, string name, Table? environment = null)
    {
        ScriptDepth.Check(text, name);
        return script.LoadString(text, environment, name);
    }

    /// <summary>Removes unused table entries. Memory is freed by the garbage collector.</summary>
    public void Collect() => script.Globals.CollectDeadKeys();

    internal Script Script => script;

    internal DynValue Call(DynValue function, params DynValue[] arguments) => Enter(() => script.Call(function, arguments));

    internal void EnterCall()
    {
        if (depth >= MaxCallDepth) throw new ScriptRuntimeException(RecursionMessage);
        depth++;
    }

    internal void LeaveCall() => depth--;

    DynValue Enter(Func<DynValue> call)
    {
        EnterCall();
        bool succeeded = false, outermost = depth == 1;
        if (outermost) watch.Begin();
        try
        {
            var result = call();
            succeeded = true;
            return result;
        }
        // Converted only at the outermost level, because doing it at each level could overflow the stack.
        catch (InterpreterException failure) when (depth == 1) { throw new ScriptError(GetMessage(failure), failure.InnerException ?? failure); }
        catch (IndexOutOfRangeException failure) when (depth == 1) { throw new ScriptError(RecursionMessage, failure); }
        catch (OutOfMemoryException failure) when (outermost) { throw new ScriptError("A script wanted a longer text than there can be", failure); }
        catch (ScriptOverrun failure) when (outermost) { throw new ScriptError(failure.Message, failure); }
        finally
        {
            LeaveCall();
            if (outermost) watch.End();
            if (!succeeded && outermost) ClearStacks();
        }
    }

    static string GetMessage(InterpreterException failure) =>
        (failure.DecoratedMessage ?? failure.Message).Replace(ScriptSandbox.ErrorValueMarker, "");

    // After a stack overflow in a script the interpreter's stacks are still full, and all later calls would fail.
    void ClearStacks()
    {
        var processor = ScriptWatch.GetProcessor(script);
        foreach (var name in (string[])["m_ValueStack", "m_ExecutionStack"])
        {
            var stack = processor.GetType().GetField(name, ScriptWatch.AllMembers)!.GetValue(processor)!;
            stack.GetType().GetMethod("Clear")!.Invoke(stack, null);
        }
    }
}
