// What messages bring and nobody keeps yet.
public partial class ChatCtrl
{
    /// <summary>The hero wants to show a gem; the chat begins with it.</summary>
    [StandIn("the chat window")] public bool openFromGem, flauntGemBind;
    [StandIn("the chat window")] public int flauntGemId;
    [StandIn("chat")] public void RevChatInfo(HA9A3_tagGCPYSpeakerContent record) { }
    /// <summary>The hero thanks a companion whom he has called.</summary>
    [StandIn("chat")] public void SendThank2AssistPlayer(uint playerId) { }
}
