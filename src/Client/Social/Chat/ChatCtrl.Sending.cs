using Vexal.UI;

/// <summary>What goes with a message: for a private one, whom it is for; for the loudspeaker, where it lies in the bag.</summary>
public record struct ChatExtraData(int infoint1)
{
    public string Name { get; init; } = "";
    public int Level { get; init; }
}

// What the hero says. It shows when it comes back from the server, like everybody else's words.
public partial class ChatCtrl
{
    const int MostThings = 5, NoPlace = -1;

    public static int GetUTF8InfoLen(string text) => GameNetPackBasic.StrEncoding.GetByteCount(text);
    public static bool CheckEmptyChat(string text) => text.Replace(" ", "") == "";
    public static int GetChatMessageLength(string text) =>
        WordAnalysis.Color_End_Regex.Replace(WordAnalysis.Color_Start_Regex.Replace(text, ""), "").Length;

    /// <summary>What the hero's player typed. Its signs stay signs: no typed word poses as an invitation, a voice or a link.</summary>
    public void SendChatInfo(ChatInfoType channel, string text, ChatExtraData? extra = null) => SendBuilt(channel, AsTyped(text), extra);

    internal static string AsTyped(string text)
    {
        text = text.Replace('<', '＜').Replace('>', '＞');
        // What is left around a mark may make another one.
        while (text.Contains(Mark)) text = text.Replace(Mark, "");
        return text;
    }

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
        // Whom it is for is settled now: the player may talk to somebody else before an answer comes.
        var to = extra is { } told && (told.infoint1 != 0 || channel == ChatInfoType.Trumpet) ? told
            : channel == ChatInfoType.Friend ? new(PteChatID) { Name = PteChatName } : new(NoPlace);
        bool voice = ChatCenter.s_VoiceRegex.IsMatch(text), free = voice || IsInviteChat(text) || text.Contains(KILL_IDENTIFY), dirty = false;
        ChatReport(channel, text, to.Name);
        if (!free)
        {
            dirty = DirtyWordConfig.IsDirtWord(text);
            text = DirtyWordConfig.IsDirtWord(text, '*');
            if (GetChatMessageLength(text) > CHAT_INFO_CNT)
            {
                ServerTipDetails.DisplayNormalTip(Language.Get("L1014"));
                return;
            }
            if (itemPlaceList.Count > MostThings)
            {
                SysNotifyMgr.Instance.ShowTip("ChatSendItemLimit");
                return;
            }
        }
        if (channel == ChatInfoType.Friend)
            (LanguageVerify.toPlayer, LanguageVerify.toPlayerName, LanguageVerify.toPlayerLevel) = ((uint)to.infoint1, to.Name, to.Level);
        LanguageVerify.Instance.VerifyChat(text, channel, (passed, allowed) =>
        {
            if (!passed) return;
            allowed = CheckHasItem(allowed, dirty || free ? null : Center.SaveRecentlyChat(allowed));
            Center.recentlyChat = null;
            Send(channel, allowed, to.infoint1);
        });
    }

    static void ChatReport(ChatInfoType channel, string content, string toPlayer)
    {
        if (Center.IsChatBanned || Center.IsClientBan(channel) || IsInviteChat(content) || content.Contains(KILL_IDENTIFY)) return;
        if (channel is ChatInfoType.System or > ChatInfoType.CrossServer) return;
        var name = Language.Get(channel == ChatInfoType.Friend ? "PlayerDetail_PrivateChat" : "ChatType_" + channel);
        OperationLogCollect.Instance.ChatReport(content, name, channel == ChatInfoType.Friend ? toPlayer : "", channel);
    }

    void Send(ChatInfoType channel, string text, int receiver)
    {
        if (Center.IsChatBanned || Center.IsClientBan(channel))
        {
            Center.HandleChatBanned(channel, text, receiver);
            return;
        }
        if (channel is ChatInfoType.Fairy or ChatInfoType.World && IsAssitChat(text, false) != 0)
            TeamModel.Instance.RequestAssistAutoMatch();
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
        else if (channel == ChatInfoType.Trumpet && receiver != NoPlace)
            GameNetSystem.Instance.SendInfo(new CA217_tagCMPYSpeaker { SpeakerType = 1, ItemIndex = (byte)receiver, Text = text });
        else if (channel == ChatInfoType.Friend && receiver != 0) SendFriendChat(text, receiver);
        else if (channel == ChatInfoType.Friend) SysNotifyMgr.Instance.ShowTip("NoChatTarget");
    }

    public void SendFriendChat(string text, int player) =>
        GameNetSystem.Instance.SendInfo(new C0209_tagCTalkMiFix { TalkType = 1, PlayerID = (uint)player, Content = text });
}
