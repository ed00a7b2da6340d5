/// <summary>
/// Records with the commands 0xA900 to 0xA9FF, about renaming and help in dungeons. They exist in the protocol, but no feature of this client
/// uses them.
/// </summary>
public static class UnusedRecordsA9
{
    public class HA901_tagUpdatePlayerNameResult : GameNetPackBasic
    {
        [BYTE] public short Result;
    }

    [Wrapped(0x1801)]
    public class CA902_tagCGRealmFBHelp : GameNetPackBasic
    {
        [DWORD] public uint PlayerID;
    }

    [Wrapped(0x1801)] public class CA9A1_tagCGQueryCompensation : GameNetPackBasic;
}
