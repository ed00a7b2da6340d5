namespace Vexal.UI;

/// <summary>
/// A button of the main interface that opens a window. It is hidden until its function is open for the hero. Subclasses can add other conditions
/// or another action.
/// </summary>
public partial class MainScreenButton : UIFuncOpen
{
    [Kept] string opens = "";
    [Kept] int order;

    /// <summary>The tab that is selected when the window opens.</summary>
    protected virtual int Order => order;

    protected override void OnCreated()
    {
        base.OnCreated();
        Owner.Get<PressButton>()?.AddListener(Enter);
    }

    protected virtual void Enter() => OpenWindow(opens, Order);

    /// <summary>Opens a window on one of its tabs.</summary>
    public static void OpenWindow(string window, int order = 0) => WindowCenter.Instance.Open(window, false, order);
}

/// <summary>
/// A button of the main interface that can be highlighted by a light. Closing the main interface stops its effects, so the light goes out with it
/// and is turned on again when it reopens.
/// </summary>
public abstract partial class HighlightedButton : MainScreenButton, IMainInterfacePart
{
    [Kept] TreeObject? shine;

    protected abstract bool IsShining { get; }

    void IMainInterfacePart.Init()
    {
        OnMainInterfaceOpened();
        ShowLight();
    }

    void IMainInterfacePart.UnInit()
    {
        OnMainInterfaceClosed();
        Shine(false);
    }

    protected virtual void OnMainInterfaceOpened() { }
    protected virtual void OnMainInterfaceClosed() { }

    protected void ShowLight() => Shine(IsShining);
    void Shine(bool on) { if (shine.IfAlive() is { } light) light.Active = on; }
}
