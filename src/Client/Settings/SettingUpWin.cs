namespace Vexal.UI;

/// <summary>Everything that a player sets by hand. Its pages are windows of their own.</summary>
public class SettingUpWin : OneLevelWin
{
    protected override void AddListeners()
    {
        base.AddListeners();
        EachTabOpensItsWindow();
    }
}
