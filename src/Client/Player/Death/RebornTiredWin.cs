namespace Vexal.UI;

/// <summary>Shown if a player has killed the hero a short while ago: the hero must wait, or pay to revive at once.</summary>
public class RebornTiredWin : RevivalWin
{
    Label m_Tired;
    PressButton m_Cancel, m_InplaceReborn;

    protected override void AddListeners()
    {
        m_Cancel.AddListener(CloseClick);
        m_InplaceReborn.AddListener(Model.InpacleReborn);
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        ShowPrice();
        OnCountdown(RoundSeconds(Model.deadCD));
        Model.RefreshDeadCDEvent = OnCountdown;
    }

    void OnCountdown(int seconds)
    {
        m_Tired.Text = Language.Get("PlayerReborn101", Model.rebornTiredNum, seconds);
        if (seconds < 1) WindowCenter.Instance.Close<RebornTiredWin>();
    }
}
