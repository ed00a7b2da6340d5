namespace Vexal.UI;

/// <summary>A new level: how many at once, and which one it is now. It goes by itself, or with a press.</summary>
public partial class UpgradeWin : Window
{
    const float Stays = 3;

    Label m_Gain, m_Level;
    float left;

    protected override void OnPreOpen()
    {
        left = Stays;
        m_Gain.Text = Language.Get("UpgradeWin_Gain", Math.Max(1, PlayerDatas.Instance.changeLV));
        m_Level.Text = Language.Get("UpgradeWin_Level", PlayerDatas.Instance.baseData.LV);
    }

    protected override void LateUpdate()
    {
        if (IsShown && (left -= Clocks.Step) <= 0) CloseImmediately();
    }
}
