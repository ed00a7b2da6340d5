/// <summary>What goes with a message: for a private one, whom it is for.</summary>
public record struct ChatExtraData(int infoint1);

// What the hero says. It shows when it comes back from the server, like everybody else's words.
public partial class ChatCtrl
{
    /// <summary>With whom the hero talks in private; 0 for nobody.</summary>
    public int PteChatID { get; set; }
    public string PteChatName { get; set; } = "";

    public static int GetUTF8InfoLen(string text) => GameNetPackBasic.StrEncoding.GetByteCount(text);
    public static bool CheckEmptyChat(string text) => text.Replace(" ", "") == "";

    /// <summary>What the hero's player typed. Its signs stay signs: no typed word poses as an invitation, a voice or a link.</summary>
    public void SendChatInfo(ChatInfoType channel, string text, ChatExtraData? extra = null) =>
        SendBuilt(channel, AsTyped(text), extra);

    static string AsTyped(string text) => text.Replace('<', '＜').Replace('>', '＞');

    /// <summary>A call for the hero's team on the world channel.</summary>
    public void SendInvite(string text) => SendBuilt(ChatInfoType.World, DirtyWordConfig.IsDirtWord(AsTyped(text), '*') + INVITE_IDENTIFY);

    /// <summary>A line that the game made, with marks that mean something.</summary>
    internal void SendBuilt(ChatInfoType channel, string text, ChatExtraData? extra = null)
    {
        if (CheckEmptyChat(text))
        {
            SysNotifyMgr.Instance.ShowTip("CanootTalk14");
            return;
        }
        if (!text.Contains(INVITE_IDENTIFY)) text = DirtyWordConfig.IsDirtWord(text, '*');
        if (text.Length > CHAT_INFO_CNT && !text.Contains(INVITE_IDENTIFY))
        {
            ServerTipDetails.DisplayNormalTip(Language.Get("L1014"));
            return;
        }
        (LanguageVerify.toPlayer, LanguageVerify.toPlayerName) = ((uint)PteChatID, PteChatName);
        LanguageVerify.Instance.VerifyChat(text, channel, (passed, allowed) =>
        {
            if (passed) Send(channel, allowed, extra is { infoint1: not 0 and var player } ? player : PteChatID);
        });
    }

    void Send(ChatInfoType channel, string text, int receiver)
    {
        TalkRequest? request = channel switch
        {
            ChatInfoType.World => new C0201_tagCTalkGong(),
            ChatInfoType.Fairy => new C0203_tagCTalkBang(),
            ChatInfoType.Team => new C0205_tagCTalkDui(),
            ChatInfoType.Area => new C0207_tagCTalkArea(),
            ChatInfoType.CrossServer => new C0208_tagCTalkCountry(),
            _ => null,
        };
        if (request is not null)
        {
            request.Content = text;
            // Near by are those who stand on the same server.
            if (channel == ChatInfoType.Area && CrossServerUtility.IsCrossServer()) GameNetSystem.Instance.SendToCrossServer(request);
            else GameNetSystem.Instance.SendInfo(request);
        }
        else if (channel == ChatInfoType.Friend && receiver != 0) SendFriendChat(text, receiver);
        else if (channel == ChatInfoType.Friend) SysNotifyMgr.Instance.ShowTip("NoChatTarget");
    }

    public void SendFriendChat(string text, int player) =>
        GameNetSystem.Instance.SendInfo(new C0209_tagCTalkMiFix { TalkType = 1, PlayerID = (uint)player, Content = text });
}
