/// <summary>Records with the commands 0x1200 to 0x12FF, about mail. They exist in the protocol, but no feature of this client uses them.</summary>
public static class UnusedRecords12
{
    public class H1201_tagRecvLetter : GameNetPackBasic
    {
        [BYTE] public ushort LetterCount;
        [Many(nameof(LetterCount))] public tagLetter[] Letter;

        /// <summary>
        /// Holds only what a mail list shows; the content, money and items are in
        /// H1202_tagOpenLetter. An entry takes 46 bytes plus the sender name and title, at one byte
        /// per character.
        /// </summary>
        public class tagLetter
        {
            /// <summary>
            /// The mail id is text of 40 characters, not a number, and the other letter records
            /// repeat it. Match letters by comparing strings.
            /// </summary>
            [Chars(40)] public string MailID;
            [BYTE] public ushort SenderNameLen;
            [Chars(nameof(SenderNameLen))] public string SenderName;
            [BYTE] public short MailType, LetterType;
            [BYTE] public ushort TitleNameLen;
            [Chars(nameof(TitleNameLen))] public string TitleName;
            [BYTE] public short RemainTime, TitleUseSystemMessage;
        }
    }

    public class H1202_tagOpenLetter : GameNetPackBasic
    {
        [Chars(40)] public string MailID;
        [BYTE] public ushort SenderNameLen;
        [Chars(nameof(SenderNameLen))] public string SenderName;
        [BYTE] public ushort TitleLen;
        [Chars(nameof(TitleLen))] public string Title;
        /// <summary>
        /// Sender and title have byte lengths, but the content has a WORD, allowing 65535
        /// characters instead of 255.
        /// </summary>
        [WORD] public ushort ContentLen;
        [Chars(nameof(ContentLen))] public string Content;
        [BYTE] public short TitleUseSystemMessage, ContentUseSystemMessage;
        [DWORD] public int Money;
        [BYTE] public short LetterType;
        [BYTE] public ushort LetterItemCount;
        /// <summary>
        /// The items come last, after three texts of variable length, so their start differs from
        /// letter to letter.
        /// </summary>
        [Many(nameof(LetterItemCount))] public tagLetterItem[] LetterItem;

        /// <summary>
        /// Resembles H0A02_tagAddTradeItem but is not the same: ItemProperty is a BYTE and
        /// SoulProperty a WORD here, while both are DWORDs there. Without stones and texts an item
        /// has 28 bytes; two stones add 8.
        /// </summary>
        public class tagLetterItem
        {
            [DWORD] public int ItemID;
            [WORD] public short ItemCount;
            [BYTE] public short StartLV;
            [DWORD] public int ItemDurg, MaxDurg;
            [BYTE] public ushort MaxStoneCount;
            [DWORD(nameof(MaxStoneCount))] public int[] Stones;
            [BYTE] public short ItemProperty;
            [WORD] public short SoulProperty;
            [DWORD] public int MakerID;
            [BYTE] public ushort MakerNameLen;
            [Chars(nameof(MakerNameLen))] public string MakerName;
            [DWORD] public int UserDataLen;
            [Chars(nameof(UserDataLen))] public string UserData;
        }
    }

    public class H1203_tagRecvLetterItem : GameNetPackBasic
    {
        [Chars(40)] public string MailID;
    }

    /// <summary>
    /// Names only the letter, not the sum. The amount has to be taken from Money in
    /// H1202_tagOpenLetter with the same MailID.
    /// </summary>
    public class H1204_tagRecvLetterMoney : GameNetPackBasic
    {
        [Chars(40)] public string MailID;
    }

    public class H1205_tagMailTypeChange : GameNetPackBasic
    {
        [Chars(40)] public string MailID;
        /// <summary>
        /// MailType can change after the letter was listed, so a copy kept from H1201_tagRecvLetter
        /// goes stale unless this value replaces it.
        /// </summary>
        [BYTE] public short MailType;
    }

    public class H1206_tagMailDisappear : GameNetPackBasic
    {
        [Chars(40)] public string MailID;
    }

    public class H1207_tagPlayerMailInfo : GameNetPackBasic
    {
        [BYTE] public short InfoType;
    }
}
