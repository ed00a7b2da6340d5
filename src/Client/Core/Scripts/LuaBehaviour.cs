/// <summary>
/// A component whose logic is a script. The script has its own environment with "transform" and "behavior" in it and defines
/// whichever it needs of OnCreated, OnEnabled, OnFirstFrame, OnFixedStep, OnStep, OnLateStep, OnDisabled and OnDestroyed.
/// </summary>
public class LuaBehaviour : WidgetBehavior
{
    public string fileName = "";
    Action? luaOnEnable, luaStart, luaFixedUpdate, luaUpdate, luaLateUpdate, luaOnDisable, luaOnDestroy;
    ScriptTable? table;

    protected override void OnCreated()
    {
        InitWidgts();
        table = LuaUtility.env.NewEnvironment();
        table.Set("transform", At);
        table.Set("behavior", this);
        LuaUtility.DoString(fileName, fileName, table);
        luaOnEnable = table.Get<Action>("OnEnabled");
        luaStart = table.Get<Action>("OnFirstFrame");
        luaFixedUpdate = table.Get<Action>("OnFixedStep");
        luaUpdate = table.Get<Action>("OnStep");
        luaLateUpdate = table.Get<Action>("OnLateStep");
        luaOnDisable = table.Get<Action>("OnDisabled");
        luaOnDestroy = table.Get<Action>("OnDestroyed");
        table.Get<Action>("OnCreated")?.Invoke();
    }

    protected override void OnEnabled() => luaOnEnable?.Invoke();
    protected override void OnFirstFrame() => luaStart?.Invoke();
    protected override void OnFixedStep() => luaFixedUpdate?.Invoke();
    protected override void OnStep() => luaUpdate?.Invoke();
    protected override void OnLateStep() => luaLateUpdate?.Invoke();
    protected override void OnDisabled() => luaOnDisable?.Invoke();

    protected override void OnDestroyed()
    {
        try { luaOnDestroy?.Invoke(); }
        finally
        {
            luaOnEnable = luaStart = luaFixedUpdate = luaUpdate = luaLateUpdate = luaOnDisable = luaOnDestroy = null;
            table?.Dispose();
            table = null;
        }
    }
}
