/// <summary>Opens the chat with the channel of the jump. The guild and team channels are in the social window.</summary>
[Jumps(JumpUIType.WorldChat, JumpUIType.PrivateChat, JumpUIType.Chat_Trumpet, JumpUIType.UnionChat1, JumpUIType.UnionChat2)]
sealed class ChatJump : JumpRule
{
    public override void Prepare(Jump jump)
    {
        var channel = ChatCtrl.Inst.presentChatType = jump.Id switch
        {
            JumpUIType.WorldChat => ChatInfoType.World,
            JumpUIType.PrivateChat => ChatInfoType.Friend,
            JumpUIType.Chat_Trumpet => ChatInfoType.Trumpet,
            _ => (ChatInfoType)(jump.RequiredArgument - 1),
        };
        if (jump.Id is JumpUIType.UnionChat1 or JumpUIType.UnionChat2 && channel is ChatInfoType.Team or ChatInfoType.Fairy)
            jump.Window = "SocialWin";
    }
}
