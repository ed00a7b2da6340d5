/// <summary>Records about names and help that this client neither hears nor sends.</summary>
public static class SilentRecordsA9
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
