using Vexal.UI;

[Jumps(JumpUIType.AddFriend1, JumpUIType.AddFriend2)]
sealed class NewFriendJump : JumpRule
{
    public override void Prepare(Jump jump) => FriendsModel.Instance.OnSendCA9A3_tagCGQueryRecommendFriends();
}
