/*
 * Forwards each step of a window to a hook of the script named by filePath. BindController loads
 * the script and must come first, because the hooks are null before it and the calls do nothing.
 * OnDestroyed releases them again.
 */
using Vexal.UI;

/// <summary>A window whose logic is a script; its layout says which.</summary>
public class LuaWindow : Window
{
    public string filePath = "";
    readonly WindowScript script = new();

    protected override void BindController()
    {
        script.Bind(filePath, Name);
        script.onBindController?.Invoke();
    }

    /// <summary>
    /// This step and the four below go to the script alone, without calling the base.
    /// </summary>
    protected override void AddListeners() => script.onAddListeners?.Invoke();
    protected override void OnPreOpen() => script.onPreOpen?.Invoke();
    protected override void OnAfterOpen() => script.onAfterOpen?.Invoke();
    protected override void OnPreClose() => script.onPreClose?.Invoke();
    protected override void OnAfterClose() => script.onAfterClose?.Invoke();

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
        script.Release();
    }
}
