namespace Vexal.UI;

/// <summary>The hero's own pages: he himself, his roots, and whatever else makes him who he is.</summary>
public class RolePanel : OneLevelWin
{
    const int Roots = 1;

    /// <summary>Here nothing is bought, and the pages don't slide in.</summary>
    protected override void BindController()
    {
        base.BindController();
        windowInfo.tween = null;
        Owner.Find("Pivot/Container_BackGround/FollowStoreBottom")?.Active = false;
    }

    protected override void AddListeners()
    {
        base.AddListeners();
        EachTabOpensItsWindow();
    }

    /// <summary>Whoever has never given a point is shown where that is done.</summary>
    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        if (ReikiRootModel.Instance.freePoint != 0 && ReikiRootModel.Instance.GetReikiRootTotalPoint() == 0) functionOrder = Roots;
    }
}
