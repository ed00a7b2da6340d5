// What messages bring and nobody keeps yet.
public partial class ChatCtrl
{
    [StandIn("chat")] public void RevChatInfo(HA9A3_tagGCPYSpeakerContent record) { }
    /// <summary>The hero thanks a companion whom he has called.</summary>
    [StandIn("chat")] public void SendThank2AssistPlayer(uint playerId) { }
}
