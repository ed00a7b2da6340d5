namespace Vexal.UI;

/// <summary>Asks whether the player really wants to leave the game.</summary>
public class ExitGameWin : Window
{
    PressButton m_Stay, m_Leave;

    protected override void AddListeners()
    {
        m_Stay.AddListener(CloseClick);
        m_Leave.AddListener(FrameLoop.End);
    }
}
