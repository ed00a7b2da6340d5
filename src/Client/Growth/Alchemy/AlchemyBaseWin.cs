namespace Vexal.UI;

/// <summary>Alchemy window: for each of the two stoves it has a page for brewing and a page for using the elixirs.</summary>
public class AlchemyBaseWin : OneLevelWin
{
    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
    }

    protected override void OnAfterClose()
    {
        base.OnAfterClose();
        MainInterfaceWin.Reopen();
    }
}
