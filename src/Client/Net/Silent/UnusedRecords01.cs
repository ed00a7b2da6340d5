/// <summary>
/// Records with the commands 0x0100 to 0x01FF, about logins and accounts. They exist in the protocol, but no feature of this client uses them.
/// </summary>
public static class UnusedRecords01
{
    /// <summary>
    /// Init registers only top-level classes. This one is nested, so Init gives it no entry in the
    /// command table, and without an entry Read returns null for 0x0106. A nested H class that
    /// moves to the top level also needs a handler, here DTC0106_tagSysMessage; without one, Init
    /// logs a TypeLoadException and leaves the command unregistered.
    /// </summary>
    public class H0106_tagSysMessage : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class H0108_tagDeleteRolePsw2Error : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class H0110_tagLoginPlayerInQueue : GameNetPackBasic
    {
        [DWORD] public int Count;
    }

    public class H0112_tagPlayerNameIsExist : GameNetPackBasic
    {
        [BYTE] public ushort NameLen;
        /// <summary>
        /// The text finds its length through the field named here, and nameof turns a misspelt or
        /// forgotten rename into a compile error. IsExist has no fixed place: after a name of 6
        /// bytes it follows 7 bytes of fields.
        /// </summary>
        [Chars(nameof(NameLen))] public string Name;
        [BYTE] public short IsExist;
    }

    public class H0114_tagServerLineState : GameNetPackBasic
    {
        [BYTE] public ushort LineCount;
        /// <summary>
        /// An entry is a single byte, so three lines take 1 + 3 = 4 bytes with the count.
        /// </summary>
        [Many(nameof(LineCount))] public tagServerLineState[] LineState;

        public class tagServerLineState
        {
            [BYTE] public short CurrentPercent;
        }
    }

    public class H0116_tagServerSupport : GameNetPackBasic
    {
        [BYTE] public short Percent;
    }

    public class H0118_tagSaveCardReply : GameNetPackBasic
    {
        /// <summary>
        /// An attribute applies to each field of its declaration, so this is two single bytes,
        /// followed by two four-byte numbers: 10 bytes in all. A field of another width needs a
        /// declaration of its own.
        /// </summary>
        [BYTE] public short Type, Result;
        [DWORD] public int CurrentCoin, CardPoint;
    }

    public class H0119_tagShowInitFrm : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class H0120_tagChangePswReply : GameNetPackBasic
    {
        [BYTE] public short Result;
    }

    public class H0121_tagShowTelState : GameNetPackBasic
    {
        [BYTE] public short Result;
    }

    public class H0122_tagServerMergeInfo : GameNetPackBasic
    {
        [WORD] public short PlayerCount;
        /// <summary>
        /// The count has two bytes here, so the list can pass the 255 entries that a one-byte count
        /// allows.
        /// </summary>
        [Many(nameof(PlayerCount))] public tagServerMergePlayer[] Players;

        /// <summary>
        /// The name has a fixed width, so each entry has the same size: 4 + 33 + 4 + 2 + 2 + 40 =
        /// 85 bytes. A change to one field's width moves all the entries after the first.
        /// </summary>
        public class tagServerMergePlayer
        {
            [DWORD] public int PlayerID;
            [Chars(33)] public string Name;
            [DWORD] public int LeaderFamilyID;
            [BYTE] public short Job, Sex;
            [WORD] public short LV;
            [DWORD] public int TotalSTR, TotalPNE, TotalPHY, TotalCON, Gold, GoldPaper, Silver, SilverPaper, WarehouseGold, WarehouseSilver;
        }
    }

    public class H0123_tagServerMergePlayerRename : GameNetPackBasic
    {
        [Chars(33)] public string OldName;
    }

    public class H0125_tagServerMergePlayerNameIsExist : GameNetPackBasic
    {
        [BYTE] public ushort NameLen;
        [Chars(nameof(NameLen))] public string Name;
        [BYTE] public short IsExist;
    }

    public class H0126_tagServerMergeAskRename : GameNetPackBasic
    {
        [BYTE] public ushort NameLen;
        [Chars(nameof(NameLen))] public string Name;
    }

    public class H0127_tagDeleteRoleResult : GameNetPackBasic
    {
        [BYTE] public short LastError;
    }

    public class H0128_tagSyncServerDataTime : GameNetPackBasic
    {
        /// <summary>
        /// One byte holds at most 255, so Year cannot carry a four-digit year as it stands.
        /// Milliseconds needs its two bytes because it can reach 999.
        /// </summary>
        [BYTE] public short Year, Month, Day, Hour, Minute, Second;
        [WORD] public short Milliseconds;
    }

    public class H0129_tagShowNewGuyCountBackwardsFrm : GameNetPackBasic
    {
        [DWORD] public int CountBackwardsSecs;
    }

    public class H012A_tagGetNewGuyCountBackwardsAwardResult : GameNetPackBasic
    {
        [BYTE] public short Result;
    }

    public class H012B_tagBeginAction : GameNetPackBasic
    {
        [BYTE] public short ActionType;
    }

    public class H012C_tagEndAction : GameNetPackBasic
    {
        [BYTE] public short ActionType;
    }

    public class H012D_tagJoinActionOK : GameNetPackBasic
    {
        [BYTE] public byte Type, IsOK;
    }

    public class H012E_tagRefreshPresentInfo : GameNetPackBasic
    {
        [DWORD] public int PresentID, CountdownTime;
    }

    public class H012F_tagSecurityCardInfo : GameNetPackBasic
    {
        [BYTE] public short ResultCode;
        [BYTE] public ushort AccLen;
        [Chars(nameof(AccLen))] public string Acc;
        /// <summary>
        /// Sixteen single bytes, each widened to a short in memory. They start after AccLen and the
        /// account, so an account of 5 bytes puts them 7 bytes into the fields.
        /// </summary>
        [BYTE(16)] public short[] Token;
        [Chars(7)] public string PosList;
        [BYTE] public ushort ResultMsgLen;
        [Chars(nameof(ResultMsgLen))] public string ResultMsg;
    }

    public class H0130_tagCheckSecurityCardResult : GameNetPackBasic
    {
        [BYTE] public short Result;
    }

    public class H0131_tagCheckAccResult : GameNetPackBasic
    {
        [BYTE] public short ResultCode;
        [BYTE] public ushort ResultMsgLen;
        [Chars(nameof(ResultMsgLen))] public string ResultMsg;
    }

    public class C0102_tagCChooseRole : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
    }

    public class C0109_tagCPlayerDeleteRole : GameNetPackBasic
    {
        [Chars(33)] public string PswLV2;
    }

    public class C010A_tagCCheckPlayerNameExist : GameNetPackBasic
    {
        [Chars(15)] public string Name;
    }

    public class C010C_tagCGetLineState : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class C010E_tagCGetServerSupport : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class C010F_tagCGetCoin : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    /// <summary>
    /// H0110 has the same four digits but is a different record. The first letter separates the two
    /// directions, and the registry takes in only names that begin with H.
    /// </summary>
    public class C0110_tagCCoinChange : GameNetPackBasic
    {
        [DWORD] public int CoinCnt;
    }

    public class C0113_tagCSaveCard : GameNetPackBasic
    {
        [BYTE] public short CardType;
        [Chars(StrWriteLen.BYTE)] public string CardNo;
        [Chars(StrWriteLen.BYTE)] public string CardPass;
        /// <summary>
        /// These two carry no width attribute, and the texts do not refer to them by name, unlike
        /// NameLen in H0112.
        /// </summary>
        public ushort CardNoLen, CardPassLen;
    }

    public class C0114_tagCChangePassword : GameNetPackBasic
    {
        [Chars(StrWriteLen.BYTE)] public string OldPsw;
        [Chars(StrWriteLen.BYTE)] public string NewPsw;
        [Chars(StrWriteLen.BYTE)] public string PswLV2;
        public ushort OldPswLen, NewPswLen, PswLV2Len;
    }

    public class C0115_tagCCustomRefresh : GameNetPackBasic
    {
        [Chars(StrWriteLen.BYTE)] public string Refresh;
        public ushort RefreshLen;
    }

    public class C0116_tagCServerMergeInfoAnswer : GameNetPackBasic
    {
        [BYTE] public short ChooseIndex;
    }

    public class C0117_tagCServerMergePlayerRenameAnswer : GameNetPackBasic
    {
        [Chars(15)] public string Name;
    }

    public class C0118_tagCServerMergeAskRenameAnswer : GameNetPackBasic
    {
        [BYTE] public short IsRename;
    }

    public class C011A_tagGetNewGuyCountBackwardsAward : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class C011B_tagCJoinAction : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class C0120_tagCClientMachineNote : GameNetPackBasic
    {
        [DWORD] public uint Key;
        [WORD] public ushort DataLen;
        /// <summary>
        /// The length is an attributed field of its own here, so DataLen and Data have to agree
        /// when the record is filled. The two bytes of DataLen allow at most 65535.
        /// </summary>
        [Chars(nameof(DataLen))] public string Data;
    }

    public class C0121_tagCClientUserNote : GameNetPackBasic
    {
        [DWORD] public int Key;
        [Chars(StrWriteLen.WORD)] public string Data;
        public short DataLen;
    }

    public class C0122_tagCCheckSecurityCard : GameNetPackBasic
    {
        [BYTE] public short Token;
        [Chars(7)] public string PosList;
    }

    public class C0124_tagCAccessLogin : GameNetPackBasic
    {
        /// <summary>
        /// Both texts have fixed widths, so the record's fields take 256 + 18 + 4 + 1 = 279 bytes,
        /// however short the token is.
        /// </summary>
        [Chars(256)] public string AccessToken;
        [Chars(18)] public string MAC;
        [DWORD] public uint Version;
        [BYTE] public byte LineNO;
    }
}
