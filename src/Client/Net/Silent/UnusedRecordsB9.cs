/// <summary>Records with the commands 0xB900 to 0xB9FF, about teams. They exist in the protocol, but no feature of this client uses them.</summary>
public static class UnusedRecordsB9
{
    public class HB906_tagGCPlayerIsInTeam : GameNetPackBasic
    {
        [DWORD] public uint PlayerID;
        [BYTE] public byte IsInTeam;
    }

    public class DTCB906_tagGCPlayerIsInTeam : DtcBasic;

    [Wrapped(0x1801)]
    public class CB904_tagCGQueryPlayerIsInTeam : GameNetPackBasic
    {
        [DWORD] public uint PlayerID;
    }

    [Wrapped(0x1801)]
    public class CB910_tagCGQueryTeamMemFuncData : GameNetPackBasic
    {
        [BYTE] public byte TeamMemFuncType;
    }
}
