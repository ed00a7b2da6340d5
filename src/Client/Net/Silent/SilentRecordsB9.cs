/// <summary>Records about teams that came later that this client neither hears nor sends.</summary>
public static class SilentRecordsB9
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
