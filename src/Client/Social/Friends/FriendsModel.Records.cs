namespace Vexal.UI;

// Applies the server's records to the hero's contacts.
public partial class FriendsModel
{
    static int GetMaxMembers(GroupType group) => Numbers.ReadOr(GetSetting(group == GroupType.Friend ? "FriendMaxCnt" : "BlacklistMaxCnt"), int.MaxValue);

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

    public void ReFreshGroupInfo(HB308_tagGCGroupPlayers told)
    {
        var group = (GroupType)told.GroupType;
        if (group is GroupType.Friend or GroupType.Balcklist && GetFriendDictByType(group) is { } now && now.Count >= GetMaxMembers(group)) return;
        foreach (var one in told.Players ?? []) AddOrUpdate(group, one.PlayerID, one.SortValue);
        SetFriendRedPointKey(group);
    }

    public void ReFreshFriendlist(HB304_tagGCSocialPlayers told)
    {
        if (told.Player is not { Length: > 0 } players) return;
        foreach (var one in players)
        {
            if (!_socialPlayerDict.TryGetValue(one.PlayerID, out var player))
                _socialPlayerDict[one.PlayerID] = player = new() { PlayerID = one.PlayerID };
            (player.PlayerName, player.Job, player.LV) = (UIHelper.FormatPlayerText(one.PlayerName), one.Job, one.LV);
            (player.RealmLV, player.OnlineType) = (one.RealmLV, one.OnlineType);
        }
        Signals.RaiseEach(RefreshFriendModel);
    }

    void ChangePlayer(uint id, Action<FriendPlayer> change)
    {
        if (!_socialPlayerDict.TryGetValue(id, out var player)) return;
        change(player);
        Signals.RaiseEach(RefreshFriendModel);
    }

    public void GetPlayerName(HB305_tagGCSocialName told) => ChangePlayer(told.PlayerID, player => player.PlayerName = UIHelper.FormatPlayerText(told.Name));
    public void RefreshOnlineType(HB306_tagGCSocialOnline told) => ChangePlayer(told.PlayerID, player => player.OnlineType = told.OnlineType);
    public void RefreshPlayerAttr(HB307_tagGCSocialRefreshType told) => ChangePlayer(told.PlayerID, player =>
    {
        if ((PlayerDataType)told.RefreshType == PlayerDataType.RealmLevel) player.RealmLV = (ushort)told.Value;
        else if ((PlayerDataType)told.RefreshType == PlayerDataType.LV) player.LV = (ushort)told.Value;
    });

    public void AddFriend(HB301_tagGCAddSocialPlayer told)
    {
        if (AddOrUpdate((GroupType)told.GroupType, told.PlayerID, told.SortValue)) Signals.RaiseEach(RefreshFriendCntEvent, (GroupType)told.GroupType, true);
        SetFriendRedPointKey((GroupType)told.GroupType);
    }

    public void DeleteFriend(HB302_tagGCDelSocialPlayer told)
    {
        var group = (GroupType)told.GroupType;
        RemoveFriendRed(group, (int)told.PlayerID);
        if (GetFriendDictByType(group) is { } members)
        {
            members.Remove(told.PlayerID);
            Signals.RaiseEach(RefreshFriendCntEvent, group, false);
        }
        SetFriendRedPointKey(group);
    }

    /// <summary>The recommended players, or the results of a search.</summary>
    public void GetRecommendFriendInfo(HA9A8_tagGCRecommendFriendsInfo told)
    {
        _friendRecommendDict.Clear();
        foreach (var one in told.FriendsList ?? [])
            _friendRecommendDict[one.ID] = new() { PlayerID = one.ID, PlayerName = UIHelper.FormatPlayerText(one.Name), Job = one.Job, LV = (ushort)one.LV,
                RealmLV = one.RealmLV };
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

    [Spare] public void DeleteAllFriendQuest()
    {
        _friendQuestDict.Clear();
        OnRequestsChanged();
    }
}
