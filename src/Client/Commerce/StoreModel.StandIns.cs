// What messages bring and nobody keeps yet.
public partial class StoreModel
{
    [StandIn("commerce")] public void RefreshBuyShopLimitModel(HA802_tagMCShopItemDayBuyCntInfo record) { }
    [StandIn("commerce")] public void GetBuyResult(HA811_tagMCShoppingResult record) { }
    [StandIn("commerce")] public void UpdateMysteryCommondities(HA816_tagMCMysticalShopInfo record) { }
}
