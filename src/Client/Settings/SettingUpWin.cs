namespace Vexal.UI;

/// <summary>Everything that a player sets by hand. Its pages are windows of their own.</summary>
public class SettingUpWin : OneLevelWin
{
    protected override void AddListeners()
    {
        base.AddListeners();
        Lead(0, nameof(HangUpWin));
    }

    void Lead(int order, string page) => SetFunctionListener(order, () =>
    {
        CloseSubWindows();
        functionOrder = order;
        WindowCenter.Instance.Open(page);
    });
}
