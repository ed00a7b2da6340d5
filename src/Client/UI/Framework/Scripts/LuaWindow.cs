using Vexal.UI;

/// <summary>
/// A window that is controlled by a script. The layout has the script's path. Each method here calls the script's function of the same name.
/// </summary>
public class LuaWindow : Window
{
    public string filePath = "";
    readonly ScriptHooks script = ScriptHooks.CreateForWindow();

    protected override void BindController()
    {
        script.Run(filePath, Name);
        script.CallHook();
    }

    protected override void AddListeners() => script.CallHook();
    protected override void OnPreOpen() => script.CallHook();
    protected override void OnAfterOpen() => script.CallHook();
    protected override void OnPreClose() => script.CallHook();
    protected override void OnAfterClose() => script.CallHook();

    protected override void OnActived()
    {
        base.OnActived();
        script.CallHook();
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        script.CallHook("OnLateStep");
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        script.Release();
    }
}
