/// <summary>Records about wars of families that this client neither hears nor sends.</summary>
public static class SilentRecordsAC
{
    public class HAC07_tagGCBossRebornInfo : GameNetPackBasic
    {
        /// <summary>
        /// Both dates have a fixed width of 10 and no length field, so WorldLV and LimitLV stay at
        /// the same place in each record: after 20 bytes, in a total of 24.
        /// </summary>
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
