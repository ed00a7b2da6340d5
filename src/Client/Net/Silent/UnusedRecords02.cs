/// <summary>
/// Records with the commands 0x0200 to 0x02FF, about chat messages and notices. They exist in the protocol, but no feature of this client uses
/// them.
/// </summary>
public static class UnusedRecords02
{
    public class H0202_tagTalkQing : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        /// <summary>
        /// The attribute names a byte while the field is a ushort, so lengths from 0 to 255 fit
        /// without turning negative, and 255 is the longest name the record can describe.
        /// </summary>
        [BYTE] public ushort NameLen;
        /// <summary>
        /// nameof ties the text to its length field, so the length must be known before the text
        /// can be read. Renaming NameLen without changing this argument stops the build instead of
        /// breaking the link silently.
        /// </summary>
        [Chars(nameof(NameLen))] public string Name;
        [WORD] public ushort Len;
        [Chars(nameof(Len))] public string Content;
        [DWORD] public int ExtraValue;
    }

    public class H0204_tagTalkYou : GameNetPackBasic
    {
        [BYTE] public ushort NameLen;
        [Chars(nameof(NameLen))] public string Name;
        /// <summary>
        /// PlayerID follows the name here, so its offset moves with NameLen. In H0202_tagTalkQing
        /// it comes first, which is why the two talk records can't share one field list.
        /// </summary>
        [DWORD] public int PlayerID;
        [WORD] public ushort Len;
        [Chars(nameof(Len))] public string Content;
        [DWORD] public int ExtraValue;
    }

    public class H0210_tagNotify : GameNetPackBasic
    {
        [DWORD] public int MissionID;
        [BYTE] public ushort Len;
        [Chars(nameof(Len))] public string Msg;
    }

    public class H0211_tagBigNotify : GameNetPackBasic
    {
        [BYTE] public ushort Len;
        [Chars(nameof(Len))] public string Msg;
    }

    public class H0213_tagNotifyMiddle : GameNetPackBasic
    {
        [DWORD] public int MissionID;
        [BYTE] public ushort Len;
        [Chars(nameof(Len))] public string Msg;
    }

    public class H0215_tagTalkError : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class H0216_tagUseSpeaker : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [BYTE] public ushort NameLen;
        [Chars(nameof(NameLen))] public string Name;
        [BYTE] public short SpeakerType;
        /// <summary>
        /// A byte-wide length stops this text at 255, whereas the WORD length of Content in the
        /// talk records allows up to 65535.
        /// </summary>
        [BYTE] public ushort TextLen;
        [Chars(nameof(TextLen))] public string Text;
        [DWORD] public int ExtraValue;
    }

    public class H0217_tagFbSystemMessage : GameNetPackBasic
    {
        [WORD] public short MapID;
        [DWORD] public int KeepTime;
        [BYTE] public short MsgType;
        [WORD] public ushort MsgLen;
        [Chars(nameof(MsgLen))] public string Msg;
    }

    public class H0218_tagGMAnswerPlayer : GameNetPackBasic
    {
        [BYTE] public ushort TitleLen;
        [Chars(nameof(TitleLen))] public string Title;
        /// <summary>
        /// The second length can be found only after Title has been read, because its position
        /// depends on TitleLen.
        /// </summary>
        [BYTE] public ushort ContentLen;
        [Chars(nameof(ContentLen))] public string Content;
    }

    public class H0219_tagSendGMLetterResult : GameNetPackBasic
    {
        [BYTE] public short Result;
    }

    public class H021A_tagTalkBattlefield : GameNetPackBasic
    {
        [BYTE] public ushort NameLen;
        [Chars(nameof(NameLen))] public string Name;
        [DWORD] public int PlayerID;
        [WORD] public ushort Len;
        [Chars(nameof(Len))] public string Content;
        [DWORD] public int ExtraValue;
    }

    public class H0220_tagNotifyPaoMaDeng : GameNetPackBasic
    {
        [WORD] public ushort MsgLen;
        [Chars(nameof(MsgLen))] public string Msg;
    }

    public class H0222_tagHintMsg : GameNetPackBasic
    {
        [WORD] public ushort MsgLen;
        [Chars(nameof(MsgLen))] public string Msg;
    }

    public class C0206_tagCTalkMi : GameNetPackBasic
    {
        /// <summary>
        /// In C# one attribute on a joint declaration applies to each field in it, so TalkType and
        /// TargetNameLen take one byte each, in this order.
        /// </summary>
        [BYTE] public byte TalkType, TargetNameLen;
        [Chars(nameof(TargetNameLen))] public string TargetName;
        [WORD] public ushort Len;
        [Chars(nameof(Len))] public string Content;
    }
}
