namespace Vexal.UI;

/// <summary>
/// A button of the main interface that leads to a window. It is not there before its function is open; features with a rule of
/// their own derive a door and say when it is there or what a press does.
/// </summary>
public partial class HudDoor : UIFuncOpen
{
    [Kept] string opens = "";
    [Kept] int order;

    internal override bool Leads => opens == "" || UILoader.HasWindow(opens);

    /// <summary>On which tab the window opens.</summary>
    protected virtual int Order => order;
    protected bool LeadsSomewhere => UILoader.HasWindow(opens);

    protected override void OnCreated()
    {
        base.OnCreated();
        Owner.Get<PressButton>()?.AddListener(Enter);
    }

    protected virtual void Enter() => Lead(opens, Order);

    /// <summary>Opens a window, or tells the player that there is none yet.</summary>
    public static void Lead(string window, int order = 0)
    {
        if (UILoader.HasWindow(window)) WindowCenter.Instance.Open(window, false, order);
        else SysNotifyMgr.Instance.ShowTip("LinkNotReady", Language.Get("Link_OPENUI"));
    }
}
