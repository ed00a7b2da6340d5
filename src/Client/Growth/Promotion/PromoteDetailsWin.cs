namespace Vexal.UI;

/// <summary>List below the hero's portrait: features in which the player can improve something now, each with a link.</summary>
public class PromoteDetailsWin : Window
{
    ScrollerController? scrollerController;
    PressButton m_Close;

    static readonly Dictionary<RolePromoteModel.PromoteDetailType, (string Window, int Tab)> targetWindows = new()
    {
        [RolePromoteModel.PromoteDetailType.BetterEquip] = ("KnapSackWin", 0), [RolePromoteModel.PromoteDetailType.AddPoint] = ("RolePanel", 1),
        [RolePromoteModel.PromoteDetailType.EquipStrength] = ("EquipFrameWin", 0),
        [RolePromoteModel.PromoteDetailType.Pet] = ("PetWin", 1), [RolePromoteModel.PromoteDetailType.RuneMosaic] = ("RunePanel", 0),
        [RolePromoteModel.PromoteDetailType.Gem] = ("EquipFrameWin", 3), [RolePromoteModel.PromoteDetailType.Wash] = ("EquipFrameWin", 2),
        [RolePromoteModel.PromoteDetailType.GodWeapon] = ("RolePanel", 3), [RolePromoteModel.PromoteDetailType.FairyHeart] = ("MethodToWin", 0),
        [RolePromoteModel.PromoteDetailType.BlastFurnace] = ("AlchemyBaseWin", 1), [RolePromoteModel.PromoteDetailType.RolePromote] = (nameof(RoleStrongerFrameWin), 0),
    };

    protected override void AddListeners()
    {
        m_Close.AddListener(CloseForOtherButton);
        if (scrollerController.IfAlive() is { } list)
            list.OnRefreshCell += (_, cell) => (cell as PromoteDetailFuncCell)?.Display(cell.index, OpenFeature);
    }

    /// <summary>
    /// If the player has pressed another button beside the list, it is pressed at once, not only with the next click. A click on the world only
    /// closes the list, because it could send the hero away.
    /// </summary>
    void CloseForOtherButton()
    {
        var place = Input.Position;
        bool isClicked = Input.ButtonUp();
        CloseImmediately();
        if (isClicked && Pointer.HitsAt(place).FirstOrDefault() is { } hit && hit.FindAbove<PressButton>() is { } other)
            Pointer.CallHandler<ITakesClick>(other.Owner, button => button.OnClick(new() { Position = place }));
    }

    protected override void OnPreOpen()
    {
        if (scrollerController.IfAlive() is not { } list) return;
        list.Refresh();
        for (int type = 0; type < (int)RolePromoteModel.PromoteDetailType.max; type++)
            if (RolePromoteModel.Instance.GetPromoteDetailShow(type)) list.AddCell(ScrollerDataType.Header, type);
        list.Restart();
    }

    void OpenFeature(int type)
    {
        CloseImmediately();
        var feature = (RolePromoteModel.PromoteDetailType)type;
        if (feature == RolePromoteModel.PromoteDetailType.Mount) PetWin.OpenMounts();
        else if (targetWindows.TryGetValue(feature, out var target))
            MainScreenButton.OpenWindow(target.Window, feature == RolePromoteModel.PromoteDetailType.BlastFurnace ? ElixirTab : target.Tab);
    }

    /// <summary>Elixir page with a red point: that of the normal stove, or else of the fairy stove.</summary>
    static int ElixirTab => AlchemyModel.Instance.alchemyDrugRedpoint3.state == RedPointState.Simple ? 1 : 3;
}

public class PromoteDetailFuncCell : CellView
{
    PressButton m_Button;
    Label m_FuncTxt;

    public void Display(int type, Action<int> open)
    {
        m_FuncTxt.Write(Language.Get($"PromoteFunc_{(RolePromoteModel.PromoteDetailType)type}"));
        m_Button.SetListener(() => open(type));
    }
}
