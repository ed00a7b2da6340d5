using Vexal.UI;

/// <summary>Claimed accumulated-recharge rewards as a bit set.</summary>
public class HA328_tagMCHistoryReChargeAwardRecord : GameNetPackBasic
{
    [DWORD] public uint AwardGetRecord;
}

public class DTCA328_tagMCHistoryReChargeAwardRecord : DtcBasic<HA328_tagMCHistoryReChargeAwardRecord>
{
    public override void Done(HA328_tagMCHistoryReChargeAwardRecord record) => AddUpRechargeModel.Instance.ReceivePackage(record);
}

public class HAA08_tagMCFirstGoldTime : GameNetPackBasic
{
    [DWORD] public uint FirstGoldRemainTime;
}

public class DTCAA08_tagMCFirstGoldTime : DtcBasic<HAA08_tagMCFirstGoldTime>
{
    public override void Done(HAA08_tagMCFirstGoldTime record) => FirstTimeRechargeModel.Instance.GetFirstTimeRecharge(record);
}

/// <summary>The spending counted by the rebate activity and the claim bits of its grades.</summary>
public class HAA10_tagMCCostRebatePlayerInfo : GameNetPackBasic
{
    [DWORD] public uint CostGoldTotal, AwardRecord;
}

public class DTCAA10_tagMCCostRebatePlayerInfo : DtcBasic<HAA10_tagMCCostRebatePlayerInfo>
{
    public override void Done(HAA10_tagMCCostRebatePlayerInfo record) => ConsumeRebateModel.Instance.UpdateConsumeRebate(record);
}

/// <summary>The activity number, the amount recharged in it, and the claim bits of its tiers.</summary>
public class HAA1C_tagMCTotalRechargePlayerInfo : GameNetPackBasic
{
    [BYTE] public byte ActNum;
    [DWORD] public uint GoldTotal, AwardRecord;
}

public class DTCAA1C_tagMCTotalRechargePlayerInfo : DtcBasic<HAA1C_tagMCTotalRechargePlayerInfo>
{
    public override void Done(HAA1C_tagMCTotalRechargePlayerInfo record)
    {
        AccumulateRechargeModel.Instance.UpdateAccumulateRecharge(record);
        DaysAccumulateRechargeModel.Instance.UpdateAccumulateRecharge(record);
    }
}

/// <summary>How many prizes the player has won per recharge offer.</summary>
public class HAA28_tagMCRechargePrizePlayerInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMCRechargePrizeInfo[] PlayerInfoList;

    public class tagMCRechargePrizeInfo
    {
        [WORD] public ushort CTGID;
        [BYTE] public byte PrizeCount;
    }
}

public class DTCAA28_tagMCRechargePrizePlayerInfo : DtcBasic<HAA28_tagMCRechargePrizePlayerInfo>
{
    public override void Done(HAA28_tagMCRechargePrizePlayerInfo record) => MultiRechargeModel.Instance.UpdateMultiRecharge(record);
}

[Wrapped(0x03FE)] public class CA511_tagCMTryFirstGoldItem : GameNetPackBasic;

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

/// <summary>Purchase counts per recharge offer.</summary>
public class HA110_tagMCCoinToGoldCountInfo : GameNetPackBasic
{
    [BYTE] public byte RecordCount;
    [Many(nameof(RecordCount))] public tagMCCoinToGoldCount[] CTGCountInfoList;

    public class tagMCCoinToGoldCount
    {
        [BYTE] public byte RecordID;
        [WORD] public ushort TodayPayCount;
        [DWORD] public uint TotalPayCount;
    }
}

public class DTCA110_tagMCCoinToGoldCountInfo : DtcBasic<HA110_tagMCCoinToGoldCountInfo>
{
    public override void Done(HA110_tagMCCoinToGoldCountInfo record) => VipModel.Instance.UpdateRechargeCount(record);
}

public class HAA02_tagMCFirstGoldInfo : GameNetPackBasic
{
    [BYTE] public byte FirstGoldRewardState, FirstGoldTry;
    [WORD] public ushort FirstGoldServerDay;
}

public class DTCAA02_tagMCFirstGoldInfo : DtcBasic<HAA02_tagMCFirstGoldInfo>
{
    public override void Done(HAA02_tagMCFirstGoldInfo record)
    {
        VipModel.Instance.UpdateFirstChargeReward(record);
        FirstTimeRechargeModel.Instance.WhetherToTry(record);
    }
}
