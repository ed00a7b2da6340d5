namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class ChatBubbleModel : Model
{
    [StandIn("Social/Chat")] public void UpdateBubbleState(HA717_tagMCChatBubbleBoxState record) { }
}
