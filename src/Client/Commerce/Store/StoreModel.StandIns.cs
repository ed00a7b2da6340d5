using Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class StoreModel
{
    [StandIn("Commerce/Store")] public void GetBuyResult(HA811_tagMCShoppingResult record) { }
    [StandIn("Commerce/Store")] public void UpdateMysteryCommondities(HA816_tagMCMysticalShopInfo record) { }

    /// <summary>The thing that the store shows first.</summary>
    [StandIn("Commerce/Store")] public void SetJumpToModel(int itemId) { }
    [StandIn("Commerce/Store")] public int selectSecondType { get; set; }
    /// <summary>Something was bought: its number in the store.</summary>
    [StandIn("Commerce/Store")] public event Action<int>? RefreshBuyResultEvent { add { } remove { } }
    [StandIn("Commerce/Store")] public bool MoneyIsEnough(int moneyType, int money) => UIHelper.GetMoneyCnt(moneyType) >= (ulong)money;

    [StandIn("Commerce/Store")]
    public void SendBuyShopItem(StoreConfig row, int count)
    {
        if (MoneyIsEnough(row.MoneyType, row.MoneyNumber * count))
            GameNetSystem.Instance.SendInfo(new C0803_tagCBuyItemList { BuyItemIndex = (ushort)row.ID, BuyCount = (ushort)count });
    }

    /// <summary>The player has looked into the guild's store.</summary>
    [StandIn("Commerce/Store")] public void ControllerRedPoint(bool seen) { }
}
