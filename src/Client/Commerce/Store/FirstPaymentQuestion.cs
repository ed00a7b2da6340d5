namespace Vexal.UI;

/// <summary>
/// For a button that was free while the player saw it and now costs diamonds: the first paid press asks, because he may not have seen the price.
/// </summary>
public sealed class FirstPaymentQuestion
{
    bool mustAsk;

    /// <summary>Call this when the window opens.</summary>
    public void Reset() => mustAsk = false;

    /// <summary>Call this when the button is drawn.</summary>
    public void OnShown(bool isFree) => mustAsk |= isFree;

    /// <summary>Returns whether the press may pay. If not, asks the player first, and presses again when he agrees.</summary>
    /// <param name="question">Names the price and what the player gets.</param>
    /// <param name="verb">Caption of the button that pays.</param>
    public bool IsAccepted(string question, string verb, Action pressAgain)
    {
        if (!mustAsk) return true;
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), question, verb, null, isYes =>
        {
            if (!isYes) return;
            mustAsk = false;
            pressAgain();
        });
        return false;
    }
}
