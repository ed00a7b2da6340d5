using Vexal.UI;

/// <summary>A page that sells: goods of one store in rows. What it shows and sells is the model's.</summary>
public abstract class StoreUIBasic : Window
{
    protected List<StoreModel.StoreData> p_shopItemlist = [];
    /// <summary>The good that a jump has led to; 0 for none.</summary>
    protected int shopId;

    protected static StoreModel Model => StoreModel.Instance;

    /// <summary>All that the chosen store shows.</summary>
    protected void CreateShopItemCell(ScrollerController shopCtrl, int row)
    {
        p_shopItemlist = Model.TryGetStoreDatas(Model.storeFuncType);
        Fill(shopCtrl, row);
    }

    /// <param name="row">How many lie in one row.</param>
    protected void Fill(ScrollerController shopCtrl, int row)
    {
        shopCtrl.Refresh();
        for (int i = 0; i * row < p_shopItemlist.Count; i++) shopCtrl.AddCell(ScrollerDataType.Header, i);
        shopCtrl.Restart();
    }

    /// <summary>Shows the thing that a jump was for, and forgets the jump.</summary>
    protected void CheckJumpToModel(ScrollerController shopCtrl, int row)
    {
        int place = Model.jumpToItemId == 0 ? -1 : p_shopItemlist.FindIndex(static good => good.storeConfig.ItemID == Model.jumpToItemId);
        Model.ClearJump();
        if (place < 0) return;
        shopId = p_shopItemlist[place].shopId;
        shopCtrl.JumpIndex(place / row);
        shopCtrl.m_Scorller.RefreshVisible();
    }

    /// <summary>One press, and the sign on a good has done its work.</summary>
    protected void Pressed(ShopItemCell cell, int pressed)
    {
        if (pressed != shopId) return;
        shopId = 0;
        cell.LoadGuidEffectCtrl(pressed, shopId);
    }
}
