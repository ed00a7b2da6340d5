using Vexal.UI;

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
    public override void Done(HA110_tagMCCoinToGoldCountInfo record) => ModelCenter.Instance.GetModel<VipModel>().UpdateRechargeCount(record);
}

/// <summary>Refresh the mystery shop.</summary>
[Wrapped(0x03FE)] public class CA232_tagCMRefreshMysticalShop : GameNetPackBasic;

[Wrapped(0x03FE)]
public class CA323_tagCMUseItems : GameNetPackBasic
{
    [BYTE] public byte ItemIndex;
    [WORD] public ushort UseCnt;
    [DWORD] public uint ExData;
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
        ModelCenter.Instance.GetModel<VipModel>().UpdateFirstChargeReward(record);
        ModelCenter.Instance.GetModel<FirstTimeRechargeModel>().WhetherToTry(record);
    }
}

public class HA601_tagMCNotifyVipTime : GameNetPackBasic
{
    [DWORD] public uint Time, ExperienceTime;
}

public class DTCA601_tagMCNotifyVipTime : DtcBasic<HA601_tagMCNotifyVipTime>
{
    public override void Done(HA601_tagMCNotifyVipTime record) => ModelCenter.Instance.GetModel<VipModel>().UpdateVipTime(record.Time, record.ExperienceTime);
}

public class HA604_tagMCVIPInfo : GameNetPackBasic
{
    [DWORD] public uint Exp, VIPLV;
}

public class DTCA604_tagMCVIPInfo : DtcBasic<HA604_tagMCVIPInfo>
{
    public override void Done(HA604_tagMCVIPInfo record) => ModelCenter.Instance.GetModel<VipModel>().UpdateVipExp(record.Exp);
}

public class HA605_tagMCVIPAwardMsg : GameNetPackBasic
{
    [DWORD] public uint AwardMsg;
}

public class DTCA605_tagMCVIPAwardMsg : DtcBasic<HA605_tagMCVIPAwardMsg>
{
    public override void Done(HA605_tagMCVIPAwardMsg record) => ModelCenter.Instance.GetModel<VipModel>().UpdateVipGift(record.AwardMsg);
}

public class HA802_tagMCShopItemDayBuyCntInfo : GameNetPackBasic
{
    [WORD] public ushort Count;
    [Many(nameof(Count))] public tagMCShopItemDayBuyCnt[] DayBuyCntList;

    public class tagMCShopItemDayBuyCnt
    {
        [DWORD] public uint ItemIndex;
        [WORD] public ushort BuyCnt;
        [BYTE] public byte IsReset;
    }
}

public class DTCA802_tagMCShopItemDayBuyCntInfo : DtcBasic<HA802_tagMCShopItemDayBuyCntInfo>
{
    public override void Done(HA802_tagMCShopItemDayBuyCntInfo record) => ModelCenter.Instance.GetModel<StoreModel>().RefreshBuyShopLimitModel(record);
}

public class HA806_tagMCMysticalShopTimeInfo : GameNetPackBasic
{
    [WORD] public ushort Count;
    [Many(nameof(Count))] public tagMCMysticalShopTime[] ShopTimeList;

    public class tagMCMysticalShopTime
    {
        [DWORD] public uint GoodsID, StartTime;
    }
}

public class DTCA806_tagMCMysticalShopTimeInfo : DtcBasic<HA806_tagMCMysticalShopTimeInfo>
{
    public override void Done(HA806_tagMCMysticalShopTimeInfo record) => ModelCenter.Instance.GetModel<MysticalPurchaseModel>().UpdateMysticalShopInfo(record);
}

/// <summary>The store goods id bought and the count.</summary>
public class HA811_tagMCShoppingResult : GameNetPackBasic
{
    [DWORD] public uint ItemIndex, ItemCnt;
}

public class DTCA811_tagMCShoppingResult : DtcBasic<HA811_tagMCShoppingResult>
{
    public override void Done(HA811_tagMCShoppingResult record) => ModelCenter.Instance.GetModel<StoreModel>().GetBuyResult(record);
}

/// <summary>The mystery store's current goods and how often it has been refreshed.</summary>
public class HA816_tagMCMysticalShopInfo : GameNetPackBasic
{
    [WORD] public ushort RefreshCnt;
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMCMysticalShopGoods[] GoodsList;

    public class tagMCMysticalShopGoods
    {
        [DWORD] public uint GoodsID;
    }
}

public class DTCA816_tagMCMysticalShopInfo : DtcBasic<HA816_tagMCMysticalShopInfo>
{
    public override void Done(HA816_tagMCMysticalShopInfo record) => ModelCenter.Instance.GetModel<StoreModel>().UpdateMysteryCommondities(record);
}

/// <summary>The VIP level whose gift is bought.</summary>
[Wrapped(0x03FE)]
public class CA804_tagCMBuyVIPItem : GameNetPackBasic
{
    [BYTE] public byte VIPLV;
}

public class C0803_tagCBuyItemList : GameNetPackBasic
{
    [DWORD] public uint NPCID;
    [WORD] public ushort BuyItemIndex, BuyCount;
}

/// <summary>1 switches the kill-level reports on, 0 off.</summary>
[Wrapped(0x03FE)]
public class CA805_tagCMVIPKillNPCLVInfoSwitch : GameNetPackBasic
{
    [BYTE] public byte IsOn;
}
