/// <summary>
/// Records with the commands 0xA800 to 0xA8FF, about match results, dungeon rewards and shops. They exist in the protocol, but no feature of this
/// client uses them.
/// </summary>
public static class UnusedRecordsA8
{
    public class HA801_tagPyVsRoomSuperVsResult : GameNetPackBasic
    {
        [BYTE] public ushort Count;
        [Many(nameof(Count))] public tagVsResult[] Resul;

        /// <summary>
        /// The name lies in the middle of the entry, so WinCnt and Hurt move with PlayerNameLen.
        /// Apart from the name, an entry takes 1 + 1 + 1 + 4 = 7 bytes.
        /// </summary>
        public class tagVsResult
        {
            [BYTE] public short CampType;
            [BYTE] public ushort PlayerNameLen;
            [Chars(nameof(PlayerNameLen))] public string PlayerName;
            [BYTE] public short WinCnt;
            [DWORD] public int Hurt;
        }
    }

    public class HA802_tagPyVsRoomSuperBoutInfo : GameNetPackBasic
    {
        [BYTE] public short EvilWinCnt, JusticeWinCnt;
    }

    public class HA803_tagXHZBGateLV : GameNetPackBasic
    {
        [DWORD] public int GateLV;
    }

    public class HA804_tagXHZBRewardState : GameNetPackBasic
    {
        [BYTE] public short HadGetReward;
    }

    public class HA805_tagJLDGateLV : GameNetPackBasic
    {
        [DWORD] public int GateLV;
    }

    public class HA806_tagJLDRewardState : GameNetPackBasic
    {
        [BYTE] public short HadGetReward;
    }

    /// <summary>
    /// Describes one item, not a list: neither Count nor ItemCount sizes an array here. The fields
    /// take 2 + 12 + 2 + 1 = 17 bytes.
    /// </summary>
    public class HA807_tagPyFbSweepEnd : GameNetPackBasic
    {
        [WORD] public short Count;
        [DWORD] public int Exp, Money, ItemId;
        [WORD] public short ItemCount;
        [BYTE] public short ItemIsBind;
    }

    public class HA808_tagJXDPassPrizeInfo : GameNetPackBasic
    {
        [BYTE] public ushort PassPrizeInfoStrLen;
        [Chars(nameof(PassPrizeInfoStrLen))] public string PassPrizeInfoStr;
    }

    public class HA809_tagJZLDZFamilyPointBillboardInfo : GameNetPackBasic
    {
        /// <summary>
        /// Despite the Len in its name, this is the number of Billboard entries, not a length in
        /// bytes or characters. FamilyPoint and PlayerPoint stand between it and the list.
        /// </summary>
        [BYTE] public ushort RecordLen;
        [DWORD] public int FamilyPoint, PlayerPoint;
        [Many(nameof(RecordLen))] public tagJZLDZFamilyPointInfo[] Billboard;

        public class tagJZLDZFamilyPointInfo
        {
            [DWORD] public int FamilyID;
            [BYTE] public ushort FamilyNameLen;
            [Chars(nameof(FamilyNameLen))] public string FamilyName;
            [DWORD] public int Point;
        }
    }

    public class HA810_tagJZLDZDefendResult : GameNetPackBasic
    {
        [BYTE] public short Type;
        /// <summary>
        /// A full DWORD, although the name reads like a yes or no value. Reading one byte would
        /// leave three bytes behind.
        /// </summary>
        [DWORD] public int IsNextTimeDefendFamily;
    }

    public class HA811_tagMCFamilyManorRewardState : GameNetPackBasic
    {
        [BYTE] public short RewardState;
    }

    /// <summary>
    /// Has the same single byte as HA811, so the type is what tells which reward the state belongs
    /// to.
    /// </summary>
    public class HA812_tagMCFamilyContendTyrantRewardState : GameNetPackBasic
    {
        [BYTE] public short RewardState;
    }

    /// <summary>
    /// Two records in this class begin with HA815. This one is a single DWORD, and the other is a
    /// count with a list, so the right type must be chosen before the body is read.
    /// </summary>
    public class HA815_tagMCLingQiEquipBreakResult : GameNetPackBasic
    {
        [DWORD] public uint MakeItemID;
    }

    /// <summary>
    /// Adds no members to DtcBasic, so what it does with a record is what the base class does.
    /// </summary>
    public class DTCA815_tagMCLingQiEquipBreakResult : DtcBasic;

    public class HA815_tagMCMorvaneDecomposeResult : GameNetPackBasic
    {
        [BYTE] public byte Cnt;
        [Many(nameof(Cnt))] public tagMCMorvaneDecomposeItem[] ItemList;

        /// <summary>
        /// The element is a struct, unlike the other list entries in this class. A new array of it
        /// holds zeroed items instead of nulls, and a change made to a copy does not reach the
        /// array.
        /// </summary>
        public struct tagMCMorvaneDecomposeItem
        {
            [DWORD] public uint ItemID;
            /// <summary>
            /// ItemCnt and IsBind follow the DWORD, so an item takes 6 bytes. A Cnt of 2 gives 1 +
            /// 2 * 6 = 13 bytes of fields.
            /// </summary>
            [BYTE] public byte ItemCnt, IsBind;
        }
    }

    public class DTCA815_tagMCMorvaneDecomposeResult : DtcBasic;

    [Wrapped(0x03FE)]
    public class CA801_tagCMBuyVipLV : GameNetPackBasic
    {
        [BYTE] public byte VipType;
    }

    /// <summary>
    /// Both fields are DWORDs under one attribute, and ItemID has to stay the first of the two.
    /// </summary>
    [Wrapped(0x03FE)]
    public class CA811_tagMCShoppingResult : GameNetPackBasic
    {
        [DWORD] public uint ItemID, ItemCnt;
    }
}
