namespace Vexal.UI;

/// <summary>
/// Guards a button whose next press may cost more than the last one. A press is ignored until the server has answered the one before, and
/// for half a second after the answer: the second press of a double click was meant for the old price.
/// </summary>
public sealed class RisingPrice
{
    /// <summary>Seconds. A server that refuses may send no answer.</summary>
    const double AnswerTimeout = 4, RestAfterAnswer = 0.5;

    double waitsUntil, restsUntil;

    /// <summary>Whether a press by the player may send its request now. If so, the next one waits for the answer.</summary>
    /// <param name="canPay">Asked only for a press that counts, because it may open a window about missing money.</param>
    public bool Ask(Func<bool>? canPay = null) => Clocks.ExactReal >= restsUntil && AskAutomatically(canPay);

    /// <summary>The same for requests that an automatic sends: it sees each answer itself and needs no rest.</summary>
    public bool AskAutomatically(Func<bool>? canPay = null)
    {
        if (Clocks.ExactReal < waitsUntil || canPay?.Invoke() == false) return false;
        waitsUntil = Clocks.ExactReal + AnswerTimeout;
        return true;
    }

    /// <summary>The server has sent the new price. It may also do so unasked; then no press has to rest.</summary>
    public void Answered()
    {
        if (Clocks.ExactReal < waitsUntil) restsUntil = Clocks.ExactReal + RestAfterAnswer;
        waitsUntil = 0;
    }
}
