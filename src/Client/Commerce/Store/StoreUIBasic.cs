using Vexal.UI;

/// <summary>Base of the store pages: shows the items of one store in rows.</summary>
public abstract class StoreUIBasic : Window
{
    protected List<StoreModel.StoreData> p_shopItemlist = [];
    /// <summary>Store id of the item that a link has opened; 0 for none.</summary>
    protected int shopId;

    protected static StoreModel Model => StoreModel.Instance;

    /// <summary>
    /// Updates the items of an open page. An item that is sold out, and would go to the end or disappear, stays in its place until the page is opened
    /// again. Otherwise the player's next press would hit the item that has moved there, and could buy it.
    /// </summary>
    protected void UpdateItems(IEnumerable<StoreModel.StoreData> items) => p_shopItemlist = [.. p_shopItemlist.Union(items)];

    /// <summary>Shows all visible items of the selected store. The page clears the list when the player opens it.</summary>
    protected void CreateShopItemCell(ScrollerController shopCtrl, int itemsPerRow)
    {
        UpdateItems(Model.TryGetStoreDatas(Model.storeFuncType));
        Fill(shopCtrl, itemsPerRow);
    }

    /// <param name="itemsPerRow">Number of items in a row.</param>
    protected void Fill(ScrollerController shopCtrl, int itemsPerRow)
    {
        shopCtrl.Refresh();
        for (int i = 0; i * itemsPerRow < p_shopItemlist.Count; i++) shopCtrl.AddCell(ScrollerDataType.Header, i);
        shopCtrl.Restart();
    }

    /// <summary>Scrolls to the item that a link has opened, then resets the link.</summary>
    protected void CheckJumpToModel(ScrollerController shopCtrl, int itemsPerRow)
    {
        int index = Model.jumpToItemId == 0 ? -1 : p_shopItemlist.FindIndex(static good => good.storeConfig.ItemID == Model.jumpToItemId);
        Model.ClearJump();
        if (index < 0) return;
        shopId = p_shopItemlist[index].shopId;
        shopCtrl.JumpIndex(index / itemsPerRow);
        shopCtrl.m_Scorller.RefreshVisible();
    }

    /// <summary>Removes the highlight from the linked item when the player presses it.</summary>
    protected void ClearHighlight(ShopItemCell cell, int pressedShopId)
    {
        if (pressedShopId != shopId) return;
        shopId = 0;
        cell.LoadGuidEffectCtrl(pressedShopId, shopId);
    }
}
