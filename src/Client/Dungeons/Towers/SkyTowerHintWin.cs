namespace Vexal.UI;

/// <summary>Shown at the start of each floor: its name and its rewards.</summary>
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
