namespace Vexal.UI;

/// <summary>The crafting window. Each tab shows the recipes of one first type.</summary>
public class ComposeWin : OneLevelWin
{
    static ComposeWinModel Model => ComposeWinModel.Instance;

    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
    }

    /// <summary>When the player returns from a link that he followed for missing material, selects the same recipe again.</summary>
    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        if (!WindowJumpMgr.Instance.IsJumpState || Model.secondType != 0) Model.CurComposeModel = null;
        else if (Model.CurComposeModel is { } recipe)
        {
            Model.SetJumpToModel(recipe.firstType, recipe.secondType, recipe.thirdType);
            if (GetTab(recipe.firstType) is { } tab) functionOrder = tab;
        }
    }

    protected override void OnPreClose()
    {
        Model.ResetJumpToModel();
        SelectEquipModel.Instance.ClearSelectModel();
        base.OnPreClose();
    }

    protected override void OnAfterClose()
    {
        base.OnAfterClose();
        if (WindowJumpMgr.Instance.IsJumpState) return;
        Model.CurComposeModel = null;
        WindowCenter.Instance.Open<MainInterfaceWin>();
    }

    static int? GetTab(int firstType) =>
        firstType switch { ComposeWinModel.Tools => 0, ComposeWinModel.Wings => 1, ComposeWinModel.Tickets => 2, ComposeWinModel.Gear => 3,
        _ => null };
}
