using System.Runtime.CompilerServices;

/// <summary>
/// The script of one window or component. It runs in an environment of its own and defines whichever it needs of its owner's hooks;
/// which it has is settled once, so that a frame costs no search in the script.
/// </summary>
sealed class ScriptHooks(params string[] names)
{
    readonly Dictionary<string, Action> hooks = [];
    ScriptTable? table;

    /// <param name="called">Stands in front of the script's errors.</param>
    /// <param name="gifts">What it finds in its environment.</param>
    internal void Run(string filePath, string called, params (string Name, object Value)[] gifts)
    {
        table = LuaUtility.env.NewEnvironment();
        foreach (var (name, value) in gifts) table.Set(name, value);
        LuaUtility.DoString(filePath, called, table);
        foreach (var name in names) if (table.Get<Action>(name) is { } hook) hooks[name] = hook;
    }

    /// <summary>The hook of that name; without one, that of the method that calls.</summary>
    internal void Call([CallerMemberName] string name = "") => hooks.GetValueOrDefault(name)?.Invoke();

    internal void Release()
    {
        try { Call("OnDestroyed"); }
        finally
        {
            hooks.Clear();
            table?.Dispose();
            table = null;
        }
    }

    internal static ScriptHooks OfWindow() =>
        new("BindController", "AddListeners", "OnPreOpen", "OnActived", "OnAfterOpen", "OnPreClose", "OnAfterClose", "OnLateStep", "OnDestroyed");
}
