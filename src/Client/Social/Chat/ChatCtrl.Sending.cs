using Vexal.UI;

/// <summary>Extra data of a message: the receiver of a private message, or the bag slot of the loudspeaker.</summary>
public record struct ChatExtraData(int infoint1)
{
    public string Name { get; init; } = "";
    public int Level { get; init; }
}

// Sends the hero's messages. They are shown when the server sends them back, like those of others.
public partial class ChatCtrl
{
    const int MaxItems = 5, NoSlot = -1;

    public static int GetUTF8InfoLen(string text) => GameNetPackBasic.StrEncoding.GetByteCount(text);
    public static bool CheckEmptyChat(string text) => text.Replace(" ", "") == "";
    public static int GetChatMessageLength(string text) =>
        WordAnalysis.Color_End_Regex.Replace(WordAnalysis.Color_Start_Regex.Replace(text, ""), "").Length;

    /// <summary>
    /// Sends text that the player has typed. Markup in it is escaped, so that it can't pose as an invitation, a voice message or a link.
    /// </summary>
    public void SendChatInfo(ChatInfoType channel, string text, ChatExtraData? extra = null) => SendWithMarkup(channel, EscapeMarkup(text), extra);

    internal static string EscapeMarkup(string text)
    {
        text = text.Replace('<', '＜').Replace('>', '＞');
        // Removing a tag may join the text around it to another tag.
        while (text.Contains(ItemTag)) text = text.Replace(ItemTag, "");
        return text;
    }

    /// <summary>Sends an invitation to the hero's team on the world channel.</summary>
    public void SendInvite(string text) => SendWithMarkup(ChatInfoType.World, DirtyWordConfig.IsDirtWord(EscapeMarkup(text), '*') + INVITE_IDENTIFY);

    /// <summary>Sends a message that the client has built, including its markup.</summary>
    internal void SendWithMarkup(ChatInfoType channel, string text, ChatExtraData? extra = null)
    {
        if (CheckEmptyChat(text))
        {
            SysNotifyMgr.Instance.ShowTip("CanootTalk14");
            return;
        }
        // The receiver is fixed now, because the player may choose another partner before the message is checked.
        var receiver = extra is { } extraData && (extraData.infoint1 != 0 || channel == ChatInfoType.Trumpet) ? extraData
            : channel == ChatInfoType.Friend ? new(PteChatID) { Name = PteChatName } : new(NoSlot);
        bool isVoice = ChatCenter.s_VoiceRegex.IsMatch(text), skipChecks = isVoice || IsInviteChat(text)
            || text.Contains(KILL_IDENTIFY), hasDirtyWords = false;
        ChatReport(channel, text, receiver.Name);
        if (!skipChecks)
        {
            hasDirtyWords = DirtyWordConfig.IsDirtWord(text);
            text = DirtyWordConfig.IsDirtWord(text, '*');
            if (GetChatMessageLength(text) > CHAT_INFO_CNT)
            {
                ServerTipDetails.DisplayNormalTip(Language.Get("L1014"));
                return;
            }
            if (itemPlaceList.Count > MaxItems)
            {
                SysNotifyMgr.Instance.ShowTip("ChatSendItemLimit");
                return;
            }
        }
        if (channel == ChatInfoType.Friend)
            (LanguageVerify.toPlayer, LanguageVerify.toPlayerName, LanguageVerify.toPlayerLevel) =
                ((uint)receiver.infoint1, receiver.Name, receiver.Level);
        LanguageVerify.Instance.VerifyChat(text, channel, (passed, checkedText) =>
        {
            if (!passed) return;
            checkedText = CheckHasItem(checkedText, hasDirtyWords || skipChecks ? null : Center.SaveRecentlyChat(checkedText));
            Center.recentlyChat = null;
            Send(channel, checkedText, receiver.infoint1);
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
            // The area channel belongs to the server that the hero is on.
            if (channel == ChatInfoType.Area && CrossServerUtility.IsCrossServer()) GameNetSystem.Instance.SendToCrossServer(request);
            else GameNetSystem.Instance.SendInfo(request);
        }
        else if (channel == ChatInfoType.Trumpet && receiver != NoSlot) SendByLoudspeaker(text, receiver);
        else if (channel == ChatInfoType.Friend && receiver != 0) SendFriendChat(text, receiver);
        else if (channel == ChatInfoType.Friend) SysNotifyMgr.Instance.ShowTip("NoChatTarget");
    }

    /// <summary>The loudspeaker may have moved since the player pressed "send".</summary>
    static void SendByLoudspeaker(string text, int slot) => ItemLogicUtility.Instance.RunWhenSorted(() =>
    {
        int current = PackModel.Instance.GetItemByID(PackType.Item, Center.bugleItem, true)?.gridIndex ?? slot;
        GameNetSystem.Instance.SendInfo(new CA217_tagCMPYSpeaker { SpeakerType = 1, ItemIndex = (byte)current, Text = text });
    });

    public void SendFriendChat(string text, int player) =>
        GameNetSystem.Instance.SendInfo(new C0209_tagCTalkMiFix { TalkType = 1, PlayerID = (uint)player, Content = text });
}
