/// <summary>
/// Records with the commands 0xAC00 to 0xACFF, about guild bosses and the Heaven Battle. They exist in the protocol, but no feature of this
/// client uses them.
/// </summary>
public static class UnusedRecordsAC
{
    public class HAC07_tagGCBossRebornInfo : GameNetPackBasic
    {
        [Chars(10)] public string StartDate;
        [Chars(10)] public string EndtDate;
        [WORD] public ushort WorldLV, LimitLV;
    }

    [Wrapped(0x1801)]
    public class CAC02_tagCGXMZZOver : GameNetPackBasic
    {
        [BYTE] public byte IsOver;
    }

    [Wrapped(0x1801)] public class CAC04_tagCGQueryAllFamilyBossHurt : GameNetPackBasic;

    [Wrapped(0x1801)]
    public class CAC05_tagCGCallupFamilyMemberToBoss : GameNetPackBasic
    {
        [DWORD] public uint NPCID;
    }
}
