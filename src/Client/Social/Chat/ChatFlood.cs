namespace Vexal.UI;

/// <summary>Six lines within two seconds of each other are too many: then a pause of ten.</summary>
public class ChatPace
{
    const int Most = 6;
    public const int Rest = 10;
    const double Close = 2;

    int chatCdCount;
    bool chatBusy;
    double chatCdTime = double.NegativeInfinity;

    public bool CheckChatCD(double now)
    {
        if (chatBusy && now - chatCdTime < Rest) return true;
        if (chatBusy) (chatBusy, chatCdCount) = (false, 0);
        chatCdCount = now - chatCdTime < Close ? chatCdCount + 1 : 1;
        if (chatBusy = chatCdCount >= Most) return true;
        chatCdTime = now;
        return false;
    }
}

/// <summary>Who says the same again and again, or floods a channel with single signs. Counted over all windows in which one can speak.</summary>
public class ChatSpam(int within, int mostSame, int watched, int mostSingle)
{
    string repeatChatContent = "";
    int repeatChatCount, maliceChatCount, maliceRecordCount;
    DateTime repeatTime = DateTime.MinValue, maliceChatTime = DateTime.MinValue;

    /// <param name="phrase">The game has written it.</param>
    public bool CheckRepeatContent(string text, bool phrase, DateTime now)
    {
        if (!phrase && text == repeatChatContent && (now - repeatTime).TotalSeconds < within) return ++repeatChatCount >= mostSame;
        (repeatChatContent, repeatChatCount, repeatTime) = (text, 1, now);
        return false;
    }

    public bool CheckMaliceChat(string text, DateTime now)
    {
        bool isSingle = ChatCtrl.GetUTF8InfoLen(text) == 1;
        if (maliceChatCount > 0 && maliceRecordCount < watched && (now - maliceChatTime).TotalSeconds < within)
        {
            maliceRecordCount++;
            if (isSingle) maliceChatCount++;
            return maliceChatCount >= mostSingle;
        }
        (maliceChatCount, maliceRecordCount) = isSingle ? (1, 1) : (0, 0);
        if (isSingle) maliceChatTime = now;
        return false;
    }
}
