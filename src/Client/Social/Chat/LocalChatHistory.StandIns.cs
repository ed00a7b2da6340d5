/// <summary>What was said on this device.</summary>
public static class LocalChatHistory
{
    [StandIn("Social/Chat")] public static void Clear(ChatInfoType type) { }
}
