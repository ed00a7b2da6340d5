/// <summary>
/// The script of one window. It runs in an environment of its own and defines whichever it needs of the window's steps, and
/// OnLateStep and OnDestroyed.
/// </summary>
sealed class WindowScript
{
    internal Action? luaOnDestroy, onBindController, onAddListeners, onPreOpen, onAfterOpen, onPreClose, onAfterClose, onActived, onLateUpdate;
    ScriptTable? table;

    /// <param name="window">The window's name, which stands in front of the script's errors.</param>
    internal void Bind(string filePath, string window)
    {
        table = LuaUtility.env.NewEnvironment();
        LuaUtility.DoString(filePath, window, table);
        onBindController = table.Get<Action>("BindController");
        onAddListeners = table.Get<Action>("AddListeners");
        onPreOpen = table.Get<Action>("OnPreOpen");
        onAfterOpen = table.Get<Action>("OnAfterOpen");
        onPreClose = table.Get<Action>("OnPreClose");
        onAfterClose = table.Get<Action>("OnAfterClose");
        onActived = table.Get<Action>("OnActived");
        onLateUpdate = table.Get<Action>("OnLateStep");
        luaOnDestroy = table.Get<Action>("OnDestroyed");
    }

    internal void Release()
    {
        try { luaOnDestroy?.Invoke(); }
        finally
        {
            luaOnDestroy = onBindController = onAddListeners = onPreOpen = onAfterOpen = onPreClose = onAfterClose = onActived = onLateUpdate = null;
            table?.Dispose();
            table = null;
        }
    }
}
