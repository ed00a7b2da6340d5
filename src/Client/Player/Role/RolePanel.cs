namespace Vexal.UI;

/// <summary>Window with the hero's own pages, such as attributes, roots and titles.</summary>
public class RolePanel : OneLevelWin
{
    const int RootsTab = 1;

    /// <summary>This window has no slide-in animation and no currency bar at the bottom.</summary>
    protected override void BindController()
    {
        base.BindController();
        windowInfo.tween = null;
        Owner.Find("Pivot/Container_BackGround/FollowStoreBottom")?.Active = false;
    }

    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
    }

    /// <summary>If the hero has points for his roots but has never assigned any, the window opens with that page.</summary>
    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        if (ReikiRootModel.Instance.freePoint != 0 && ReikiRootModel.Instance.GetReikiRootTotalPoint() == 0) functionOrder = RootsTab;
    }
}
