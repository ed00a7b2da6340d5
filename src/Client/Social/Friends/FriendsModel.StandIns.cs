namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class FriendsModel
{
    [StandIn("friends and mail")] public void GetRecommendFriendInfo(HA9A8_tagGCRecommendFriendsInfo record) { }
    [StandIn("friends and mail")] public void AddFriend(HB301_tagGCAddSocialPlayer record) { }
    [StandIn("friends and mail")] public void DeleteFriend(HB302_tagGCDelSocialPlayer record) { }
    [StandIn("friends and mail")] public void AskIfAddFriend(HB303_tagGCFriendAskIfJoin record) { }
    [StandIn("friends and mail")] public void ReFreshFriendlist(HB304_tagGCSocialPlayers record) { }
    [StandIn("friends and mail")] public void GetPlayerName(HB305_tagGCSocialName record) { }
    [StandIn("friends and mail")] public void RefreshOnlineType(HB306_tagGCSocialOnline record) { }
    [StandIn("friends and mail")] public void RefreshPlayerAttr(HB307_tagGCSocialRefreshType record) { }
    [StandIn("friends and mail")] public void ReFreshGroupInfo(HB308_tagGCGroupPlayers record) { }
}
