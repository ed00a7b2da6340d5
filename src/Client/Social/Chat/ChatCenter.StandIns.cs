namespace Vexal.UI;

public partial class ChatCenter
{
    [StandIn("Social/Chat")] public void PlaySpeech(int player, long voice, float seconds) { }
    [StandIn("Social/Chat")] void ListenToVoices() { }
    [StandIn("Social/Chat")] void ForgetVoices() { }
    [StandIn("Social/Chat")] void DropVoices() { }
    [StandIn("Social/Chat")] void TryPlayVoices() { }
    [StandIn("Social/Chat")] public void CheckAutoPlayVoice(ChatUeseData line) { }
}
