namespace Vexal.UI;

/// <summary>Six lines within two seconds of each other are too many: then a pause of ten.</summary>
public class ChatPace
{
    const int Most = 6;
    public const int Rest = 10;
    const double Close = 2;

    int count;
    bool busy;
    double last = double.NegativeInfinity;

    public bool IsTooFast(double now)
    {
        if (busy && now - last < Rest) return true;
        if (busy) (busy, count) = (false, 0);
        count = now - last < Close ? count + 1 : 1;
        if (busy = count >= Most) return true;
        last = now;
        return false;
    }
}

/// <summary>Who says the same again and again, or floods a channel with single signs. Counted over all windows in which one can speak.</summary>
public class ChatSpam(int within, int mostSame, int watched, int mostSingle)
{
    string repeated = "";
    int same, single, looked;
    DateTime sameSince = DateTime.MinValue, singleSince = DateTime.MinValue;

    /// <param name="phrase">The game has written it.</param>
    public bool Repeats(string text, bool phrase, DateTime now)
    {
        if (!phrase && text == repeated && (now - sameSince).TotalSeconds < within) return ++same >= mostSame;
        (repeated, same, sameSince) = (text, 1, now);
        return false;
    }

    public bool Stutters(string text, DateTime now)
    {
        bool isSingle = ChatCtrl.GetUTF8InfoLen(text) == 1;
        if (single > 0 && looked < watched && (now - singleSince).TotalSeconds < within)
        {
            looked++;
            if (isSingle) single++;
            return single >= mostSingle;
        }
        (single, looked) = isSingle ? (1, 1) : (0, 0);
        if (isSingle) singleSince = now;
        return false;
    }
}
