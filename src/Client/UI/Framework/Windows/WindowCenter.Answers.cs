namespace Vexal.UI;

// Some windows open only when the server has answered. If the answer is late, the player may be doing something else by then.
public partial class WindowCenter
{
    /// <summary>Seconds after a request in which windows may still open or close because of the same press.</summary>
    const double PressSeconds = 0.5;

    /// <summary>Game time. A long frame adds only a third of a second to it, so that its own press isn't taken for a later one.</summary>
    double lastChangeTime;

    void RememberChange(Window window)
    {
        if (window.windowInfo.windowType is WindowType.Normal or WindowType.Modal or WindowType.Loading) lastChangeTime = Clocks.Game;
    }

    /// <summary>
    /// True if the player still waits for the answer to a request: he hasn't opened or closed any window since then. Ask this before the answer
    /// opens a window.
    /// </summary>
    /// <param name="requestTime">Time of the request by <see cref="Clocks.Game"/>.</param>
    public bool IsPlayerWaitingSince(double requestTime) => lastChangeTime <= requestTime + PressSeconds;
}
