using Vexal.UI;

/// <summary>Event page with the limited-time offers.</summary>
public class MysticalPurchaseWin : Window
{
    Picture moneyIcon;
    Label moneyNumText;
    TreeObject activityOpenObj, activityCloseObj;
    UIRect saleItemsContent;
    SaleCard[] saleItems = [];
    List<MysticalPurchaseModel.MysticalShop> shownOffers = [];
    Vector2 startPos;
    int moneyType;

    static MysticalPurchaseModel Model => MysticalPurchaseModel.Instance;
    static StoreModel Store => StoreModel.Instance;

    protected override void AddListeners()
    {
        ListenWhileOpen(typeof(OpenServerActivityWin), nameof(OpenServerActivityWin.tryCloseEvent), CloseOpenServerActivity);
        ListenWhileOpen(Model, nameof(MysticalPurchaseModel.UpdateMysticalShopEvent), ShowOffers);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataUpdateEvent), ShowMoney);
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), ShowTime);
    }

    protected override void OnPreOpen()
    {
        Model.CloseRedPoint();
        ShowOffers();
        ShowMoney();
    }

    protected override void OnAfterOpen() => startPos = saleItemsContent.Anchored;

    protected override void OnPreClose() => saleItemsContent.Anchored = startPos;

    void ShowOffers()
    {
        activityOpenObj.Active = Model.TryGetCurSellShop(out shownOffers);
        activityCloseObj.Active = shownOffers.Count == 0;
        for (int i = 0; i < saleItems.Length; i++)
        {
            saleItems[i].SetActive(i < shownOffers.Count);
            if (i >= shownOffers.Count) continue;
            var (shop, row) = (shownOffers[i], shownOffers[i].storeConfig!);
            moneyType = row.MoneyType;
            saleItems[i].Show((Money)moneyType, row.MoneyNumber, row.MoneyOriginal, Store.GetShopItemlistByIndex(row) ?? []);
            saleItems[i].SetButton(Language.Get("Store_Buy"), () => Buy(shop, row));
        }
        ShowTime();
    }

    void ShowTime()
    {
        foreach (var (card, shop) in saleItems.Zip(shownOffers))
            card.Note = Language.Get("MysticalPurchase101", TimeUtility.SecondsToHMS(shop.GetRemainSellTime()));
        if (shownOffers.Exists(static shop => shop.GetRemainSellTime() < 1)) Model.UpdateSellTimeEnd();
    }

    /// <summary>The question names the goods, because an offer that ends makes the others move up just before the player presses.</summary>
    static string GetNames(StoreConfig row) => UIHelper.GetItemNames(Store.GetShopItemlistByIndex(row) ?? []);

    static void Buy(MysticalPurchaseModel.MysticalShop shop, StoreConfig row) =>
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("MysticalPurchase104", row.MoneyNumber, GetNames(row)),
            Language.Get("Store_Buy"), null, confirmed =>
        {
            if (!confirmed) return;
            if (shop.GetRemainSellTime() < 1) ServerTipDetails.DisplayNormalTip(Language.Get("MysticalPurchase105"));
            else Store.SendBuyShopItem(row, 1);
        });

    void ShowMoney()
    {
        UIHelper.SetIconWithMoneyType(moneyIcon, moneyType);
        moneyNumText.Text = $"{UIHelper.GetMoneyCnt(moneyType)}";
    }

    /// <summary>Asks for confirmation if offers are left, unless the player has ticked "don't ask again".</summary>
    static bool CloseOpenServerActivity()
    {
        if (!Model.isOpenPrompting || !Model.IsOpen) return true;
        ConfirmCancel.ToggleConfirmCancel(Language.Get("Mail101"), Language.Get("MysticalPurchase103"), Language.Get("ConfirmCancel102"),
            static (confirmed, ticked) =>
        {
            Model.isOpenPrompting = !ticked;
            if (confirmed) WindowCenter.Instance.Close<OpenServerActivityWin>();
        });
        return false;
    }
}
