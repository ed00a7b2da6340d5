using Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class StoreModel
{
    [StandIn("commerce")] public void GetBuyResult(HA811_tagMCShoppingResult record) { }
    [StandIn("commerce")] public void UpdateMysteryCommondities(HA816_tagMCMysticalShopInfo record) { }

    /// <summary>The thing that the store shows first.</summary>
    [StandIn("the stores")] public void SetJumpToModel(int itemId) { }
    [StandIn("the stores")] public int selectSecondType { get; set; }
    /// <summary>Something was bought: its number in the store.</summary>
    [StandIn("the stores")] public event Action<int>? RefreshBuyResultEvent { add { } remove { } }
    [StandIn("the stores")] public bool MoneyIsEnough(int moneyType, int money) => UIHelper.GetMoneyCnt(moneyType) >= (ulong)money;

    [StandIn("the stores")]
    public void SendBuyShopItem(StoreConfig row, int count)
    {
        if (MoneyIsEnough(row.MoneyType, row.MoneyNumber * count))
            GameNetSystem.Instance.SendInfo(new C0803_tagCBuyItemList { BuyItemIndex = (ushort)row.ID, BuyCount = (ushort)count });
    }
}
