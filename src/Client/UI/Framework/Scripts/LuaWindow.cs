using Vexal.UI;

/// <summary>A window that is controlled by a script. The layout has the script's path.</summary>
public class LuaWindow : Window
{
    public string filePath = "";
    readonly ScriptHooks script = ScriptHooks.OfWindow();

    protected override void BindController()
    {
        script.Run(filePath, Name);
        script.Call();
    }

    protected override void AddListeners() => script.Call();
    protected override void OnPreOpen() => script.Call();
    protected override void OnAfterOpen() => script.Call();
    protected override void OnPreClose() => script.Call();
    protected override void OnAfterClose() => script.Call();

    protected override void OnActived()
    {
        base.OnActived();
        script.Call();
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        script.Call("OnLateStep");
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        script.Release();
    }
}
