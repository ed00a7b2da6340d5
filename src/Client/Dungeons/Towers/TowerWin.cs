namespace Vexal.UI;

/// <summary>The frame of the towers. The tower of words gets its page when runes come.</summary>
public class TowerWin : OneLevelWin
{
    protected override void AddListeners()
    {
        base.AddListeners();
        EachTabOpensItsWindow();
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        SkyTowerModel.Instance.ConfirmRedpoint01();
    }
}
