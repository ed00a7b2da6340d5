namespace Vexal.UI;

/// <summary>The window of all that can be made; each tab has a heading.</summary>
public class ComposeWin : OneLevelWin
{
    static ComposeWinModel Model => ComposeWinModel.Instance;

    protected override void AddListeners()
    {
        base.AddListeners();
        EachTabOpensItsWindow();
    }

    /// <summary>Whoever went away to get something comes back to what he wanted to make.</summary>
    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        if (!WindowJumpMgr.Instance.IsJumpState || Model.secondType != 0) Model.CurComposeModel = null;
        else if (Model.CurComposeModel is { } recipe)
        {
            Model.SetJumpToModel(recipe.firstType, recipe.secondType, recipe.thirdType);
            if (TabOf(recipe.firstType) is { } tab) functionOrder = tab;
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

    static int? TabOf(int heading) =>
        heading switch { ComposeWinModel.Tools => 0, ComposeWinModel.Wings => 1, ComposeWinModel.Tickets => 2, ComposeWinModel.Gear => 3, _ => null };
}
