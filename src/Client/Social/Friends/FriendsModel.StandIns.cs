namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class FriendsModel
{
    [StandIn("Social/Friends")] public void SendChatInfoByGroup(GroupType group, string text) { }
    [StandIn("Social/Friends")] public void GetRecommendFriendInfo(HA9A8_tagGCRecommendFriendsInfo record) { }
    [StandIn("Social/Friends")] public void AddFriend(HB301_tagGCAddSocialPlayer record) { }
    [StandIn("Social/Friends")] public void DeleteFriend(HB302_tagGCDelSocialPlayer record) { }
    [StandIn("Social/Friends")] public void AskIfAddFriend(HB303_tagGCFriendAskIfJoin record) { }
    [StandIn("Social/Friends")] public void ReFreshFriendlist(HB304_tagGCSocialPlayers record) { }
    [StandIn("Social/Friends")] public void GetPlayerName(HB305_tagGCSocialName record) { }
    [StandIn("Social/Friends")] public void RefreshOnlineType(HB306_tagGCSocialOnline record) { }
    [StandIn("Social/Friends")] public void RefreshPlayerAttr(HB307_tagGCSocialRefreshType record) { }
    [StandIn("Social/Friends")] public void ReFreshGroupInfo(HB308_tagGCGroupPlayers record) { }
}
