namespace Vexal.UI;

/// <summary>On every new floor: its name, and what it gives.</summary>
public class SkyTowerHintWin : Window
{
    Label m_Floor;
    RewardPreviewGroup m_Rewards;

    protected override void OnPreOpen() => Display();

    void Display()
    {
        if (SkyTowerConfig.Get(SkyTowerModel.Instance.currentFloor) is not { } row) return;
        m_Floor.Text = row.Title;
        m_Rewards.Display(row.rewards);
    }
}
