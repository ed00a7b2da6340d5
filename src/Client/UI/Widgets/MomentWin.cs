namespace Vexal.UI;

/// <summary>
/// Base of full-screen windows that celebrate something. A click closes them, but not in the first seconds, so that the player doesn't miss them.
/// </summary>
public abstract class MomentWin : Window
{
    const float Least = 2;

    PressButton? m_Close;
    double since;

    protected override void AddListeners() => m_Close.AddListener(Leave);

    protected override void OnActived()
    {
        base.OnActived();
        since = Clocks.ExactReal;
    }

    void Leave() { if (Clocks.ExactReal - since >= Least) GoOn(); }

    protected virtual void GoOn() => CloseClick();
}
