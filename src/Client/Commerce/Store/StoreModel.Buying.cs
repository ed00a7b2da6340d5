using Vexal.UI;

/// <summary>The last purchase, for the window that shows it.</summary>
public class BuySuccessModel : Singleton<BuySuccessModel>
{
    public int ItemID { get; private set; }
    public int itemCnt { get; private set; }

    public void SetBuySuccessModel(int itemId, int count) => (ItemID, itemCnt) = (itemId, count);
}

// Buying items.
public partial class StoreModel
{
    /// <summary>Raised after a purchase, with the id of the bought item.</summary>
    public event Action<int>? RefreshBuyResultEvent;

    /// <summary>Selected quantity.</summary>
    public int BuyCnt { get; set; }
    [PublicApi] public void SetBuyCnt(int buyCnt) => BuyCnt = buyCnt;

    public bool MoneyIsEnough(int moneyType, long money) => UIHelper.GetMoneyCnt(moneyType) >= (ulong)Math.Max(0, money);
    public bool IsCanBuyItem(int limitTower) => RuneModel.Instance.passRuneTowerFloor >= limitTower;

    readonly PendingRequest purchase = new(timeout: 8);
    /// <summary>The good of the last purchase.</summary>
    int orderedGood;

    /// <summary>
    /// Buys an item. On a slow connection nothing happens for some seconds, and the player presses again. That must not buy a second one.
    /// </summary>
    public void SendBuyShopItem(StoreConfig model, int count)
    {
        if (model.ID == orderedGood && purchase.IsPending) return;
        // The request has 16 bits for each number. A larger number would be cut off and buy something else.
        if (model.ID is < 0 or > ushort.MaxValue || count is < 1 or > ushort.MaxValue) return;
        if (model.ShopType == (int)StoreFunc.RuneStore && RuneConfig.Get(model.ItemID) is { } rune && !IsCanBuyItem(rune.TowerID))
        {
            ServerTipDetails.DisplayNormalTip(Language.Get("Store101"));
            return;
        }
        if (BuyItemController.GetUsableCount(model) < count)
        {
            SysNotifyMgr.Instance.ShowTip("Store_Useless", model.ItemID);
            return;
        }
        if (!CheckMoney((Money)model.MoneyType, model.GetPrice(count))) return;
        if (model.VIPLV is [var vipLevel, ..] && Hero.baseData.VIPLv < vipLevel)
        {
            SysNotifyMgr.Instance.ShowTip("VIPNotEnough", vipLevel);
            return;
        }
        orderedGood = model.ID;
        purchase.Begin();
        GameNetSystem.Instance.SendInfo(new C0803_tagCBuyItemList { BuyItemIndex = (ushort)model.ID, BuyCount = (ushort)count });
    }

    /// <summary>True if the hero can pay. Otherwise a notice says what he lacks.</summary>
    bool CheckMoney(Money kind, long price)
    {
        if (kind == Money.Diamonds) return Diamonds.CanPay(price);
        if (MoneyIsEnough((int)kind, price)) return true;
        SysNotifyMgr.Instance.ShowTip(kind switch
        {
            Money.TreasureMarks => "LackXBMoney", Money.BoundDiamonds => "LackBoundDiamonds", _ => "LackMoney",
        }, (int)kind);
        return false;
    }

    public void GetBuyResult(HA811_tagMCShoppingResult result)
    {
        DebugEx.Log("GetBuyResult");
        if (result.ItemIndex == orderedGood) purchase.End();
        if (StoreConfig.Get((int)result.ItemIndex) is not { } row || ItemConfig.Get(GetReplaceId(row.ID, row.ItemID)) is not { } item) return;
        if (GeneralDefine.normalBuyCoinsTypes.Contains(row.MoneyType))
            SysNotifyMgr.Instance.ShowTip("BuyItemHinit", (double)row.GetPrice((int)result.ItemCnt), row.MoneyType, item.ItemName);
        else if (row.RemindSuccess != 0)
        {
            BuySuccessModel.Instance.SetBuySuccessModel(item.ID, (int)result.ItemCnt * Math.Max(1, row.ItemCnt));
            if (WindowCenter.Instance.IsOpen<BuySuccessWin>()) WindowCenter.Instance.Get<BuySuccessWin>()!.ShowPurchase();
            else WindowCenter.Instance.Open<BuySuccessWin>();
        }
        Signals.RaiseEach(RefreshBuyResultEvent, item.ID);
    }

    /// <summary>Shows the item's details with a button that buys it.</summary>
    public void OnClickShopCell(StoreConfig shopInfo) => ItemTipUtility.ShowGood(shopInfo.ID, GetReplaceId(shopInfo.ID, shopInfo.ItemID));
}
