using Vexal.UI;

/// <summary>A row of store items, each with a button that buys one.</summary>
public class BagStoreRow : ShopItemRow;

/// <summary>The store page of the bag. A single press buys an item.</summary>
public class BagStoreWin : StoreUIBasic
{
    const int ItemsPerRow = 2;

    ScrollerController _shopCtrl;

    protected virtual StoreFunc StoreType => StoreFunc.BagStore;
    protected virtual bool ChecksLevel => false;

    protected override void AddListeners()
    {
        _shopCtrl.OnRefreshCell += (_, cell) => ((ShopItemRow)cell).Show(p_shopItemlist, Show);
        ListenWhileOpen(Model, nameof(StoreModel.RefreshBuyShopLimitEvent), ShowGoods);
        RefreshAfterReconnect(ShowGoods);
    }

    protected override void OnPreOpen()
    {
        shopId = 0;
        Model.storeFuncType = StoreType;
        p_shopItemlist = [];
        ShowGoods();
        _shopCtrl.JumpIndex(0);
    }

    protected override void OnAfterOpen() => CheckJumpToModel(_shopCtrl, ItemsPerRow);

    void ShowGoods() => CreateShopItemCell(_shopCtrl, ItemsPerRow);

    void Show(ShopItemCell cell, StoreModel.StoreData good)
    {
        cell.Display(good, isBagStore: !ChecksLevel);
        cell.LoadGuidEffectCtrl(good.shopId, shopId);
        cell.ShopCellBtn.SetListener(() =>
        {
            ClearHighlight(cell, good.shopId);
            Model.OnClickShopCell(good.storeConfig);
        });
        cell.buyBtn.SetListener(() =>
        {
            ClearHighlight(cell, good.shopId);
            Model.SendBuyShopItem(good.storeConfig, 1);
        });
    }
}

/// <summary>A store that uses a single currency and shows how much of it the hero has.</summary>
public abstract class CoinStoreWin : BagStoreWin
{
    Label m_Money;
    Picture m_MoneyIcon;

    protected abstract Money Currency { get; }

    protected override void AddListeners()
    {
        base.AddListeners();
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataUpdateEvent), ShowMoney);
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        UIHelper.SetIconWithMoneyType(m_MoneyIcon, (int)Currency);
        ShowMoney();
    }

    void ShowMoney() => m_Money.Text = GetAmountText(Currency);

    /// <summary>The amount of this currency that the hero has, followed by the currency's name.</summary>
    internal static string GetAmountText(Money currency) => $"{UIHelper.ReplaceLargeNum(UIHelper.GetMoneyCnt(currency))} "
        + ItemConfig.Get(GeneralDefine.moneyDisplayIds.GetValueOrDefault((int)currency))?.ItemName;
}

/// <summary>Sells recipes and herbs for alchemy.</summary>
public class AlchemyStoreWin : CoinStoreWin
{
    protected override StoreFunc StoreType => StoreFunc.DanDrugStore;
    protected override Money Currency => Money.AlchemyMarks;
}

/// <summary>Sells runes for rune splinters.</summary>
public class RuneStoreWin : CoinStoreWin
{
    protected override StoreFunc StoreType => StoreFunc.RuneStore;
    protected override Money Currency => Money.RuneSplinters;
    protected override bool ChecksLevel => true;
}
