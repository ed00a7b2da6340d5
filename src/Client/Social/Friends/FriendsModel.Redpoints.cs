namespace Vexal.UI;

// Red points for unread private messages, and for open friend requests.
public partial class FriendsModel
{
    const int RedPoint_SocialKey = 2501, FirstGroupKey = 250101;

    public readonly Redpoint redpointSocial = new(MainRedDot.RedPoint_FriendChatKey, RedPoint_SocialKey);
    readonly Dictionary<GroupType, Redpoint> groupRedDict = [];
    readonly Dictionary<GroupType, Dictionary<int, Redpoint>> friendRedDict = [];
    /// <summary>Redpoints by id. They are reused for other players when the group changes.</summary>
    readonly Dictionary<int, Redpoint> redpoints = [];
    /// <summary>Sender → his newest unread message.</summary>
    readonly Dictionary<int, ChatFriendData> needLookInfoDict = [];
    ChatFriendData? newChatInfo;

    /// <summary>Returns the partner whose chat is on the screen. Its messages don't count as unread.</summary>
    internal Func<int>? getVisiblePartner;

    public void SetGroupRedPointKey()
    {
        for (var group = GroupType.RecentContact; group <= GroupType.Balcklist; group++)
            if (!groupRedDict.ContainsKey(group)) groupRedDict[group] = new(RedPoint_SocialKey, FirstGroupKey + (int)group - 1);
    }

    public int GetGroupRedPointId(GroupType group) => groupRedDict.GetValueOrDefault(group)?.id ?? 0;
    public int GetFriendRedPointId(GroupType group, int playerId) => friendRedDict.GetValueOrDefault(group)?.GetValueOrDefault(playerId)?.id ?? 0;

    void ClearRedpoints()
    {
        foreach (var redpoint in redpoints.Values) redpoint.state = RedPointState.None;
        friendRedDict.Clear();
    }

    public void SetFriendRedPointKey(GroupType group)
    {
        if (friendRedDict.TryGetValue(group, out var old)) foreach (var redpoint in old.Values) redpoint.state = RedPointState.None;
        var newRedpoints = friendRedDict[group] = [];
        if (GetGroupRedPointId(group) is not 0 and var parent && GetFriendDictByType(group) is { } members)
            foreach (var (number, player) in members.Keys.Index()) newRedpoints[(int)player] = GetRedpoint(parent, parent * 1000 + number + 1);
        if (newChatInfo is { } message && getVisiblePartner?.Invoke() != message.player) needLookInfoDict[message.player] = message;
        newChatInfo = null;
        if (IsOpen) UpdateUnread();
    }

    Redpoint GetRedpoint(int parent, int id) => redpoints.TryGetValue(id, out var redpoint) ? redpoint : redpoints[id] = new(parent, id);

    void UpdateUnread()
    {
        if (!friendRedDict.TryGetValue(GroupType.RecentContact, out var recent)) return;
        foreach (var (sender, message) in needLookInfoDict)
            if (message.toPlayer == PlayerDatas.Instance.PlayerId && recent.TryGetValue(sender, out var redpoint))
                redpoint.state = RedPointState.Simple;
    }

    public void RemoveFriendRed(GroupType group, int id)
    {
        if (friendRedDict.GetValueOrDefault(group)?.GetValueOrDefault(id) is { state: RedPointState.Simple } redpoint)
            redpoint.state = RedPointState.None;
        if (group == GroupType.RecentContact) needLookInfoDict.Remove(id);
    }

    /// <summary>If the sender is new, the server adds him to the recent contacts a moment later. The red point is set then.</summary>
    public void FriendChatRedPointCtrl(ChatFriendData? data)
    {
        newChatInfo = data;
        if (data is not null && IsInGroup((uint)data.player, GroupType.RecentContact)) SetFriendRedPointKey(GroupType.RecentContact);
    }
    public void PrivateSomeone(int playerId) => RemoveFriendRed(GroupType.RecentContact, playerId);

    /// <summary>Requests and messages may have arrived before friends were unlocked.</summary>
    void OnFuncStateChange(int function)
    {
        if (function != Function) return;
        SetFriendRedPointKey(GroupType.RecentContact);
        FriendQuestRedPointCtrl();
    }

    public void FriendQuestRedPointCtrl()
    {
        var redpoint = MainRedDot.Instance.redpointFriendQuest;
        redpoint.state = RedPointState.None;
        if (!IsOpen || _friendQuestDict.Count == 0) return;
        (redpoint.state, redpoint.count) = (RedPointState.Quantity, _friendQuestDict.Count);
    }
}
