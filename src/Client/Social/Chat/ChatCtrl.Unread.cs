using Vexal.UI;

// Counts unread messages of the guild and the team.
public partial class ChatCtrl
{
    const int MaxUnreadCount = 99;

    readonly Dictionary<ChatInfoType, Redpoint> chatSocialRedpoints = new()
    {
        [ChatInfoType.Fairy] = new(MainRedDot.RedPoint_FriendChatKey, 2502), [ChatInfoType.Team] = new(MainRedDot.RedPoint_FriendChatKey, 2503),
    };
    readonly Dictionary<ChatInfoType, int> unReadChatCounts = new() { [ChatInfoType.Fairy] = 0, [ChatInfoType.Team] = 0 };

    public RedPointState GetSocialChatRedpoint(ChatInfoType channel) => chatSocialRedpoints.GetValueOrDefault(channel)?.state ?? RedPointState.None;

    public void ReceiveNewChat(ChatInfoType channel)
    {
        if (!unReadChatCounts.TryGetValue(channel, out int count)) return;
        var windows = WindowCenter.Instance;
        if (!windows.IsOpen(channel == ChatInfoType.Fairy ? "FairyChatWin" : "TeamChatWin")
            && (!windows.IsOpen("ChatWin") || presentChatType != channel))
            unReadChatCounts[channel] = Math.Min(count + 1, MaxUnreadCount);
        UpdateRedpoint(channel);
    }

    void UpdateRedpoint(ChatInfoType channel)
    {
        if (!chatSocialRedpoints.TryGetValue(channel, out var mark)) return;
        mark.count = unReadChatCounts[channel];
        mark.state = mark.count < 1 ? RedPointState.None : RedPointState.Quantity;
        MainRedDot.Instance.redPointFriendChat.count = unReadChatCounts[ChatInfoType.Fairy] is > 0 and var guild
            ? guild : unReadChatCounts[ChatInfoType.Team];
    }

    /// <summary>The player sees the channel, so its messages count as read.</summary>
    public void ViewChat(ChatInfoType channel)
    {
        if (!unReadChatCounts.ContainsKey(channel)) return;
        unReadChatCounts[channel] = 0;
        UpdateRedpoint(channel);
    }
}
