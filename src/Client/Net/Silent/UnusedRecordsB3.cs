/// <summary>
/// Records with the commands 0xB300 to 0xB3FF, about voice chat. They exist in the protocol, but no feature of this client uses them.
/// </summary>
public static class UnusedRecordsB3
{
    [Wrapped(0x1801)]
    public class CB307_tagCGVoiceChat : GameNetPackBasic
    {
        [BYTE] public byte ChannelType, TargetNameLen;
        [Chars(nameof(TargetNameLen))] public string TargetName;
        [DWORD] public uint TargetID;
        [WORD] public ushort Len;
        [BYTE(nameof(Len))] public byte[] Content;
    }
}
