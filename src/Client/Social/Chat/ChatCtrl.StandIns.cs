// What messages bring and nobody keeps yet.
public partial class ChatCtrl
{
    /// <summary>The hero wants to show a gem; the chat begins with it.</summary>
    [StandIn("Social/Chat")] public bool openFromGem, flauntGemBind;
    [StandIn("Social/Chat")] public int flauntGemId;
    [StandIn("Social/Chat")] public void RevChatInfo(HA9A3_tagGCPYSpeakerContent record) { }
    /// <summary>The hero thanks a companion whom he has called.</summary>
    [StandIn("Social/Chat")] public void SendThank2AssistPlayer(uint playerId) { }
}
