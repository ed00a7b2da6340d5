using Vexal.UI;

/// <summary>Claimed accumulated-recharge rewards as a bit set.</summary>
public class HA328_tagMCHistoryReChargeAwardRecord : GameNetPackBasic
{
    [DWORD] public uint AwardGetRecord;
}

public class DTCA328_tagMCHistoryReChargeAwardRecord : DtcBasic<HA328_tagMCHistoryReChargeAwardRecord>
{
    public override void Done(HA328_tagMCHistoryReChargeAwardRecord record) => ModelCenter.Instance.GetModel<AddUpRechargeModel>().ReceivePackage(record);
}

public class HAA08_tagMCFirstGoldTime : GameNetPackBasic
{
    [DWORD] public uint FirstGoldRemainTime;
}

public class DTCAA08_tagMCFirstGoldTime : DtcBasic<HAA08_tagMCFirstGoldTime>
{
    public override void Done(HAA08_tagMCFirstGoldTime record) => ModelCenter.Instance.GetModel<FirstTimeRechargeModel>().GetFirstTimeRecharge(record);
}

/// <summary>The spending counted by the rebate activity and the claim bits of its grades.</summary>
public class HAA10_tagMCCostRebatePlayerInfo : GameNetPackBasic
{
    [DWORD] public uint CostGoldTotal, AwardRecord;
}

public class DTCAA10_tagMCCostRebatePlayerInfo : DtcBasic<HAA10_tagMCCostRebatePlayerInfo>
{
    public override void Done(HAA10_tagMCCostRebatePlayerInfo record) => ModelCenter.Instance.GetModel<ConsumeRebateModel>().UpdateConsumeRebate(record);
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
        ModelCenter.Instance.GetModel<AccumulateRechargeModel>().UpdateAccumulateRecharge(record);
        ModelCenter.Instance.GetModel<DaysAccumulateRechargeModel>().UpdateAccumulateRecharge(record);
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
    public override void Done(HAA28_tagMCRechargePrizePlayerInfo record) => ModelCenter.Instance.GetModel<MultiRechargeModel>().UpdateMultiRecharge(record);
}

[Wrapped(0x03FE)] public class CA511_tagCMTryFirstGoldItem : GameNetPackBasic;
