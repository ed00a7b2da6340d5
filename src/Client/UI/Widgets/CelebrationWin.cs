namespace Vexal.UI;

/// <summary>
/// Base of full-screen windows that celebrate something. A click closes them, but not in the first seconds, so that the player doesn't miss them.
/// </summary>
public abstract class CelebrationWin : Window
{
    const float MinSeconds = 2;

    PressButton? m_Close;
    double openTime;

    protected override void AddListeners() => m_Close.AddListener(OnCloseClicked);

    protected override void OnActived()
    {
        base.OnActived();
        openTime = Clocks.ExactReal;
    }

    void OnCloseClicked() { if (Clocks.ExactReal - openTime >= MinSeconds) OnConfirmed(); }

    protected virtual void OnConfirmed() => CloseClick();
}
