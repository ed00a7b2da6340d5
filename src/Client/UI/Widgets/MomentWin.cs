namespace Vexal.UI;

/// <summary>A great moment fills the screen. A press anywhere ends it, but not before the player has seen it.</summary>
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
