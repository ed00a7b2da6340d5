namespace Vexal.UI;

/// <summary>
/// Base of full-screen windows that celebrate something. A click closes them, but not in the first seconds, so that the player doesn't miss them.
/// </summary>
public abstract class CelebrationWin : Window
{
    const float MinSeconds = 2;

    PressButton? m_Close;
    /// <summary>Invites the player to click. It is hidden until a click has an effect.</summary>
    Label m_GoOn;
    double openTime;

    protected override void AddListeners() => m_Close.AddListener(OnCloseClicked);

    protected override void OnActived()
    {
        base.OnActived();
        openTime = Clocks.ExactReal;
        m_GoOn.SetActive(false);
    }

    protected double SecondsOpen => Clocks.ExactReal - openTime;
    bool CanClose => SecondsOpen >= MinSeconds;

    protected override void LateUpdate() => m_GoOn.SetActive(CanClose);

    void OnCloseClicked() { if (CanClose) OnConfirmed(); }

    protected virtual void OnConfirmed() => CloseClick();
}
