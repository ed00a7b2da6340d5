/// <summary>Records about social requests that came later that this client neither hears nor sends.</summary>
public static class SilentRecordsB3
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
