/// <summary>Records with the commands 0xA400 to 0xA4FF, about guilds. They exist in the protocol, but no feature of this client uses them.</summary>
public static class UnusedRecordsA4
{
    /// <summary>
    /// The name sits near the front, so the levels after it have no fixed offset. Besides the name,
    /// the fields take 1 + 1 + 1 + 4 = 7 bytes.
    /// </summary>
    public class HA401_tagOpenServerCampaignPlayerFamily : GameNetPackBasic
    {
        [BYTE] public short FamilyNameLen;
        [Chars(nameof(FamilyNameLen))] public string FamilyName;
        [BYTE] public short FamilyLV, MemberFamilyLV;
        [DWORD] public int MemberLV;
    }

    /// <summary>
    /// Declares no fields, so the arrival of the record is the whole message.
    /// </summary>
    public class HA402_tagChangeActionHoliday : GameNetPackBasic;

    public class HA403_tagBroadCastInfo : GameNetPackBasic
    {
        [DWORD] public int StartTime, EndTime;
        [WORD] public short Interval;
        /// <summary>
        /// A WORD length in a ushort covers 0 to 65535. IsDelOthers comes after the text and so
        /// moves with this value.
        /// </summary>
        [WORD] public ushort MsgLen;
        [Chars(nameof(MsgLen))] public string Msg;
        [BYTE] public short IsDelOthers;
    }

    /// <summary>
    /// Each length stands directly before its own text, not in a shared head. ContentLen can be
    /// found once the title has been passed, so the title must be read even when just the content
    /// is wanted.
    /// </summary>
    public class HA404_tagServerGmMailInfo : GameNetPackBasic
    {
        [WORD] public short TitleLen;
        [Chars(nameof(TitleLen))] public string Title;
        [WORD] public ushort ContentLen;
        [Chars(nameof(ContentLen))] public string Content;
    }

    public class HA405_tagHasFamilyBattle : GameNetPackBasic
    {
        [BYTE] public short HasBattle;
    }

    public class HA406_tagActionMarketOpenState : GameNetPackBasic
    {
        [BYTE] public short IsOpen;
    }

    /// <summary>
    /// Names one item by a single byte. CA409 has the same name after its prefix but a different
    /// body: a count and then a list of indexes.
    /// </summary>
    public class HA409_tagCGFamilyStoreDel : GameNetPackBasic
    {
        [BYTE] public byte StoreItemIndex;
    }

    [Wrapped(0x1801)]
    public class CA408_tagCGQueryFamilyAction : GameNetPackBasic
    {
        [BYTE] public byte ActionType;
        [DWORD] public uint FamilyID;
    }

    [Wrapped(0x1801)]
    public class CA409_tagCGFamilyStoreDel : GameNetPackBasic
    {
        [BYTE] public byte IndexCount;
        /// <summary>
        /// Every element is one byte, so the list is as many bytes long as IndexCount says. With 4
        /// indexes the fields take 1 + 4 = 5 bytes.
        /// </summary>
        [BYTE(nameof(IndexCount))] public byte[] StoreItemIndex;
    }
}
