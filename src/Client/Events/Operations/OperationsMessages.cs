using Vexal.UI;

public class HAA09_tagMCCostRebateInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [BYTE] public byte IsDayReset;
    [WORD] public ushort LimitLV;
    [BYTE] public byte AwardDays;
    [Many(nameof(AwardDays))] public tagMCCostRebateAwardDay[] AwardDayInfo;

    public class tagMCCostRebateAwardDay
    {
        [BYTE] public byte AwardCount;
        [Many(nameof(AwardCount))] public tagMCCostRebateAward[] AwardInfo;
    }

    public class tagMCCostRebateAward
    {
        [BYTE] public byte AwardIndex;
        [DWORD] public uint NeedGold;
        [BYTE] public byte AwardItemCount;
        [Many(nameof(AwardItemCount))] public tagMCCostRebateAwardItem[] AwardItem;
    }

    public class tagMCCostRebateAwardItem
    {
        [DWORD] public uint ItemID, ItemCount;
        [BYTE] public byte IsBind;
    }
}

public class DTCAA09_tagMCCostRebateInfo : DtcBasic<HAA09_tagMCCostRebateInfo>
{
    public override void Done(HAA09_tagMCCostRebateInfo record) => OperationTimeHepler.Instance.UpdateConsumeRebate(record);
}

public class HAA0C_tagMCActLoginAwardInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [WORD] public ushort AdvanceMinutes;
    [BYTE] public byte IsDayReset, ResetType;
    [WORD] public ushort LimitLV;
    [BYTE] public byte DayCnt;
    [Many(nameof(DayCnt))] public tagMCActLoginAwardDayInfo[] DayInfoList;
    [BYTE] public byte TCount;
    [Many(nameof(TCount))] public tagMCActLoginAwardAction[] ActionInfo;

    public class tagMCActLoginAwardDayInfo
    {
        [BYTE] public byte ActCnt;
        [WORD(nameof(ActCnt))] public ushort[] TemplateList;
        [WORD] public ushort WorldLV;
    }

    public class tagMCActLoginAwardAction
    {
        [DWORD] public uint TemplateID;
        [WORD] public ushort ActionType;
        [DWORD] public uint TotalTimes, SingleTimes;
        [WORD] public ushort Count;
        [Chars(nameof(Count))] public string ItemInfo;
    }
}

public class DTCAA0C_tagMCActLoginAwardInfo : DtcBasic<HAA0C_tagMCActLoginAwardInfo>
{
    public override void Done(HAA0C_tagMCActLoginAwardInfo record)
    {
        OperationTimeHepler.Instance.RefreshLoginReward(record);
        ModelCenter.Instance.GetModel<LoginRewardModel>().LoginAwardInfo(record);
    }
}

public class HAA0D_tagMCActLoginAwardPlayerInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMCActLoginAwardDayPlayerInfo[] DayInfoList;

    public class tagMCActLoginAwardDayPlayerInfo
    {
        [DWORD] public uint DayIndex, ACount;
        [Many(nameof(ACount))] public tagMCActLoginAwardTaskInfo[] TaskList;
    }

    public class tagMCActLoginAwardTaskInfo
    {
        [WORD] public ushort TemplateID, CurTimes, GotTimes;
    }
}

public class DTCAA0D_tagMCActLoginAwardPlayerInfo : DtcBasic<HAA0D_tagMCActLoginAwardPlayerInfo>
{
    public override void Done(HAA0D_tagMCActLoginAwardPlayerInfo record) => ModelCenter.Instance.GetModel<LoginRewardModel>().LoginAwardPlayerInfo(record);
}

public class HAA1D_tagMCActTotalRechargeInfo : GameNetPackBasic
{
    [BYTE] public byte ActNum;
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [BYTE] public byte IsDayReset;
    [WORD] public ushort LimitLV;
    [BYTE] public byte AwardDays;
    [Many(nameof(AwardDays))] public tagMCTotalRechargeAwardDay[] AwardDayInfo;

    public class tagMCTotalRechargeAwardDay
    {
        [BYTE] public byte AwardCount;
        [Many(nameof(AwardCount))] public tagMCTotalRechargeAward[] AwardInfo;
    }

    public class tagMCTotalRechargeAward
    {
        [BYTE] public byte AwardIndex;
        [DWORD] public uint NeedGold;
        [BYTE] public byte AwardItemCount;
        [Many(nameof(AwardItemCount))] public tagMCTotalRechargeAwardItem[] AwardItem;
    }

    public class tagMCTotalRechargeAwardItem
    {
        [DWORD] public uint ItemID;
        [WORD] public ushort ItemCount;
        [BYTE] public byte IsBind;
    }
}

public class DTCAA1D_tagMCActTotalRechargeInfo : DtcBasic<HAA1D_tagMCActTotalRechargeInfo>
{
    public override void Done(HAA1D_tagMCActTotalRechargeInfo record) => OperationTimeHepler.Instance.UpdateAccumulateRecharge(record);
}

public class HAA27_tagMCActRechargePrizeInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [BYTE] public byte IsDayReset, PrizeDays;
    [Many(nameof(PrizeDays))] public tagMCActRechargePrizeDay[] PrizeDayInfo;

    public class tagMCActRechargePrizeDay
    {
        [BYTE] public byte Prizes;
        [Many(nameof(Prizes))] public tagMCActRechargePrize[] PrizeInfo;
    }

    public class tagMCActRechargePrize
    {
        [WORD] public ushort CTGID;
        [DWORD] public uint GoldPrize;
        [BYTE] public byte PrizeCountLimit;
    }
}

public class DTCAA27_tagMCActRechargePrizeInfo : DtcBasic<HAA27_tagMCActRechargePrizeInfo>
{
    public override void Done(HAA27_tagMCActRechargePrizeInfo record) => OperationTimeHepler.Instance.UpdateMultiRechargePackage(record);
}

public class HAA31_tagMCActGrowupBuyInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [BYTE] public byte GroupCount;
    [Many(nameof(GroupCount))] public tagMCActGrowupBuyGroup[] GroupList;

    public class tagMCActGrowupBuyGroup
    {
        [BYTE] public byte BuyCount;
        [DWORD(nameof(BuyCount))] public uint[] BuyCTGIDList;
        [BYTE] public byte PlayerBuyIndex;
    }
}

public class DTCAA31_tagMCActGrowupBuyInfo : DtcBasic<HAA31_tagMCActGrowupBuyInfo>
{
    public override void Done(HAA31_tagMCActGrowupBuyInfo record) => OperationTimeHepler.Instance.UpdateCZBMRecharge(record);
}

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

public class HAA0A_tagMCWeekPartyInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [WORD] public ushort AdvanceMinutes;
    [BYTE] public byte IsDayReset, ResetType;
    [WORD] public ushort LimitLV;
    [BYTE] public byte DayCnt;
    [Many(nameof(DayCnt))] public tagMCWeekPartyDayInfo[] DayInfoList;
    [BYTE] public byte TCount;
    [Many(nameof(TCount))] public tagMCWeekPartyAction[] ActionInfo;

    public class tagMCWeekPartyDayInfo
    {
        [BYTE] public byte ActCnt;
        [WORD(nameof(ActCnt))] public ushort[] TemplateList;
        [BYTE] public byte PCount;
        [Many(nameof(PCount))] public tagMCWeekPartyItem[] PItemInfo;
    }

    public class tagMCWeekPartyItem
    {
        [WORD] public ushort NeedPoint;
        [DWORD] public uint ItemID;
        [WORD] public ushort ItemCnt;
        [BYTE] public byte IsBind;
    }

    public class tagMCWeekPartyAction
    {
        [DWORD] public uint TemplateID;
        [WORD] public ushort ActionType;
        [DWORD] public uint TotalTimes, SingleTimes, Point;
        [BYTE] public byte Count;
        [Many(nameof(Count))] public tagMCWeekPartyItem[] ItemInfo;
    }
}

public class DTCAA0A_tagMCWeekPartyInfo : DtcBasic<HAA0A_tagMCWeekPartyInfo>
{
    public override void Done(HAA0A_tagMCWeekPartyInfo record)
    {
        OperationTimeHepler.Instance.OpenServiceAchievement(record);
        ModelCenter.Instance.GetModel<OpenServiceAchievementModel>().WeekPartyInfo(record);
    }
}

/// <summary>The items the wishing well can hold.</summary>
public class HAA19_tagMCActWishingWellInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [BYTE] public byte IsDayReset, ResetType;
    [WORD] public ushort LimitLV, Count;
    [Many(nameof(Count))] public tagMCWishingWellItem[] WellItemInfo;

    public class tagMCWishingWellItem
    {
        [DWORD] public uint ItemID;
        [WORD] public ushort ItemCnt;
        [BYTE] public byte IsBind;
        [DWORD] public uint Mark;
        [BYTE] public byte Rare;
    }
}

public class DTCAA19_tagMCActWishingWellInfo : DtcBasic<HAA19_tagMCActWishingWellInfo>
{
    public override void Done(HAA19_tagMCActWishingWellInfo record) => OperationTimeHepler.Instance.UpdateWishingWellInfo(record);
}

/// <summary>The luck total of the activity and its prize items.</summary>
public class HAA1F_tagMCLuckyTreasureInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [BYTE] public byte ResetType;
    [WORD] public ushort LimitLV, LuckyPoint, Count;
    [Many(nameof(Count))] public tagMCLuckyTreasureItem[] ItemList;

    public class tagMCLuckyTreasureItem
    {
        [DWORD] public uint ItemID;
        [WORD] public ushort ItemCnt;
        [BYTE] public byte IsBind;
    }
}

public class DTCAA1F_tagMCLuckyTreasureInfo : DtcBasic<HAA1F_tagMCLuckyTreasureInfo>
{
    public override void Done(HAA1F_tagMCLuckyTreasureInfo record) => OperationTimeHepler.Instance.UpdateLuckyTreasure(record);
}

public class HAA20_tagMCFeastWeekPartyInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [WORD] public ushort AdvanceMinutes;
    [BYTE] public byte IsDayReset, ResetType;
    [WORD] public ushort LimitLV;
    [BYTE] public byte DayCnt;
    [Many(nameof(DayCnt))] public tagMCFeastWeekPartyDayInfo[] DayInfoList;
    [BYTE] public byte TCount;
    [Many(nameof(TCount))] public tagMCFeastWeekPartyAction[] ActionInfo;

    public class tagMCFeastWeekPartyDayInfo
    {
        [BYTE] public byte ActCnt;
        [WORD(nameof(ActCnt))] public ushort[] TemplateList;
        [BYTE] public byte PCount;
        [Many(nameof(PCount))] public tagMCFeastWeekPartyItem[] PItemInfo;
    }

    public class tagMCFeastWeekPartyItem
    {
        [WORD] public ushort NeedPoint;
        [DWORD] public uint ItemID;
        [WORD] public ushort ItemCnt;
        [BYTE] public byte IsBind;
    }

    public class tagMCFeastWeekPartyAction
    {
        [DWORD] public uint TemplateID;
        [WORD] public ushort ActionType;
        [DWORD] public uint TotalTimes, SingleTimes, Point;
        [BYTE] public byte Count;
        [Many(nameof(Count))] public tagMCFeastWeekPartyItem[] ItemInfo;
    }
}

public class DTCAA20_tagMCFeastWeekPartyInfo : DtcBasic<HAA20_tagMCFeastWeekPartyInfo>
{
    public override void Done(HAA20_tagMCFeastWeekPartyInfo record)
    {
        OperationTimeHepler.Instance.SpringFestival(record);
        ModelCenter.Instance.GetModel<SpringFestivalModel>().SpringFestivalTemplate(record);
    }
}

/// <summary>The boss-reborn event with its tasks.</summary>
public class HAB04_tagMCBossRebornInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [BYTE] public byte ResetType;
    [WORD] public ushort LimitLV;
    [BYTE] public byte TaskCnt;
    [Many(nameof(TaskCnt))] public tagMCBossRebornTaskInfo[] TaskInfo;

    public class tagMCBossRebornTaskInfo
    {
        [BYTE] public byte TaskID, TotalTimes, SingleTimes, AwardItemCount;
        [Many(nameof(AwardItemCount))] public tagMCBossRebornAwardItem[] AwardItem;
    }

    public class tagMCBossRebornAwardItem
    {
        [DWORD] public uint ItemID;
        [WORD] public ushort ItemCount;
        [BYTE] public byte IsBind;
    }
}

public class DTCAB04_tagMCBossRebornInfo : DtcBasic<HAB04_tagMCBossRebornInfo>
{
    public override void Done(HAB04_tagMCBossRebornInfo record) => OperationTimeHepler.Instance.UpdateBossReborn(record);
}

/// <summary>The multiple-experience activity.</summary>
public class HAC06_tagGCMultiExpRateInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [BYTE] public byte ActivityTimeCount;
    [Many(nameof(ActivityTimeCount))] public tagGCMultiExpRateTime[] ActivityTime;
    [WORD] public ushort LimitLV;
    [DWORD] public uint AddExpRate;

    public class tagGCMultiExpRateTime
    {
        [Chars(5)] public string StartTime;
        [Chars(5)] public string EndtTime;
    }
}

public class DTCAC06_tagGCMultiExpRateInfo : DtcBasic<HAC06_tagGCMultiExpRateInfo>
{
    public override void Done(HAC06_tagGCMultiExpRateInfo record) => OperationTimeHepler.Instance.UpdateMultipleExp(record);
}

/// <summary>The multiple-realm-point days.</summary>
public class HAC0A_tagGCMultiRealmPointInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [BYTE] public byte Multiple;
    [WORD] public ushort LimitLV;
    [DWORD] public uint LimitPoint;
}

public class DTCAC0A_tagGCMultiRealmPointInfo : DtcBasic<HAC0A_tagGCMultiRealmPointInfo>
{
    public override void Done(HAC0A_tagGCMultiRealmPointInfo record) => OperationTimeHepler.Instance.RefreshNTimesPractice(record);
}

public class HAC11_tagGCFeastRedPacketInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [WORD] public ushort LimitLV;
    [BYTE] public byte ResetType, RedPacketDays;
    [Many(nameof(RedPacketDays))] public tagGCFeastRedPacketDay[] RedPacketDayList;

    public class tagGCFeastRedPacketDay
    {
        [BYTE] public byte RedPacketCount;
        [WORD(nameof(RedPacketCount))] public ushort[] RedPacketIDList;
    }
}

public class DTCAC11_tagGCFeastRedPacketInfo : DtcBasic<HAC11_tagGCFeastRedPacketInfo>
{
    public override void Done(HAC11_tagGCFeastRedPacketInfo record) => OperationTimeHepler.Instance.OnReceivePackage(record);
}
