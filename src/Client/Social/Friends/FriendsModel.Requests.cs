namespace Vexal.UI;

// Requests to the server about friends. The lists change when the server confirms.
public partial class FriendsModel
{
    static void Send(GameNetPackBasic request) => GameNetSystem.Instance.SendInfo(request);

    /// <summary>False if friends are not unlocked yet. A notice then says why.</summary>
    static bool CheckUnlocked()
    {
        if (!IsOpen) FuncOpen.Instance.ProcessorFuncErrorTip(Function);
        return IsOpen;
    }

    /// <summary>Requests the recommended players.</summary>
    public void OnSendCA9A3_tagCGQueryRecommendFriends() => Send(new CA9A3_tagCGQueryRecommendFriends());
    public void SendSearchPlayerQuest(string playerName) => Send(new CA9A4_tagCGFuzzySearchPlayer { Name = playerName });
    public void OnClickAddFriend(uint playerID) { if (CheckUnlocked()) Send(new CB301_tagCGAddFriend { TagName = "", TagID = playerID }); }
    public void OnClickDeleteFriend(uint playerID) => Send(new CB302_tagCGDeleteFriend { FriendID = playerID });
    public void OnClickAddBlack(uint playerID) { if (CheckUnlocked()) Send(new CB304_tagCGAddBlackList { TagID = playerID }); }
    public void OnClickRemoveBlack(uint playerID) => Send(new CB305_tagCGDelBlackList { tagID = playerID });
    [PublicApi] public void OnClickInviteTeam(uint playerId) => Teams.RequestInviteJoinTeam((int)playerId);
    [PublicApi] public void OnClickApplyTeam(uint playerId) => Teams.ApplyLeavingOwnTeam((int)playerId);
    [PublicApi] public void OnClickLookFight(uint playerID) => ParticularModel.ViewRoleFightPower((int)playerID);
    [PublicApi] public void OnClickViewEquip(uint playerID) => ParticularModel.ViewRoleEquip((int)playerID);

    /// <summary>Opens a private chat with any player, whether he is a contact or not.</summary>
    /// <param name="isJump">True if the current window should open again afterwards.</param>
    public void SetPlayerShortInfo(uint PlayerID, string PlayerName, byte Job, ushort LV, ushort RealmLV, byte OnlineType, bool isJump = false)
    {
        if (!CheckUnlocked()) return;
        tempFriendData = new()
        {
            PlayerID = PlayerID, PlayerName = UIHelper.FormatPlayerText(PlayerName), Job = Job, LV = LV, RealmLV = RealmLV, OnlineType = OnlineType,
        };
        ChatRecently.SelectPartner(tempFriendData);
        var windows = WindowCenter.Instance;
        if (isJump) WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.PrivateChat);
        else if (windows.IsOpen("ChatWin")) ChatCtrl.Inst.OpenFriendWin();
        else
        {
            ChatCtrl.Inst.presentChatType = ChatInfoType.Friend;
            if (windows.IsOpen("SocialWin"))
            {
                WindowJumpMgr.Instance.ClearJumpData();
                windows.Close("SocialWin");
            }
            windows.Open("ChatWin");
        }
    }

    /// <summary>Sends a message to one player without changing the partner of the private chat.</summary>
    public void SendChatInfoToPlayer(int id, string name, int lv, string info) =>
        ChatCtrl.Inst.SendWithMarkup(ChatInfoType.Friend, info, new(id) { Name = name, Level = lv });

    public void SendChatInfoByGroup(GroupType groupType, string info)
    {
        foreach (uint id in GetFriendDictByType(groupType)?.Keys.ToArray() ?? [])
            if (GetFirendInfo((int)id) is { } player) SendChatInfoToPlayer((int)id, player.PlayerName, player.LV, info);
    }

    /// <summary>Tells a player on an open map that the hero has killed him, and where.</summary>
    void RefreshKillOtherPlayer(uint id, string name)
    {
        if (id == PlayerDatas.Instance.PlayerId || CrossServerUtility.IsCrossServer()
            || MapConfig.Get(PlayerDatas.Instance.baseData.MapID) is not { MapFBType: 0 } map)
            return;
        SendChatInfoToPlayer((int)id, UIHelper.ServerStringTrim(name), 0,
            Language.Get("KillOthersDes", map.Name, UIHelper.ServerStringTrim(PlayerDatas.Instance.baseData.PlayerName)) + ChatCtrl.KILL_IDENTIFY);
    }
}

/// <summary>Requests recommended players.</summary>
[Wrapped(0x1801)] public class CA9A3_tagCGQueryRecommendFriends : GameNetPackBasic { }
