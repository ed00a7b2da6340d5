namespace Vexal.UI;

/// <summary>
/// Guards a button whose next press may cost more than the last one. A press is ignored until the server has answered or refused the one before,
/// and for half a second afterwards: the second press of a double click was meant for the old price.
/// </summary>
public sealed class PriceChangeGuard
{
    const double AnswerTimeout = 4, PauseAfterAnswer = 0.5;

    readonly PendingRequest request = new(AnswerTimeout);
    double pauseEndsAt;

    /// <summary>True if a press by the player may send its request now. Further presses are then ignored until the answer arrives.</summary>
    /// <param name="canPay">Called only for a press that isn't ignored, because it may open a window about missing money.</param>
    public bool TryBegin(Func<bool>? canPay = null) => Clocks.ExactReal >= pauseEndsAt && TryBeginWithoutPause(canPay);

    /// <summary>
    /// Like <see cref="TryBegin"/>, but without a pause after the answer: for requests that are sent automatically and check the new price
    /// themselves, and for cheap upgrades with many levels, which players press quickly.
    /// </summary>
    public bool TryBeginWithoutPause(Func<bool>? canPay = null)
    {
        if (request.IsPending || canPay?.Invoke() == false) return false;
        request.Begin();
        return true;
    }

    /// <summary>Call this when the server has sent the new price. If no request was pending, no pause follows.</summary>
    public void OnAnswer()
    {
        if (request.IsPending) pauseEndsAt = Clocks.ExactReal + PauseAfterAnswer;
        request.End();
    }
}
