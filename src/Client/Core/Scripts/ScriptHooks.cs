using System.Runtime.CompilerServices;

/// <summary>
/// Runs the script of one window or component in its own environment. The script may define any of the owner's hooks. They are looked up once
/// after loading, so that calls in every frame are fast.
/// </summary>
sealed class ScriptHooks(params string[] names)
{
    readonly Dictionary<string, Action> definedHooks = [];
    ScriptTable? table;

    /// <param name="scriptName">Name of the script in error messages.</param> <param name="variables">Global variables for the script.</param>
    internal void Run(string filePath, string scriptName, params (string Name, object Value)[] variables)
    {
        table = LuaUtility.env.NewEnvironment();
        foreach (var (name, value) in variables) table.Set(name, value);
        LuaUtility.DoString(filePath, scriptName, table);
        foreach (var name in names) if (table.Get<Action>(name) is { } hook) definedHooks[name] = hook;
    }

    /// <summary>Calls the script's hook of this name, if it has one. The default is the name of the calling method.</summary>
    internal void CallHook([CallerMemberName] string name = "") => definedHooks.GetValueOrDefault(name)?.Invoke();

    internal void Release()
    {
        try { CallHook("OnDestroyed"); }
        finally
        {
            definedHooks.Clear();
            table?.Dispose();
            table = null;
        }
    }

    internal static ScriptHooks CreateForWindow() =>
        new("BindController", "AddListeners", "OnPreOpen", "OnActived", "OnAfterOpen", "OnPreClose", "OnAfterClose", "OnLateStep", "OnDestroyed");
}
