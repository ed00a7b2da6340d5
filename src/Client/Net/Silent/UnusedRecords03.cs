/// <summary>
/// Records with the commands 0x0300 to 0x03FF, about a player's state. They exist in the protocol, but no feature of this client uses them.
/// </summary>
public static class UnusedRecords03
{
    public class H0301_tagPlayerBuffInit : GameNetPackBasic
    {
        [BYTE] public short BuffCount;
        /// <summary>
        /// The type is stated once, before the list, so the buffs of one record share it. The buff
        /// elements in H0409_tagAreaPlayerInfo carry a type of their own instead.
        /// </summary>
        [BYTE] public ushort BuffType;
        /// <summary>
        /// Many takes its element count from the named field. With BuffCount 3 there are three
        /// elements of 2 + 4 bytes by their attributes, 18 bytes together; with 0 there are none.
        /// </summary>
        [Many(nameof(BuffCount))] public tagPlayerBuff[] Buffs;

        public class tagPlayerBuff
        {
            [WORD] public short SkillID;
            [DWORD] public int RemainTime;
        }
    }

    /// <summary>
    /// Derives from the non-generic DtcBasic with an empty body, so it adds no handling of its own.
    /// A handler that needs the fields takes the record type as a type argument and overrides Done,
    /// as DTC030F_tagLearnSkill does.
    /// </summary>
    public class DTC0301_tagPlayerBuffInit : DtcBasic;

    public class H0302_tagSkillInit : GameNetPackBasic
    {
        [BYTE] public ushort SkillCount;
        /// <summary>
        /// The elements are bare 16-bit numbers, so the count field is handed to WORD itself and no
        /// element class is needed. SkillCount 4 gives four numbers, 8 bytes.
        /// </summary>
        [WORD(nameof(SkillCount))] public short[] SkillID;
    }

    public class DTC0302_tagSkillInit : DtcBasic;

    public class H0307_tagRoleMissionUpdate : GameNetPackBasic
    {
        [DWORD] public int MissionID;
        [BYTE] public ushort DetailLen;
        /// <summary>
        /// The link runs through DetailLen, not through this field's own name, so the differing
        /// spelling has no effect on how the length is found.
        /// </summary>
        [Chars(nameof(DetailLen))] public string Detai;
    }

    public class DTC0307_tagRoleMissionUpdate : DtcBasic;

    public class H0308_tagResetAllSkill : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class DTC0308_tagResetAllSkill : DtcBasic;

    public class H030F_tagLearnSkill : GameNetPackBasic
    {
        [DWORD] public int SkillID;
    }

    public class DTC030F_tagLearnSkill : DtcBasic<H030F_tagLearnSkill>
    {
        /// <summary>
        /// Being static, the event keeps its subscribers reachable until they unsubscribe, so a
        /// short-lived object must remove its handler. It is null while nobody listens.
        /// </summary>
        public static event Action? LearnSkillEvent;
        /// <summary>
        /// The event takes no arguments, so SkillID is dropped here: a subscriber learns that the
        /// record arrived, but not which skill it named. Passing the id on would change the event's
        /// type and every handler signature.
        /// </summary>
        public override void Done(H030F_tagLearnSkill record) => Signals.RaiseEach(LearnSkillEvent);
    }

    public class H0312_tagRoleRefreshClear : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class DTC0312_tagRoleRefreshClear : DtcBasic;

    public class H0313_tagSetBackpackItemCount : GameNetPackBasic
    {
        [WORD] public short Count;
    }

    public class DTC0313_tagSetBackpackItemCount : DtcBasic;

    public class H0315_tagClientOpenFrm : GameNetPackBasic
    {
        [BYTE] public ushort MsgLen;
        [Chars(nameof(MsgLen))] public string Msg;
    }

    public class DTC0315_tagClientOpenFrm : DtcBasic;

    public class H0317_tagFamilyWarTime : GameNetPackBasic
    {
        [DWORD] public int VSFamilyID;
        [BYTE] public ushort VSFamilyNameLen;
        [Chars(nameof(VSFamilyNameLen))] public string VSFamilyName;
        /// <summary>
        /// Its position depends on VSFamilyNameLen, since the name lies between it and the fixed
        /// fields at the front.
        /// </summary>
        [BYTE] public short RemainDate;
    }

    public class DTC0317_tagFamilyWarTime : DtcBasic;

    public class H0318_tagTruckPosQuery : GameNetPackBasic
    {
        /// <summary>
        /// One WORD covers the three fields, 6 bytes together. As signed shorts they hold values up
        /// to 32767.
        /// </summary>
        [WORD] public short MapID, PosX, PosY;
    }

    public class DTC0318_tagTruckPosQuery : DtcBasic;

    public class H0321_tagFBBillboard : GameNetPackBasic
    {
        /// <summary>
        /// These two values stand before the count and outside the list, so they occur once per
        /// record, however many players follow.
        /// </summary>
        [WORD] public short PlayerBillboard, PlayerPoint;
        [BYTE] public ushort BillboardCount;
        /// <summary>
        /// The elements contain names of varying length, so they differ in size. Element 2 can be
        /// found only by reading elements 0 and 1 first, not by multiplying an index by a fixed
        /// size.
        /// </summary>
        [Many(nameof(BillboardCount))] public tagFBBillboardPlayer[] FBBillboardPlayer;

        public class tagFBBillboardPlayer
        {
            [DWORD] public int PlayerID;
            [BYTE] public ushort PlayerNameLen;
            [Chars(nameof(PlayerNameLen))] public string PlayerName;
            [BYTE] public short Country;
            [DWORD] public int Point;
        }
    }

    public class DTC0321_tagFBBillboard : DtcBasic;

    public class H0322_tagGameFbEvent : GameNetPackBasic
    {
        [BYTE] public ushort GameFbCount;
        /// <summary>
        /// Lists are nested two deep: each tagGameFb brings its own LineCount and lines. With two
        /// entries of 3 and 1 lines, the first entry's three lines come before the second entry's
        /// MapID.
        /// </summary>
        [Many(nameof(GameFbCount))] public tagGameFb[] GameFb;

        public class tagGameFb
        {
            [WORD] public short MapID, FbInfoLen;
            [Chars(nameof(FbInfoLen))] public string FbInfo;
            [WORD] public ushort LineCount;
            /// <summary>
            /// nameof(LineCount) refers to the count inside this element, not to GameFbCount of the
            /// outer record, so each entry can have a different number of lines.
            /// </summary>
            [Many(nameof(LineCount))] public tagGameFbLine[] GameFbLine;
        }

        /// <summary>
        /// Declared beside tagGameFb rather than inside it, although tagGameFb is what holds the
        /// array. Its three WORD fields make 6 bytes per line.
        /// </summary>
        public class tagGameFbLine
        {
            [WORD] public short LineID, PlayerCnt, MaxPlayerCnt;
        }
    }

    public class DTC0322_tagGameFbEvent : DtcBasic;

    public class H0323_tagShowFbBillboard : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class DTC0323_tagShowFbBillboard : DtcBasic;

    public class H0324_tagFabaoTiLianResult : GameNetPackBasic
    {
        [BYTE] public short Result;
    }

    public class DTC0324_tagFabaoTiLianResult : DtcBasic;

    public class H0325_tagForgetWarehousePsw : GameNetPackBasic
    {
        /// <summary>
        /// Year and month are WORD but the day is BYTE, so each date takes 2 + 2 + 1 = 5 bytes.
        /// That change of width is why a date needs two declarations, and regrouping them by type
        /// would change the field order.
        /// </summary>
        [WORD] public short StartYear, StartMonth;
        [BYTE] public short StartDate;
        [WORD] public short EndYear, EndMonth;
        [BYTE] public short EndDate;
    }

    public class DTC0325_tagForgetWarehousePsw : DtcBasic;

    public class H0326_tagFamilyNameRefresh : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [BYTE] public ushort FamilyNameLen;
        [Chars(nameof(FamilyNameLen))] public string FamilyName;
    }

    public class DTC0326_tagFamilyNameRefresh : DtcBasic;

    public class H0327_tagScreenDirection : GameNetPackBasic
    {
        [WORD] public ushort PosCount;
        /// <summary>
        /// PosCount is a WORD, so the list may hold up to 65535 positions. At 4 bytes each, 10
        /// positions take 40 bytes after the count.
        /// </summary>
        [Many(nameof(PosCount))] public tagScreenDirectionPos[] PosList;

        public class tagScreenDirectionPos
        {
            [WORD] public short PosX, PosY;
        }
    }

    public class DTC0327_tagScreenDirection : DtcBasic;

    public class H0328_tagReincarnationOK : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class DTC0328_tagReincarnationOK : DtcBasic;

    public class H0329_tagOfflineTimeRefresh : GameNetPackBasic
    {
        [DWORD] public int LastOfflineTime, OfflineTimeTotal;
    }

    public class DTC0329_tagOfflineTimeRefresh : DtcBasic;

    public class H032A_tagOfflineTimeQueryResult : GameNetPackBasic
    {
        [DWORD] public int OfflineTimeTotal;
    }

    public class DTC032A_tagOfflineTimeQueryResult : DtcBasic<H032A_tagOfflineTimeQueryResult>
    {
        /// <summary>
        /// Subscribers receive the total as an int and so don't need the record. The event is
        /// static, so handlers stay attached until they are removed.
        /// </summary>
        public static event Action<int>? OfflineTimeQueryResultEvent;
        /// <summary>
        /// Hands the current subscriber list and the one value to Signals.RaiseEach. Delegates are
        /// immutable, so a handler added while the event is being raised isn't part of this round.
        /// </summary>
        public override void Done(H032A_tagOfflineTimeQueryResult record) => Signals.RaiseEach(OfflineTimeQueryResultEvent, record.OfflineTimeTotal);
    }

    public class H032B_tagDoubleExpQueryResult : GameNetPackBasic
    {
        [DWORD] public int SysTime, IncTime, FamilyTime;
    }

    public class DTC032B_tagDoubleExpQueryResult : DtcBasic;

    public class H032C_tagFightAssistantSystemRespond : GameNetPackBasic
    {
        [BYTE] public short StartOrEnd;
    }

    public class DTC032C_tagFightAssistantSystemRespond : DtcBasic;

    public class H032D_tagEnergyRefresh : GameNetPackBasic
    {
        [DWORD] public int Energy;
    }

    public class DTC032D_tagEnergyRefresh : DtcBasic;

    public class H032E_tagOpenBubble : GameNetPackBasic
    {
        [BYTE] public ushort MsgLen;
        [Chars(nameof(MsgLen))] public string Msg;
    }

    public class DTC032E_tagOpenBubble : DtcBasic;

    public class H032F_tagSalaryDetail : GameNetPackBasic
    {
        /// <summary>
        /// Five signed 16-bit values in a fixed order, 10 bytes together. They all have the same
        /// type, so swapping two names would still compile and would silently exchange their
        /// meanings.
        /// </summary>
        [WORD] public short MOnlineMinute, ReceivedSalary, LeftMinute, LeftSalary, CanReceiveSalary;
    }

    public class DTC032F_tagSalaryDetail : DtcBasic;

    public class H0331_tagFBSpecilSkillState : GameNetPackBasic
    {
        [WORD] public short Type;
        [BYTE] public short State;
    }

    public class DTC0331_tagFBSpecilSkillState : DtcBasic;

    public class H0332_tagProductionState : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [BYTE] public short State;
    }

    public class DTC0332_tagProductionState : DtcBasic;

    public class H0333_tagHPlayerInFamilyInfoRefresh : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [BYTE] public short FamilyNameLen;
        /// <summary>
        /// The name is followed by FamilyMemberLV, unlike in H0326_tagFamilyNameRefresh, which ends
        /// with the name. The two records aren't interchangeable even though both begin with
        /// PlayerID and a byte-wide length.
        /// </summary>
        [Chars(nameof(FamilyNameLen))] public string FamilyName;
        [BYTE] public short FamilyMemberLV;
    }

    public class DTC0333_tagHPlayerInFamilyInfoRefresh : DtcBasic;

    public class H0334_tagPrestigeRewardState : GameNetPackBasic
    {
        /// <summary>
        /// Signed here, while C0334_tagCGetPrestigeReward declares RewardMark as uint. Copying a
        /// mark into that request needs a cast that keeps the 32 bits.
        /// </summary>
        [DWORD] public int RewardMark;
        [BYTE] public short HasGetSalary;
    }

    public class DTC0334_tagPrestigeRewardState : DtcBasic;

    public class H0338_tagFBEventList : GameNetPackBasic
    {
        [BYTE] public ushort EventCount;
        /// <summary>
        /// Each element is three DWORD values, 12 bytes. With the byte-wide EventCount at its limit
        /// of 255, the list takes 3060 bytes.
        /// </summary>
        [Many(nameof(EventCount))] public tagFBEventDetail[] EventList;

        public class tagFBEventDetail
        {
            [DWORD] public int FBID, CurCount, MaxCount;
        }
    }

    public class DTC0338_tagFBEventList : DtcBasic;

    public class H0339_tagExpTaskInfo : GameNetPackBasic
    {
        [DWORD] public int LeftCount;
    }

    public class DTC0339_tagExpTaskInfo : DtcBasic;

    public class H033A_tagPlayerRecallInfo : GameNetPackBasic
    {
        [WORD] public short RecallCount;
        [DWORD] public int ReceiveFlag;
    }

    public class DTC033A_tagPlayerRecallInfo : DtcBasic;

    public class H033B_tagPlayerBeRecalledInfo : GameNetPackBasic
    {
        [DWORD] public int Time;
    }

    public class DTC033B_tagPlayerBeRecalledInfo : DtcBasic;

    public class H033C_tagSendInviteCode : GameNetPackBasic
    {
        /// <summary>
        /// An int, although C033E_tagCBeRecalledInviteCode holds its InviteCode as uint. The bits
        /// of 3000000000 read as -1294967296 here, so convert to uint before showing or comparing a
        /// code in that range.
        /// </summary>
        [DWORD] public int InviteCode;
    }

    public class DTC033C_tagSendInviteCode : DtcBasic;

    public class H033D_tagRoleSkillProficiencyRefresh : GameNetPackBasic
    {
        [DWORD] public int SkillID, Value;
    }

    public class DTC033D_tagRoleSkillProficiencyRefresh : DtcBasic;

    public class C0301_tagCAddPoint : GameNetPackBasic
    {
        [BYTE] public byte Type;
        /// <summary>
        /// The width allows points from 0 to 65535, and being unsigned, the field can't express
        /// taking points back.
        /// </summary>
        [WORD] public ushort Point;
    }

    public class C0302_tagCSit : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class C0306_tagCSetHPRestore : GameNetPackBasic
    {
        [BYTE] public byte Value;
    }

    public class C0307_tagCSetMPRestore : GameNetPackBasic
    {
        [BYTE] public byte Value;
    }

    public class C0308_tagCOpenMap : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class C030B_tagCSetMoneyType : GameNetPackBasic
    {
        [BYTE] public byte Type, MoneyType;
    }

    public class C030C_tagCStartGameEvent : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class C030D_tagCShowFace : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class C030E_tagCHorseFastMove : GameNetPackBasic
    {
        [BYTE] public byte IsFastMove;
    }

    public class C030F_tagCHideMask : GameNetPackBasic
    {
        [BYTE] public byte IsHide;
    }

    public class C0311_tagCUseMakeStove : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class C0312_tagCGetFamilyWarTime : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class C0313_tagCGetTruckPos : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class C0314_tagCMoveToTruckPos : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class C0315_tagCRemoteIdentify : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class C0316_tagCGetFBState : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class C0317_tagCWatchStoreItem : GameNetPackBasic
    {
        /// <summary>
        /// Four one-byte indexes, in the same order as those that open H0716_tagWatchStoreItemList.
        /// A listing can therefore be matched to a request by comparing all four.
        /// </summary>
        [BYTE] public byte AreaIndex, MenuIndex, TypeIndex, PageIndex;
    }

    public class C0318_tagCBuyStoreItem : GameNetPackBasic
    {
        /// <summary>
        /// Repeats the four indexes of C0317_tagCWatchStoreItem and adds ItemInPage. The request
        /// names a position in the store and carries no item id, so it depends on the page layout
        /// the position was taken from.
        /// </summary>
        [BYTE] public byte AreaIndex, MenuIndex, TypeIndex, PageIndex, ItemInPage;
        [WORD] public ushort Count;
    }

    public class C0319_tagCFbHelp : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class C0320_tagCGetFbGameEvent : GameNetPackBasic
    {
        /// <summary>
        /// A short, unlike the byte Type of the neighbouring requests, but the attribute is still
        /// BYTE. Keep values within 0 to 255, because the wider field accepts more than one byte
        /// can carry.
        /// </summary>
        [BYTE] public short Type;
    }

    public class C0322_tagCCancelSummon : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class C0323_tagCRepairAll : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class C0324_tagCImpeach : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        /// <summary>
        /// The argument is a length width instead of a field name, so no separate length field is
        /// linked to the text. A byte-wide length covers at most 255.
        /// </summary>
        [Chars(StrWriteLen.BYTE)] public string Msg;
        /// <summary>
        /// Uses a WORD length where Msg uses a BYTE, so this text may run to 65535. Exchanging the
        /// two arguments would change the layout of everything after PlayerID.
        /// </summary>
        [Chars(StrWriteLen.WORD)] public string Talk;
        /// <summary>
        /// Neither length carries a layout attribute, and neither is named by the Chars attributes
        /// above. Setting them isn't how the two text lengths are chosen in this record.
        /// </summary>
        public ushort MsgLen, TalkLen;
    }

    public class C0325_tagCAutoRepairItem : GameNetPackBasic
    {
        [BYTE] public byte ItemIndex;
    }

    public class C0326_tagCUserLVUp : GameNetPackBasic
    {
        [BYTE] public byte Reserved;
    }

    public class C032B_tagCDoubleExp : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class C032C_tagFightAssistantSystem : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    /// <summary>
    /// Has no fields of its own, so the request consists of its command and whatever
    /// GameNetPackBasic contributes. The same holds for the other requests declared without a body.
    /// </summary>
    public class C032D_tagCQuerySalaryDetail : GameNetPackBasic;

    public class C032E_tagCReceiveSalary : GameNetPackBasic;

    public class C0330_tagCUpdateFineSoulSlot : GameNetPackBasic;

    public class C0331_tagCFBSpecilSkill : GameNetPackBasic
    {
        /// <summary>
        /// Same order and widths as H0331_tagFBSpecilSkillState, a WORD and then a BYTE, but
        /// unsigned. The signed field there holds a Type only up to 32767.
        /// </summary>
        [WORD] public ushort Type;
        [BYTE] public byte State;
    }

    public class C0332_tagCProductionActive : GameNetPackBasic
    {
        [BYTE] public byte State;
    }

    public class C0333_tagCStartProduce : GameNetPackBasic
    {
        [BYTE] public byte Type;
        /// <summary>
        /// The two DWORD values sit between single bytes, giving 1 + 4 + 4 + 1 + 1 = 11 bytes.
        /// Moving UseBind and AutoBuy up beside Type would shift ItemID and Count.
        /// </summary>
        [DWORD] public uint ItemID, Count;
        [BYTE] public byte UseBind, AutoBuy;
    }

    public class C0334_tagCGetPrestigeReward : GameNetPackBasic
    {
        [BYTE] public byte Type;
        [DWORD] public uint RewardMark;
    }

    public class C0336_tagCPlayerDelDienstgrad : GameNetPackBasic
    {
        [DWORD] public uint GradID;
    }

    public class C0338_tagCReqFBEventList : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class C0339_tagCReqExpTaskInfo : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class C033A_tagCSetSignature : GameNetPackBasic
    {
        /// <summary>
        /// A literal number makes this a text field of fixed size, with no length field in the
        /// record. The 101 is part of the layout, so changing it alters the record's size.
        /// </summary>
        [Chars(101)] public string Signature;
    }

    public class C033B_tagCSetPlayerInfo : GameNetPackBasic
    {
        /// <summary>
        /// The texts in this record have fixed sizes, so the fields after them keep constant
        /// positions however short the entered values are. Longer input can't be given more room
        /// without changing the layout.
        /// </summary>
        [Chars(15)] public string szName;
        [Chars(3)] public string szSex;
        /// <summary>
        /// The one numeric field, placed between the texts. It is binary, whereas Birthday and QQ
        /// travel as text.
        /// </summary>
        [WORD] public short Age;
        [Chars(21)] public string Birthday;
        [Chars(19)] public string QQ;
        [Chars(41)] public string Mail;
        [Chars(11)] public string Province;
        [Chars(11)] public string City;
    }

    public class C033C_tagCReceiveRecallReward : GameNetPackBasic
    {
        [WORD] public short RecallCount;
    }

    public class C033D_tagCReceiveBeRecalledReward : GameNetPackBasic;

    public class C033E_tagCBeRecalledInviteCode : GameNetPackBasic
    {
        [DWORD] public uint InviteCode;
    }

    public class C033F_tagCRequestInviteCode : GameNetPackBasic;

    /// <summary>
    /// The argument repeats the command number in the class name. Keep the two in step, since the
    /// attribute takes a plain number and the compiler can't check it against the name.
    /// </summary>
    [Wrapped(0x03FE)]
    public class C03FE_tagCFakePack : GameNetPackBasic
    {
        [WORD] public ushort MsgLen;
        [Chars(nameof(MsgLen))] public string Msg;
    }
}
