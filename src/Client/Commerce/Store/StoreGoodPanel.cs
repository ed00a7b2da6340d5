using Vexal.UI;

/// <summary>Details of the selected store item: a model or icon, the quantity, the total price and the button that buys it.</summary>
public class StoreGoodPanel : Component
{
    ItemCell m_Item;
    TreeObject m_Stage;
    TipModelWidget m_Model;
    TipBuyItemWidget m_Count;
    Label m_Name, m_Kind, m_About, m_Refusal, m_Owned;
    PressButton m_StageBtn, m_Buy;

    static StoreModel Model => StoreModel.Instance;
    static BuyItemController Shop => BuyItemController.Instance;

    StoreConfig? shownGood;
    /// <summary>The price and the hero's money that are shown now.</summary>
    (long Price, ulong Owned) shownMoney;

    /// <summary>
    /// Shows an item. A newly selected item starts with a quantity of one; for the same item, the selected quantity is kept within its limit.
    /// </summary>
    public void Show(StoreConfig good)
    {
        if (ItemConfig.Get(Model.GetReplaceId(good.ID, good.ItemID)) is not { } item) return;
        if (Shop.goodId != good.ID) Shop.SetGood(good.ID);
        else Shop.SetBuyCount(good.ID, Shop.wannaBuyCount.value);
        m_Item.Init(new(item.ID, true, (ulong)(good.ItemCnt > 1 ? good.ItemCnt : 0)));
        m_Item.button.SetListener(() => Model.OnClickShopCell(good));
        m_StageBtn.SetListener(() => Model.OnClickShopCell(good));
        m_Stage.Active = true;
        m_Stage.Active = m_Model.DisplayPetOrMount(item.ID);
        m_Item.SetActive(!m_Stage.Active);
        m_Name.Write(item.ItemName, UIHelper.GetUIColor(item.ItemColor, true));
        m_Kind.Text = item.ItemTypeName;
        m_About.Text = UIHelper.ReplaceNewLine(item.Description);
        m_Count.Display(good.ID);
        bool isSold = ItemTipUtility.GetGoodOperates(good.ID).Count > 0;
        m_Buy.SetActive(isSold);
        m_Buy.SetListener(() => Model.SendBuyShopItem(good, Shop.wannaBuyCount.value));
        m_Owned.SetActive(isSold);
        shownGood = good;
        ShowMoney(good, GetMoney(good));
        m_Refusal.SetActive(!isSold);
        m_Refusal.Text = ShopItemCell.GetRefusal(good) ?? Language.Get("StoreSoldOut");
    }

    static (long Price, ulong Owned) GetMoney(StoreConfig good) =>
        (Shop.GetTotalPrice(good.ID, Shop.wannaBuyCount.value), UIHelper.GetMoneyCnt(good.MoneyType));

    /// <summary>The purchase isn't confirmed, so the button says what it costs.</summary>
    void ShowMoney(StoreConfig good, (long Price, ulong Owned) money)
    {
        shownMoney = money;
        m_Buy.SetCaption(money.Price == 0 ? Language.Get("Store_Free") : Language.Get("Store_BuyFor", money.Price,
            ItemConfig.Get(GeneralDefine.moneyDisplayIds.GetValueOrDefault(good.MoneyType))?.ItemName.ToLowerInvariant()));
        m_Owned.Text = Language.Get("Store_Owned", money.Owned);
    }

    protected override void OnLateStep()
    {
        if (shownGood is { } good && GetMoney(good) is var money && money != shownMoney) ShowMoney(good, money);
    }
}
