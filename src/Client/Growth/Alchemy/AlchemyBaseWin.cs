namespace Vexal.UI;

/// <summary>Two stoves, and for each the page on which its elixirs are eaten.</summary>
public class AlchemyBaseWin : OneLevelWin
{
    protected override void AddListeners()
    {
        base.AddListeners();
        EachTabOpensItsWindow();
    }

    protected override void OnAfterClose()
    {
        base.OnAfterClose();
        MainInterfaceWin.ComeBack();
    }
}
