namespace Vexal.UI;

/// <summary>Frame of the towers. The rune tower's tab appears when the hero has unlocked runes.</summary>
public class TowerWin : OneLevelWin
{
    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        SkyTowerModel.Instance.ConfirmRedpoint01();
    }
}
