namespace Vexal.UI;

// Applies the server's records to the hero's contacts.
public partial class FriendsModel
{
    static int GetMaxMembers(GroupType group) =>
        Numbers.ReadOr(GetSetting(group == GroupType.Friend ? "FriendMaxCnt" : "BlacklistMaxCnt"), int.MaxValue);

    OrderedDictionary<uint, FriendPlayer> GetOrAddGroup(GroupType group) =>
        _groupDict.TryGetValue(group, out var members) ? members : _groupDict[group] = [];

    /// <summary>Returns true if the player wasn't in the group yet.</summary>
    bool AddOrUpdate(GroupType group, uint player, uint order)
    {
        var members = GetOrAddGroup(group);
        bool known = members.TryGetValue(player, out var member);
        (member ??= members[player] = new() { PlayerID = player }).SortValue = order;
        return !known;
    }

    public void ReFreshGroupInfo(HB308_tagGCGroupPlayers record)
    {
        var group = (GroupType)record.GroupType;
        if (group is GroupType.Friend or GroupType.Balcklist && GetFriendDictByType(group) is { } now && now.Count >= GetMaxMembers(group)) return;
        foreach (var player in record.Players ?? []) AddOrUpdate(group, player.PlayerID, player.SortValue);
        SetFriendRedPointKey(group);
    }

    public void ReFreshFriendlist(HB304_tagGCSocialPlayers record)
    {
        if (record.Player is not { Length: > 0 } players) return;
        foreach (var data in players)
        {
            if (!_socialPlayerDict.TryGetValue(data.PlayerID, out var player))
                _socialPlayerDict[data.PlayerID] = player = new() { PlayerID = data.PlayerID };
            (player.PlayerName, player.Job, player.LV) = (UIHelper.FormatPlayerText(data.PlayerName), data.Job, data.LV);
            (player.RealmLV, player.OnlineType) = (data.RealmLV, data.OnlineType);
        }
        Signals.RaiseEach(RefreshFriendModel);
    }

    void ChangePlayer(uint id, Action<FriendPlayer> change)
    {
        if (!_socialPlayerDict.TryGetValue(id, out var player)) return;
        change(player);
        Signals.RaiseEach(RefreshFriendModel);
    }

    public void GetPlayerName(HB305_tagGCSocialName record) => ChangePlayer(record.PlayerID, player =>
    {
        player.PlayerName = UIHelper.FormatPlayerText(record.Name);
        if (ChatCtrl.Inst.PteChatID == record.PlayerID) ChatCtrl.Inst.PteChatName = player.PlayerName;
    });
    public void RefreshOnlineType(HB306_tagGCSocialOnline record) => ChangePlayer(record.PlayerID, player => player.OnlineType = record.OnlineType);
    public void RefreshPlayerAttr(HB307_tagGCSocialRefreshType record) => ChangePlayer(record.PlayerID, player =>
    {
        if ((PlayerDataType)record.RefreshType == PlayerDataType.RealmLevel) player.RealmLV = (ushort)record.Value;
        else if ((PlayerDataType)record.RefreshType == PlayerDataType.LV) player.LV = (ushort)record.Value;
    });

    public void AddFriend(HB301_tagGCAddSocialPlayer record)
    {
        if (AddOrUpdate((GroupType)record.GroupType, record.PlayerID, record.SortValue))
            Signals.RaiseEach(RefreshFriendCntEvent, (GroupType)record.GroupType, true);
        SetFriendRedPointKey((GroupType)record.GroupType);
        // His request is settled, even if the player hasn't answered it in the window of requests.
        if ((GroupType)record.GroupType is GroupType.Friend or GroupType.Balcklist) DeleteFriendQuest(record.PlayerID);
    }

    public void DeleteFriend(HB302_tagGCDelSocialPlayer record)
    {
        var group = (GroupType)record.GroupType;
        RemoveFriendRed(group, (int)record.PlayerID);
        if (GetFriendDictByType(group) is { } members)
        {
            members.Remove(record.PlayerID);
            Signals.RaiseEach(RefreshFriendCntEvent, group, false);
        }
        SetFriendRedPointKey(group);
    }

    /// <summary>The recommended players, or the results of a search.</summary>
    public void GetRecommendFriendInfo(HA9A8_tagGCRecommendFriendsInfo record)
    {
        _friendRecommendDict.Clear();
        foreach (var friendsData in record.FriendsList ?? [])
            _friendRecommendDict[friendsData.ID] =
                new() { PlayerID = friendsData.ID, PlayerName = UIHelper.FormatPlayerText(friendsData.Name), Job = friendsData.Job,
                    LV = (ushort)friendsData.LV,
                RealmLV = friendsData.RealmLV };
        Signals.RaiseEach(RefreshRecommendFriendEvent);
    }

    public void AskIfAddFriend(HB303_tagGCFriendAskIfJoin ask)
    {
        // The request doesn't contain the player's job.
        if (!_friendQuestDict.TryGetValue(ask.AskID, out var player))
            _friendQuestDict[ask.AskID] = player = new() { PlayerID = ask.AskID, Job = 0 };
        (player.PlayerName, player.LV, player.RealmLV) = (UIHelper.FormatPlayerText(ask.Name), ask.LV, ask.RealmLV);
        OnRequestsChanged();
    }

    void OnRequestsChanged()
    {
        FriendQuestRedPointCtrl();
        Signals.RaiseEach(askAddFriendEvent);
        Signals.RaiseEach(RefreshQuestEvent);
    }

    public void DeleteFriendQuest(uint playerID) { if (_friendQuestDict.Remove(playerID)) OnRequestsChanged(); }

    [PublicApi] public void DeleteAllFriendQuest()
    {
        _friendQuestDict.Clear();
        OnRequestsChanged();
    }
}
