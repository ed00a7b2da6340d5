using Vexal.UI;

/// <summary>Claimed level gifts and claimed VIP level gifts as bit sets.</summary>
public class HA30B_tagMCPlayerLVAwardGetRecord : GameNetPackBasic
{
    [DWORD] public uint LVAwardGetRecord, VIPAwardRecord;
}

public class DTCA30B_tagMCPlayerLVAwardGetRecord : DtcBasic<HA30B_tagMCPlayerLVAwardGetRecord>
{
    public override void Done(HA30B_tagMCPlayerLVAwardGetRecord record) => LevelGiftModel.Instance.UpdateGetGift(record);
}

public class HA318_tagMCFreeGoodsInfo : GameNetPackBasic
{
    [DWORD] public uint OpenTime;
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMCFreeGoods[] FreeGoodsList;

    public class tagMCFreeGoods
    {
        [BYTE] public byte ID;
        [DWORD] public uint BuyState;
    }
}

public class DTCA318_tagMCFreeGoodsInfo : DtcBasic<HA318_tagMCFreeGoodsInfo>
{
    public override void Done(HA318_tagMCFreeGoodsInfo record) => NeedForWhiteModel.Instance.FreeGoodsInfo(record);
}

/// <summary>Investment plans: the player pays once and gets rewards back over days or levels.</summary>
public enum InvestType { None, Month, Vip, Gold }

/// <summary>One investment plan.</summary>
public class HA337_tagMCGoldInvestInfo : GameNetPackBasic
{
    [BYTE] public byte InvestType;
    [DWORD] public uint CurDay, InvestGold;
    [BYTE] public byte RewardRecordCnt;
    [Many(nameof(RewardRecordCnt))] public tagMCInvestReward[] InvestRewardList;

    public class tagMCInvestReward
    {
        [WORD] public ushort RewardIndex;
        [BYTE] public byte RewardValue;
    }
}

public class DTCA337_tagMCGoldInvestInfo : DtcBasic<HA337_tagMCGoldInvestInfo>
{
    public override void Done(HA337_tagMCGoldInvestInfo record)
    {
        VipInvestModel.Instance.SetServerInvestInfo(record);
        FairyJadeInvestmentModel.Instance.GetInfoSeriors(record);
        MonthWeekInvestModel.Instance.OnReceivePackage(record);
    }
}

/// <summary>How many times the player has bought each flash gift bag.</summary>
public class HAA13_tagMCFlashGiftbagPlayerInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMCFlashGiftbagBuyCount[] BuyCountList;

    public class tagMCFlashGiftbagBuyCount
    {
        [DWORD] public uint GiftbagID;
        [WORD] public ushort BuyCount;
    }
}

public class DTCAA13_tagMCFlashGiftbagPlayerInfo : DtcBasic<HAA13_tagMCFlashGiftbagPlayerInfo>
{
    public override void Done(HAA13_tagMCFlashGiftbagPlayerInfo record) => LimitedTimePackageItemClassModel.Instance.BuyCoutList(record);
}

public class HAA18_tagMCFlashSaleAppointmentInfo : GameNetPackBasic
{
    [BYTE] public byte IsAll;
    [WORD] public ushort GoodsCount;
    [Many(nameof(GoodsCount))] public tagMCFlashSaleAppointmentState[] GoodsList;

    public class tagMCFlashSaleAppointmentState
    {
        [DWORD] public uint GoodsMark;
        [BYTE] public byte State;
    }
}

public class DTCAA18_tagMCFlashSaleAppointmentInfo : DtcBasic<HAA18_tagMCFlashSaleAppointmentInfo>
{
    public override void Done(HAA18_tagMCFlashSaleAppointmentInfo record) => FlashRushToBuyModel.Instance.UpdateFlashSaleAppointmentInfo(record);
}

public class HAA25_tagMCDailyGiftbagInfo : GameNetPackBasic
{
    [BYTE] public byte GiftbagCount;
    [Many(nameof(GiftbagCount))] public tagMCDailyGiftbag[] GiftbagInfo;

    public class tagMCDailyGiftbag
    {
        [DWORD] public uint GiftID;
        [BYTE] public byte OrderInfoLen;
        [Chars(nameof(OrderInfoLen))] public string OrderInfo;
        [BYTE] public byte BuyCountLimit;
        [DWORD] public uint RMB;
        [BYTE] public byte GiftItemCount;
        [Many(nameof(GiftItemCount))] public tagMCDailyGiftbagItem[] ItemInfo;
    }

    public class tagMCDailyGiftbagItem
    {
        [DWORD] public uint ItemID;
        [WORD] public ushort ItemCount;
    }
}

public class DTCAA25_tagMCDailyGiftbagInfo : DtcBasic<HAA25_tagMCDailyGiftbagInfo>
{
    public override void Done(HAA25_tagMCDailyGiftbagInfo record) => DayPackageItemClassModel.Instance.DayGoodsInfo(record);
}

/// <summary>How many times the player has bought each daily gift bag.</summary>
public class HAA26_tagMCDailyGiftbagPlayerInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMCDailyGiftbagBuyCount[] BuyCountList;

    public class tagMCDailyGiftbagBuyCount
    {
        [DWORD] public uint GiftbagID;
        [WORD] public ushort BuyCount;
    }
}

public class DTCAA26_tagMCDailyGiftbagPlayerInfo : DtcBasic<HAA26_tagMCDailyGiftbagPlayerInfo>
{
    public override void Done(HAA26_tagMCDailyGiftbagPlayerInfo record) => DayPackageItemClassModel.Instance.DayGoodsPurchasing(record);
}

[Wrapped(0x03FE)]
public class CAA05_tagCMFlashSaleAppointment : GameNetPackBasic
{
    [DWORD] public uint GoodsID;
    [BYTE] public byte State;
}

[Wrapped(0x03FE)]
public class CA540_tagCMGoldInvest : GameNetPackBasic
{
    [BYTE] public byte InvestType;
    [DWORD] public uint InvestGold;
}

[Wrapped(0x03FE)]
public class CA541_tagCMGetInvestReward : GameNetPackBasic
{
    [BYTE] public byte InvestType, RewardIndex;
}

/// <summary>How many of each goods all players of the server have bought.</summary>
public class HA906_tagGCStoreServerBuyCntInfo : GameNetPackBasic
{
    [WORD] public ushort Count;
    [Many(nameof(Count))] public tagInfo[] InfoList;

    public class tagInfo
    {
        [DWORD] public uint GoodsID, BuyCnt;
    }
}

public class DTCA906_tagGCStoreServerBuyCntInfo : DtcBasic<HA906_tagGCStoreServerBuyCntInfo>
{
    public override void Done(HA906_tagGCStoreServerBuyCntInfo record) => FlashRushToBuyModel.Instance.UpdateFullSeverBuyInfo(record);
}

public class HAA16_tagMCSuperGiftInfo : GameNetPackBasic
{
    [DWORD] public uint StartTime;
}

public class DTCAA16_tagMCSuperGiftInfo : DtcBasic;

public class HAA11_tagMCSpringSaleInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [WORD] public ushort AdvanceMinutes;
    [BYTE] public byte ActivityTimeCount;
    [Many(nameof(ActivityTimeCount))] public tagMCSpringSaleTime[] ActivityTime;
    [BYTE] public byte IsDayReset;
    [WORD] public ushort LimitLV;
    [BYTE] public byte ShopCount;
    [Many(nameof(ShopCount))] public tagMCSpringSaleShop[] ShopInfo;

    public class tagMCSpringSaleTime
    {
        [Chars(5)] public string StartTime;
        [Chars(5)] public string EndtTime;
    }

    public class tagMCSpringSaleShop
    {
        [BYTE] public byte GiftbagCount;
        [Many(nameof(GiftbagCount))] public tagMCSpringSaleGiftbag[] GiftbagInfo;
    }

    public class tagMCSpringSaleGiftbag
    {
        [DWORD] public uint GiftID;
        [BYTE] public byte BuyCountLimit, MoneyType;
        [DWORD] public uint MoneyNumber, MoneyOriginal;
        [BYTE] public byte GiftItemCount;
        [Many(nameof(GiftItemCount))] public tagMCSpringSaleItem[] ItemInfo;
    }

    public class tagMCSpringSaleItem
    {
        [DWORD] public uint ItemID;
        [WORD] public ushort ItemCount;
        [BYTE] public byte IsBind, IsMainItem;
    }
}

public class DTCAA11_tagMCSpringSaleInfo : DtcBasic<HAA11_tagMCSpringSaleInfo>
{
    public override void Done(HAA11_tagMCSpringSaleInfo record) => OperationTimeHepler.Instance.UpdateFlashSale(record);
}

public class HAA12_tagMCFlashGiftbagInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [WORD] public ushort AdvanceMinutes;
    [BYTE] public byte ActivityTimeCount;
    [Many(nameof(ActivityTimeCount))] public tagMCFlashGiftbagTime[] ActivityTime;
    [BYTE] public byte IsDayReset;
    [WORD] public ushort LimitLV;
    [BYTE] public byte GiftbagTypeCount;
    [Many(nameof(GiftbagTypeCount))] public tagMCFlashGiftbagType[] GiftbagTypeInfo;

    public class tagMCFlashGiftbagTime
    {
        [Chars(5)] public string StartTime;
        [Chars(5)] public string EndtTime;
    }

    public class tagMCFlashGiftbagType
    {
        [BYTE] public byte GiftbagCount;
        [Many(nameof(GiftbagCount))] public tagMCFlashGiftbag[] GiftbagInfo;
    }

    public class tagMCFlashGiftbag
    {
        [DWORD] public uint GiftID;
        [BYTE] public byte OrderInfoLen;
        [Chars(nameof(OrderInfoLen))] public string OrderInfo;
        [BYTE] public byte BuyCountLimit;
        [DWORD] public uint RMB, RMBOriginal;
        [BYTE] public byte GiftItemCount;
        [Many(nameof(GiftItemCount))] public tagMCFlashGiftbagItem[] ItemInfo;
    }

    public class tagMCFlashGiftbagItem
    {
        [DWORD] public uint ItemID;
        [WORD] public ushort ItemCount;
        [BYTE] public byte IsBind, IsMainItem;
    }
}

public class DTCAA12_tagMCFlashGiftbagInfo : DtcBasic<HAA12_tagMCFlashGiftbagInfo>
{
    public override void Done(HAA12_tagMCFlashGiftbagInfo record) => OperationTimeHepler.Instance.UpdateGiftPackage(record);
}

public class HAA17_tagMCFlashSaleInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [WORD] public ushort AdvanceMinutes;
    [BYTE] public byte ActivityTimeCount;
    [Many(nameof(ActivityTimeCount))] public tagMCFlashSaleTime[] ActivityTime;
    [BYTE] public byte IsDayReset;
    [WORD] public ushort LimitLV;
    [BYTE] public byte ShopCount;
    [Many(nameof(ShopCount))] public tagMCFlashSaleShop[] ShopInfo;

    public class tagMCFlashSaleTime
    {
        [Chars(5)] public string StartTime;
        [Chars(5)] public string EndtTime;
    }

    public class tagMCFlashSaleShop
    {
        [BYTE] public byte DayIndex, TimeIndex, GiftbagCount;
        [Many(nameof(GiftbagCount))] public tagMCFlashSaleGiftbag[] GiftbagInfo;
    }

    public class tagMCFlashSaleGiftbag
    {
        [DWORD] public uint GiftID;
        [BYTE] public byte BuyCountLimit;
        [WORD] public ushort ServerBuyCountLimit;
        [BYTE] public byte MoneyType;
        [DWORD] public uint MoneyNumber, MoneyOriginal, ItemID;
        [WORD] public ushort ItemCount;
        [BYTE] public byte IsBind;
    }
}

public class DTCAA17_tagMCFlashSaleInfo : DtcBasic<HAA17_tagMCFlashSaleInfo>
{
    public override void Done(HAA17_tagMCFlashSaleInfo record) => OperationTimeHepler.Instance.UpdateFlashRushToBuy(record);
}
