/// <summary>
/// Records with the commands 0xA300 to 0xA3FF, about event rewards and equipment. They exist in the protocol, but no feature of this client uses
/// them.
/// </summary>
public static class UnusedRecordsA3
{
    public class HA301_tagPyOpenServerCampaignIsGiveAward : GameNetPackBasic
    {
        /// <summary>
        /// The wire type is one byte but the field is a short, so the full range 0 to 255 fits
        /// without turning negative. A wire value of 200 stays 200, where a signed byte would show
        /// -56.
        /// </summary>
        [BYTE] public short IsGiveAward, CampaignType;
    }

    public class HA302_tagPyActionHoliday : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class HA303_tagPyCanActionHolidayAward : GameNetPackBasic
    {
        [BYTE] public short CanAward;
    }

    public class HA304_tagPyActionHolidayPoint : GameNetPackBasic
    {
        [DWORD] public int Point;
    }

    public class HA305_tagPyMCCanRewardWorldLv : GameNetPackBasic
    {
        [BYTE] public short CanAward;
    }

    public class HA306_tagPyMCWorldAverageLv : GameNetPackBasic
    {
        [DWORD] public int WorldLv;
    }

    public class HA307_tagPyMCWorldLvExpRate : GameNetPackBasic
    {
        [DWORD] public int ExpRate;
    }

    /// <summary>
    /// Four texts come after a small counter, and each has its own length directly ahead of it. A
    /// new field belongs between two pairs, not inside one. BuyZhenQiPrizeCnt is a plain value and
    /// sizes none of the texts.
    /// </summary>
    public class HA310_tagGoldActionPrizeInfo : GameNetPackBasic
    {
        [WORD] public short BuyZhenQiPrizeCnt;
        [DWORD] public int DayUseGoldPrizeLen;
        [Chars(nameof(DayUseGoldPrizeLen))] public string DayUseGoldPrize;
        [DWORD] public int DayChargeGoldPrizeLen;
        [Chars(nameof(DayChargeGoldPrizeLen))] public string DayChargeGoldPrize;
        [DWORD] public int DayBuyZhenQiPrizeLen;
        [Chars(nameof(DayBuyZhenQiPrizeLen))] public string DayBuyZhenQiPrize;
        [DWORD] public int AllUseGoldPrizeLen;
        [Chars(nameof(AllUseGoldPrizeLen))] public string AllUseGoldPrize;
    }

    public class HA311_tagOpenGoldAction : GameNetPackBasic
    {
        /// <summary>
        /// One attribute covers the three fields, so each is four bytes wide, in the order they are
        /// named. The last one is also the length that ItemInfo refers to, so it has to stay ahead
        /// of the text.
        /// </summary>
        [DWORD] public int StartTime, EndTime, ItemInfoLen;
        [Chars(nameof(ItemInfoLen))] public string ItemInfo;
    }

    public class HA312_tagCloseGoldAction : GameNetPackBasic
    {
        [BYTE] public short ActionType;
    }

    public class HA313_tagOpenGleeGame : GameNetPackBasic
    {
        [DWORD] public int StartTime, EndTime;
    }

    public class HA314_tagPyHolidayOpenInfo : GameNetPackBasic
    {
        [DWORD] public int ExpRate, StarUpCostRate;
        [BYTE] public short DropRate;
    }

    public class HA315_tagDayUseGoldCnt : GameNetPackBasic
    {
        [DWORD] public int UseCnt;
    }

    public class HA316_tagActionUseGoldCnt : GameNetPackBasic
    {
        [BYTE] public short ActionType;
        [DWORD] public int UseCnt;
    }

    public class HA317_tagAllBoonActionOpenDate : GameNetPackBasic
    {
        [BYTE] public short OpenActionTypeCount;
        /// <summary>
        /// The attribute gets the name of the count field through nameof, so a rename that misses
        /// this link fails to compile. The count is one byte, which caps the list at 255 entries.
        /// </summary>
        [Many(nameof(OpenActionTypeCount))] public tagBoonActionDate[] ActionDateList;

        /// <summary>
        /// An entry has no fixed size. Six bytes, the four-byte length and two four-byte dates make
        /// 18 bytes, and the text comes on top. The place of the second entry therefore depends on
        /// the text of the first, so entries have to be walked in order.
        /// </summary>
        public class tagBoonActionDate
        {
            [BYTE] public short ActionType, IsHot, IsRebates, DisCount, Msg1, Msg2;
            [DWORD] public int Msg3Len;
            [Chars(nameof(Msg3Len))] public string Msg3Str;
            [DWORD] public int StartDate, EndDate;
        }
    }

    /// <summary>
    /// Has the same field layout as HA319: a byte, a four-byte length and a text. The bytes alone
    /// cannot tell the two apart, so the record type must be known first.
    /// </summary>
    public class HA318_tagBoonActionCanGetPrice : GameNetPackBasic
    {
        [BYTE] public short ActionType;
        [DWORD] public int PrizeLen;
        [Chars(nameof(PrizeLen))] public string CanGetPrize;
    }

    public class HA319_tagBoonActionPriceInfo : GameNetPackBasic
    {
        [BYTE] public short ActionType;
        [DWORD] public int PrizeLen;
        [Chars(nameof(PrizeLen))] public string PrizeInfoStr;
    }

    /// <summary>
    /// HA316, HA320 and HA321 share one layout, a byte and then a DWORD, or 5 bytes. They differ in
    /// the meaning of the number, not in its form.
    /// </summary>
    public class HA320_tagBoonActionChargeTotalCnt : GameNetPackBasic
    {
        [BYTE] public short ActionType;
        [DWORD] public int ChargeCnt;
    }

    public class HA321_tagBoonActionUseTotalCnt : GameNetPackBasic
    {
        [BYTE] public short ActionType;
        [DWORD] public int UseCnt;
    }

    public class HA322_tagOnlineGiftDownCount : GameNetPackBasic
    {
        [DWORD] public int NextGiftsRemainSec;
    }

    public class HA323_tagOnlineGift : GameNetPackBasic
    {
        [BYTE] public ushort Count;
        /// <summary>
        /// Entries have a fixed size by their declared widths: 4 bytes for ItemId and 1 for
        /// ItemCount. A Count of 3 gives 1 + 3 * 5 = 16 bytes of fields, and a Count of 0 leaves
        /// the count byte alone.
        /// </summary>
        [Many(nameof(Count))] public tagOnlineGiftInfo[] OnlineGift;

        public class tagOnlineGiftInfo
        {
            [DWORD] public int ItemId;
            [BYTE] public short ItemCount;
        }
    }

    public class HA324_tagAllDiscountInfo : GameNetPackBasic
    {
        [BYTE] public short IsAllDiscountOpen;
        [DWORD] public int StartDate, EndDate;
        /// <summary>
        /// The discount is split over two single bytes, so no floating-point value is in the
        /// record. Both parts are needed to rebuild it.
        /// </summary>
        [BYTE] public short DisCountInteger, DisCountDecimal;
    }

    public class HA330_tagMCNotifySevenDayCampaignState : GameNetPackBasic
    {
        [DWORD] public int FirstOpenServerTime;
        [BYTE] public short NeedShow;
    }

    public class HA331_tagMCNotifySevenDayGetRewardInfo : GameNetPackBasic
    {
        [BYTE] public short Count;
        /// <summary>
        /// The count comes first because the entries carry no end mark of their own. Two entries
        /// take 1 + 2 * 5 = 11 bytes of fields.
        /// </summary>
        [Many(nameof(Count))] public tagSevenDayGetRewardInfo[] GetRewardInfoList;

        public class tagSevenDayGetRewardInfo
        {
            [BYTE] public short CampaignID;
            [DWORD] public int GetRewardInfo;
        }
    }

    public class HA332_tagMCNotifySevenDayCampaignExpandData : GameNetPackBasic
    {
        [BYTE] public ushort Count;
        [Many(nameof(Count))] public tagSevenDayCampaignExpandData[] ExpandDataList;

        /// <summary>
        /// Sizes work on two levels: the outer Count says how many entries there are, and the Len
        /// inside an entry covers that entry's text alone. Len is a WORD, so one text may be far
        /// longer than a byte length would allow.
        /// </summary>
        public class tagSevenDayCampaignExpandData
        {
            [BYTE] public short CampaignID;
            [WORD] public ushort Len;
            [Chars(nameof(Len))] public string ExpandData;
        }
    }

    public class HA333_tagMCNotifyActivityOpenOrClose : GameNetPackBasic
    {
        [BYTE] public ushort ActivityIdLen;
        [Chars(nameof(ActivityIdLen))] public string ActivityId;
        /// <summary>
        /// State comes after the text, so its position moves with ActivityIdLen. It cannot be
        /// reached at a fixed offset.
        /// </summary>
        [BYTE] public short State;
    }

    public class HA335_tagMCAnswerCYDRRet : GameNetPackBasic
    {
        [DWORD] public int AnswertRet;
        [BYTE] public short CurAnswerCnt, TotalSubjectCnt;
        [WORD] public short Point;
    }

    public class HA336_tagMCNotifyCYDRSubject : GameNetPackBasic
    {
        [WORD] public short SubjectIndex;
    }

    public class HA337_tagMCIsCanJoinCYDR : GameNetPackBasic
    {
        [BYTE] public short IsCanJoin;
    }

    public class HA338_tagMCNotifyAfterMergeDBCampaignState : GameNetPackBasic
    {
        [DWORD] public int MergeDBCampaignTime;
        [BYTE] public short IsShow;
    }

    public class HA339_tagMCNotifyTurntableRebateInfo : GameNetPackBasic
    {
        [BYTE] public short InfoType;
        [DWORD] public int RoratedCnt;
        [BYTE] public short RewardState;
    }

    public class HA340_tagMCNotifyConSumerDrawInfo : GameNetPackBasic
    {
        /// <summary>
        /// ItemCount is a DWORD here but a single byte in the entries of HA323, so the two item
        /// layouts cannot share one type.
        /// </summary>
        [DWORD] public int ItemId, ItemCount;
        [BYTE] public short BoxIndex, OpenCnt;
    }

    public class HA341_tagMCNotifyConSumerDrawCostGoldValue : GameNetPackBasic
    {
        [DWORD] public int TotalCostValue;
        [BYTE] public short CanDrawCnt;
    }

    [Wrapped(0x03FE)]
    public class CA313_tagCMItemDecompound : GameNetPackBasic
    {
        [BYTE] public byte Index;
    }

    [Wrapped(0x03FE)]
    public class CA317_tagCMSuitCompose : GameNetPackBasic
    {
        [BYTE] public byte SuiteType, EquipPlace;
    }

    /// <summary>
    /// The other CA records in this class carry a Wrapped attribute, and this one does not. Keep
    /// that difference in mind when copying one of them as a pattern.
    /// </summary>
    public class CA318_tagCMLingQiEquipBreak : GameNetPackBasic
    {
        [DWORD] public uint ItemID;
    }

    [Wrapped(0x03FE)]
    public class CA324_tagCMEquipEvolve : GameNetPackBasic
    {
        [BYTE] public byte PackType;
        [WORD] public ushort ItemIndex;
        /// <summary>
        /// This byte has its own declaration because the order of the fields matters. Joined to
        /// PackType above, it would move ahead of ItemIndex. As declared, the fields take 1 + 2 + 1
        /// = 4 bytes.
        /// </summary>
        [BYTE] public byte IsAutoBuy;
    }

    [Wrapped(0x03FE)]
    public class CA32F_tagCMTrialExchange : GameNetPackBasic
    {
        [DWORD] public uint ID;
    }

    [Wrapped(0x03FE)]
    public class CA330_tagCMEquipMorvaneItem : GameNetPackBasic
    {
        [BYTE] public byte EquipIndex, ItemIndex;
    }

    /// <summary>
    /// Names just the equipment, while CA330 above also has an ItemIndex as a second byte.
    /// </summary>
    [Wrapped(0x03FE)]
    public class CA331_tagCMUnEquipMorvaneItem : GameNetPackBasic
    {
        [BYTE] public byte EquipIndex;
    }

    [Wrapped(0x03FE)]
    public class CA332_tagCMMorvaneEquipDecompose : GameNetPackBasic
    {
        /// <summary>
        /// Sizes both arrays below, so a caller has to give them the same length and set this to
        /// that length. One byte limits them to 255 entries.
        /// </summary>
        [BYTE] public byte Count;
        [WORD(nameof(Count))] public ushort[] IndexList;
        /// <summary>
        /// Runs in parallel with IndexList: entry i here belongs with entry i there. The arrays are
        /// stored one after the other, not as pairs. With a Count of 3 the fields take 1 + 3 * 2 +
        /// 3 * 4 + 1 = 20 bytes.
        /// </summary>
        [DWORD(nameof(Count))] public uint[] ItemIDList;
        [BYTE] public byte IsAuto;
    }
}
