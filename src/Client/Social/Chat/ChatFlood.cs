namespace Vexal.UI;

/// <summary>Limits the rate of messages. After six messages with less than two seconds between them, the player must wait ten seconds.</summary>
public class ChatRateLimit
{
    const int MaxQuickMessages = 6;
    public const int PauseSeconds = 10;
    const double MinGapSeconds = 2;

    int chatCdCount;
    bool chatBusy;
    double chatCdTime = double.NegativeInfinity;

    public bool CheckChatCD(double now)
    {
        if (chatBusy && now - chatCdTime < PauseSeconds) return true;
        if (chatBusy) (chatBusy, chatCdCount) = (false, 0);
        chatCdCount = now - chatCdTime < MinGapSeconds ? chatCdCount + 1 : 1;
        if (chatBusy = chatCdCount >= MaxQuickMessages) return true;
        chatCdTime = now;
        return false;
    }
}

/// <summary>Detects players who repeat the same message or send many single characters. The counts are shared by all chat windows.</summary>
/// <param name="windowSeconds">Seconds after the first message in which others are counted.</param>
/// <param name="maxRepeats">So many equal messages are spam.</param>
/// <param name="checkedCount">Number of messages that are checked, from the first single character on.</param>
/// <param name="maxSingles">So many single characters among the checked messages are spam.</param>
public class ChatSpamDetector(int windowSeconds, int maxRepeats, int checkedCount, int maxSingles)
{
    string repeatChatContent = "";
    int repeatChatCount, maliceChatCount, maliceRecordCount;
    DateTime repeatTime = DateTime.MinValue, maliceChatTime = DateTime.MinValue;

    /// <param name="isPhrase">True if the text is one of the game's own phrases, which may be repeated.</param>
    public bool CheckRepeatContent(string text, bool isPhrase, DateTime now)
    {
        if (!isPhrase && text == repeatChatContent && (now - repeatTime).TotalSeconds < windowSeconds) return ++repeatChatCount >= maxRepeats;
        (repeatChatContent, repeatChatCount, repeatTime) = (text, 1, now);
        return false;
    }

    public bool CheckMaliceChat(string text, DateTime now)
    {
        bool isSingle = ChatCtrl.GetUTF8InfoLen(text) == 1;
        if (maliceChatCount > 0 && maliceRecordCount < checkedCount && (now - maliceChatTime).TotalSeconds < windowSeconds)
        {
            maliceRecordCount++;
            if (isSingle) maliceChatCount++;
            return maliceChatCount >= maxSingles;
        }
        (maliceChatCount, maliceRecordCount) = isSingle ? (1, 1) : (0, 0);
        if (isSingle) maliceChatTime = now;
        return false;
    }
}
