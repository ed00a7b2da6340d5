using Vexal.UI;

/// <summary>
/// A window with tabs that is controlled by a script. The base class prepares the window before the script's open hooks run, and clears it after
/// the script's close hooks.
/// </summary>
public class LuaOneLevelWindow : OneLevelWin
{
    public string filePath = "";
    readonly ScriptHooks script = ScriptHooks.OfWindow();

    [Spare] public void CloseAllChildWindow() => CloseSubWindows();

    protected override void BindController()
    {
        script.Run(filePath, Name);
        base.BindController();
        script.Call();
    }

    protected override void AddListeners()
    {
        base.AddListeners();
        script.Call();
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        script.Call();
    }

    protected override void OnAfterOpen()
    {
        base.OnAfterOpen();
        script.Call();
    }

    protected override void OnPreClose()
    {
        script.Call();
        base.OnPreClose();
    }

    protected override void OnAfterClose()
    {
        script.Call();
        base.OnAfterClose();
    }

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
