using Vexal.UI;

/// <summary>The pedlar's bargains, among the events.</summary>
public class MysticalPurchaseWin : Window
{
    Picture moneyIcon;
    Label moneyNumText;
    TreeObject activityOpenObj, activityCloseObj;
    Box saleItemsContent;
    MysticalPurchaseSaleItem[] saleItems = [];
    Vector2 startPos;
    int moneyType;

    static MysticalPurchaseModel Model => ModelCenter.Instance.GetModel<MysticalPurchaseModel>();
    static StoreModel Store => ModelCenter.Instance.GetModel<StoreModel>();

    protected override void AddListeners()
    {
        WhileOpen(typeof(OpenServerActivityWin), nameof(OpenServerActivityWin.tryCloseEvent), CloseOpenServerActivity);
        WhileOpen(Model, nameof(MysticalPurchaseModel.UpdateMysticalShopEvent), ShowOffers);
        WhileOpen(Store, nameof(StoreModel.RefreshBuyShopLimitEvent), ShowMoney);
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
        activityOpenObj.Active = Model.TryGetCurSellShop(out var shops);
        activityCloseObj.Active = shops.Count == 0;
        for (int i = 0; i < saleItems.Length; i++)
        {
            saleItems[i].SetActive(i < shops.Count);
            if (i >= shops.Count) continue;
            saleItems[i].SetDisplay(shops[i]);
            moneyType = shops[i].storeConfig!.MoneyType;
        }
    }

    void ShowMoney()
    {
        UIHelper.SetIconWithMoneyType(moneyIcon, moneyType);
        moneyNumText.Text = $"{UIHelper.GetMoneyCnt(moneyType)}";
    }

    /// <summary>Whoever leaves bargains behind is asked, until he does not want to be.</summary>
    static bool CloseOpenServerActivity()
    {
        if (!Model.isOpenPrompting || !Model.IsOpen) return true;
        ConfirmCancel.ToggleConfirmCancel(Language.Get("Mail101"), Language.Get("MysticalPurchase103"), Language.Get("ConfirmCancel102"), static (confirmed, ticked) =>
        {
            if (!confirmed) return;
            Model.isOpenPrompting = !ticked;
            WindowCenter.Instance.Close<OpenServerActivityWin>();
        });
        return false;
    }
}

/// <summary>A bargain with all that is in it.</summary>
public class MysticalPurchaseSaleItem : Component
{
    Label originalPrice, presentPrice, saleTime, zheText;
    Picture originalMoneyIcon, presentMoneyIcon;
    PressButton buybtn;
    CommonItemBaisc[] itemBaiscs = [];
    MysticalPurchaseModel.MysticalShop? mysticalShop;

    protected override void OnCreated() => buybtn.AddListener(Buy);
    protected override void OnEnabled() => GlobalTimeEvent.Instance.secondEvent += ShowTime;
    protected override void OnDisabled() => GlobalTimeEvent.Instance.secondEvent -= ShowTime;

    public void SetDisplay(MysticalPurchaseModel.MysticalShop shop)
    {
        mysticalShop = shop;
        var row = shop.storeConfig!;
        (originalPrice.Text, presentPrice.Text) = ($"{row.MoneyOriginal}", $"{row.MoneyNumber}");
        UIHelper.SetIconWithMoneyType(originalMoneyIcon, row.MoneyType);
        UIHelper.SetIconWithMoneyType(presentMoneyIcon, row.MoneyType);
        saleTime.Text = Language.Get("MysticalPurchase101", TimeUtility.SecondsToHMS(shop.GetRemainSellTime()));
        // Without an old price there is nothing to compare with.
        zheText.SetActive(row.MoneyOriginal > 0);
        if (row.MoneyOriginal > 0) zheText.Text = Language.Get("MysticalPurchase102", MathF.Round((float)row.MoneyNumber / row.MoneyOriginal * 10, 1));
        var things = ModelCenter.Instance.GetModel<StoreModel>().GetShopItemlistByIndex(row) ?? [];
        for (int i = 0; i < itemBaiscs.Length; i++)
        {
            itemBaiscs[i].SetActive(i < things.Count);
            if (i >= things.Count) continue;
            int item = things[i].id;
            itemBaiscs[i].Init(new(item, false, (ulong)things[i].count));
            itemBaiscs[i].button.SetListener(() => ItemTipUtility.Show(item));
        }
    }

    void ShowTime()
    {
        if (mysticalShop is not { } shop) return;
        saleTime.Text = Language.Get("MysticalPurchase101", TimeUtility.SecondsToHMS(shop.GetRemainSellTime()));
        if (shop.GetRemainSellTime() < 1) ModelCenter.Instance.GetModel<MysticalPurchaseModel>().UpdateSellTimeEnd();
    }

    void Buy()
    {
        if (mysticalShop is not { storeConfig: { } row } shop) return;
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("MysticalPurchase104", row.MoneyNumber), (bool confirmed) =>
        {
            if (!confirmed) return;
            if (shop.GetRemainSellTime() < 1) ServerTipDetails.DisplayNormalTip(Language.Get("MysticalPurchase105"));
            else ModelCenter.Instance.GetModel<StoreModel>().SendBuyShopItem(row, 1);
        });
    }
}
