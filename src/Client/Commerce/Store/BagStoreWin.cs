using Vexal.UI;

/// <summary>A row of goods, each with its way to buy one.</summary>
public class BagStoreRow : ShopItemRow;

/// <summary>The page of the bag that sells what one needs on the way, at one press.</summary>
public class BagStoreWin : StoreUIBasic
{
    const int InARow = 2;

    ScrollerController _shopCtrl;

    protected virtual StoreFunc Sells => StoreFunc.BagStore;

    protected override void AddListeners()
    {
        _shopCtrl.OnRefreshCell += (_, cell) => ((ShopItemRow)cell).Show(p_shopItemlist, Show);
        WhileOpen(Model, nameof(StoreModel.RefreshBuyShopLimitEvent), ShowGoods);
    }

    protected override void OnPreOpen()
    {
        shopId = 0;
        Model.storeFuncType = Sells;
        ShowGoods();
    }

    protected override void OnAfterOpen() => CheckJumpToModel(_shopCtrl, InARow);

    void ShowGoods() => CreateShopItemCell(_shopCtrl, InARow);

    void Show(ShopItemCell cell, StoreModel.StoreData good)
    {
        cell.Display(good, plain: true);
        cell.LoadGuidEffectCtrl(good.shopId, shopId);
        cell.ShopCellBtn.SetListener(() =>
        {
            Pressed(cell, good.shopId);
            Model.OnClickShopCell(good.storeConfig);
        });
        cell.buyBtn.SetListener(() =>
        {
            Pressed(cell, good.shopId);
            Model.SendBuyShopItem(good.storeConfig, 1);
        });
    }
}

/// <summary>Recipes and herbs for elixir essence, beside the stoves.</summary>
public class KettleStoreWin : BagStoreWin
{
    Label m_Essence;
    Picture m_EssenceIcon;

    protected override StoreFunc Sells => StoreFunc.DanDrugStore;

    protected override void AddListeners()
    {
        base.AddListeners();
        WhileOpen(Model, nameof(StoreModel.RefreshTCBPlayerDataEvent), OnDataRefresh);
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        UIHelper.SetIconWithMoneyType(m_EssenceIcon, (int)Money.KettleMarks);
        ShowEssence();
    }

    void OnDataRefresh(PlayerDataType type) { if (type == PlayerDataType.CDBPlayerRefresh_Danjing) ShowEssence(); }
    void ShowEssence() => m_Essence.Text = UIHelper.ReplaceLargeNum(UIHelper.GetMoneyCnt(Money.KettleMarks));
}
