namespace Vexal.UI;

/// <summary>
/// Base of full-screen windows that celebrate something. A click, the space bar or Enter closes them, but not in the first two seconds, so that
/// the player doesn't miss them.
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

    /// <summary>True if the window closes by itself when nobody has moved the pointer for a while. It stays long enough to be read.</summary>
    protected virtual bool ClosesByItself => false;
    const float AutoCloseSeconds = 20;
    bool CanClose => Clocks.ExactReal - openTime >= MinSeconds;

    protected override void LateUpdate()
    {
        m_GoOn.SetActive(CanClose);
        if ((Input.Down(Key.Space) || Input.Down(Key.Enter)) && WindowCenter.Instance.CanUseKeys(this)) OnCloseClicked();
        if (ClosesByItself && Clocks.ExactReal - Math.Max(openTime, Input.ActiveTime) >= AutoCloseSeconds) OnConfirmed();
    }

    void OnCloseClicked() { if (CanClose) OnConfirmed(); }

    protected virtual void OnConfirmed() => CloseClick();
}
