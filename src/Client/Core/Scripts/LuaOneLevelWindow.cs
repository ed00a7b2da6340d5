/*
 * Passes the steps of a tabbed window on to the script named by filePath. BindController loads
 * that script, and until then the other steps reach only the base class. On opening the base runs
 * before the script, on closing after it, and OnDestroyed finally releases the script.
 */
using Vexal.UI;

/// <summary>
/// A frame with tabs whose logic is a script. The frame is ready before the script opens, and still whole while the script closes.
/// </summary>
public class LuaOneLevelWindow : OneLevelWin
{
    public string filePath = "";
    readonly WindowScript script = new();

    public void CloseAllChildWindow() => CloseSubWindows();

    protected override void BindController()
    {
        // Loading comes before the base binds, so the script's top-level code can't rely on bound
        // controls; its BindController hook can.
        script.Bind(filePath, Name);
        base.BindController();
        script.onBindController?.Invoke();
    }

    protected override void AddListeners()
    {
        base.AddListeners();
        script.onAddListeners?.Invoke();
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        script.onPreOpen?.Invoke();
    }

    protected override void OnAfterOpen()
    {
        base.OnAfterOpen();
        script.onAfterOpen?.Invoke();
    }

    protected override void OnPreClose()
    {
        // The script goes first here, since the base may take down what the script still uses.
        script.onPreClose?.Invoke();
        base.OnPreClose();
    }

    protected override void OnAfterClose()
    {
        script.onAfterClose?.Invoke();
        base.OnAfterClose();
    }

    protected override void OnActived()
    {
        base.OnActived();
        script.onActived?.Invoke();
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        script.onLateUpdate?.Invoke();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // Calls the script's own OnDestroyed, then drops all hooks and the environment, even if
        // that call throws.
        script.Release();
    }
}
