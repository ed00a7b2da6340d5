using Vexal.UI;

/// <summary>
/// A window with tabs that is controlled by a script. The base class prepares the window before the script's open hooks run, and clears it after
/// the script's close hooks.
/// </summary>
public class LuaOneLevelWindow : OneLevelWin
{
    public string filePath = "";
    readonly ScriptHooks script = ScriptHooks.CreateForWindow();

    [PublicApi] public void CloseAllChildWindow() => CloseSubWindows();

    protected override void BindController()
    {
        script.Run(filePath, Name);
        base.BindController();
        script.CallHook();
    }

    protected override void AddListeners()
    {
        base.AddListeners();
        script.CallHook();
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        script.CallHook();
    }

    protected override void OnAfterOpen()
    {
        base.OnAfterOpen();
        script.CallHook();
    }

    protected override void OnPreClose()
    {
        script.CallHook();
        base.OnPreClose();
    }

    protected override void OnAfterClose()
    {
        script.CallHook();
        base.OnAfterClose();
    }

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
