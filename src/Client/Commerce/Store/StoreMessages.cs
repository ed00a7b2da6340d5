using Vexal.UI;

/// <summary>Refresh the mystery shop.</summary>
[Wrapped(0x03FE)] public class CA232_tagCMRefreshMysticalShop : GameNetPackBasic;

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
    public override void Done(HA802_tagMCShopItemDayBuyCntInfo record) =>
        StoreModel.Instance.RefreshBuyShopLimitModel(record);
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
    public override void Done(HA806_tagMCMysticalShopTimeInfo record) =>
        MysticalPurchaseModel.Instance.UpdateMysticalShopInfo(record);
}

/// <summary>The store goods id bought and the count.</summary>
public class HA811_tagMCShoppingResult : GameNetPackBasic
{
    [DWORD] public uint ItemIndex, ItemCnt;
}

public class DTCA811_tagMCShoppingResult : DtcBasic<HA811_tagMCShoppingResult>
{
    public override void Done(HA811_tagMCShoppingResult record) => StoreModel.Instance.GetBuyResult(record);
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
    public override void Done(HA816_tagMCMysticalShopInfo record) => StoreModel.Instance.UpdateMysteryCommondities(record);
}

public class C0803_tagCBuyItemList : GameNetPackBasic
{
    [DWORD] public uint NPCID;
    [WORD] public ushort BuyItemIndex, BuyCount;
}
