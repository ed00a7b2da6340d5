using Vexal.UI;

/// <summary>A row of store items.</summary>
public class ShopItemRow : CellView
{
    ShopItemCell[] m_Goods = [];

    /// <summary>Number of items in the row.</summary>
    public int ItemCount => m_Goods.Length;

    public void Show(List<StoreModel.StoreData> goods, Action<ShopItemCell, StoreModel.StoreData> show) => FillPlaces(m_Goods, goods, show);
}

/// <summary>One store item: its name and price, and how many more the hero can buy or why he can't buy it.</summary>
public class ShopItemCell : Component
{
    /// <summary>Item effect that restores health.</summary>
    const int HealEffect = 3101;
    const int GuideEffectId = 7;

    CommonItemBaisc itemCell;
    Label itemNameText, vipText, coinNumText, originalText, buyOnceText, countText;
    TreeObject price, chosen;
    Picture coinsIcon, stateImage, sellImage;
    UIRect effect;
    AchievementGuideEffect? guidEffect;

    public PressButton? ShopCellBtn => Get<PressButton>();
    /// <summary>Buys one immediately. Only some pages have this button.</summary>
    public PressButton? buyBtn;
    public RedpointBehaviour redpoint;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static StoreModel Stores => StoreModel.Instance;

    /// <param name="isBagStore">For the bag's store: ignores level requirements and hides the "buy once" label.</param>
    public void Display(StoreModel.StoreData good, bool isBagStore = false)
    {
        var row = good.storeConfig;
        stateImage.SetActive(row.SalesStatus.Trim() != "");
        if (row.SalesStatus.Trim() is not "" and var badge) stateImage.SetSprite(badge);
        foreach (var part in (Component?[])[buyOnceText, sellImage, countText, vipText]) part.SetActive(false);
        if (ItemConfig.Get(row.GetItemForJob(row.ItemID, Hero.Job)) is not { } item) return;
        itemCell.Init(new(item.ID, true, (ulong)(row.ItemCnt > 1 ? row.ItemCnt : 0), isCompare: true));
        // A click on the item's icon does the same as one beside it.
        itemCell.button.SetListener(() => ShopCellBtn?.Clicked.Raise());

        string? refusal = GetRefusal(row, isBagStore);
        price.Active = refusal is null;
        buyBtn?.SetColorful(null, refusal is null);
        vipText.SetActive(refusal is not null);
        vipText.Write(refusal);
        itemNameText.Write(item.ItemName, UIHelper.GetUIColor(refusal is null ? item.ItemColor : (int)TextColType.Red, true));
        UIHelper.SetIconWithMoneyType(coinsIcon, row.MoneyType);
        coinNumText.Write(UIHelper.ReplaceLargeNum(row.MoneyNumber));
        originalText.SetActive(row.MoneyOriginal > row.MoneyNumber);
        originalText.Write(UIHelper.ReplaceLargeNum(row.MoneyOriginal));
        if (refusal is null) ShowLimit(row, isBagStore);
        if (item.ID == ItemOperateUtility.SlotKeyItem && countText.Owner.Active) countText.Write(Language.Get("Store_BagSlots", countText.Text));
        // A note about equipment is more important than the number that is left, which is usually 1.
        if (refusal is null && (GetEquipmentNote(item) ?? (countText.Owner.Active ? null : GetEffect(item))) is { } note)
        {
            countText.SetActive(true);
            countText.Write(note);
        }
    }

    /// <summary>Says that the hero wears the same piece already, or that its slot is still locked; null for anything else.</summary>
    static string? GetEquipmentNote(ItemConfig item)
    {
        if (!ItemLogicUtility.Instance.IsRealmEquip(item.ID)) return null;
        if (EquipModel.Instance.GetEquipSet(item.LV)?.GetEquipSlot(item.EquipPlace) is not { } slot) return null;
        if (!slot.unLocked) return Language.Get("Store_NeedsRank", UIHelper.GetNumberedRealm(slot.GetUnLockRealmLevel()));
        return PackModel.Instance.GetItemByGuid(slot.equip.value)?.itemId == item.ID ? Language.Get("Store_Worn") : null;
    }

    /// <summary>
    /// The bonus of a rune at its first level, or the health that a potion restores; null for other items. The cell shows it
    /// where other goods have the number that is left.
    /// </summary>
    static string? GetEffect(ItemConfig item) =>
        RuneConfig.Has(item.ID) ? RuneModel.Instance.GetRunePropertyDescription(item.ID, 1).Replace("\n", ", ")
        : item.Effect1 == HealEffect ? Language.Get("Store_Heals", item.EffectValueA1) : null;

    /// <summary>Why the hero can't buy the item yet; null if he can.</summary>
    internal static string? GetRefusal(StoreConfig row, bool isBagStore = false)
    {
        if (BuyItemController.Instance.CheckIsVipBuy(row, out int vipIndex, out int nextVipIndex) && vipIndex == -1 && nextVipIndex != -1)
            return Language.Get("StoreWin101", row.VIPLV[nextVipIndex]);
        if (Stores.SetRuneSource(row.ItemID) is { } floor && row.ShopType == (int)StoreFunc.RuneStore && !Stores.IsCanBuyItem(floor.ID))
            return RuneTowerConfig.GetRequirement(floor.ID);
        if (BuyItemController.GetUsableCount(row) == 0)
        {
            bool isBoost = ItemConfig.Get(row.ItemID) is { Type: ItemTypes.MountTreat or ItemTypes.PetTreat };
            return Language.Get(isBoost ? "Store_LimitReached" : "Store_AlreadyOwned");
        }
        return !isBagStore && Hero.LV < row.LV ? Language.Get("StoreWin115", row.LV) : null;
    }

    void ShowLimit(StoreConfig row, bool isBagStore)
    {
        BuyItemController.Instance.CheckIsLimitBuyCnt(row, out int limit, out _);
        int bought = Stores.GetBuyCount(row.ID), left = limit - bought;
        bool isBuyOnce = !isBagStore && row.TheOnlyShop == 1;
        if (limit >= 1)
        {
            bool showsCount = !isBuyOnce && (isBagStore || row.ShopType != (int)StoreFunc.MysteryStore);
            countText.SetActive(showsCount);
            countText.Write(Language.Get(GetLeftKey(row), left < 1 ? UIHelper.AppendColor(TextColType.Red, "0", true) : left, limit));
            sellImage.SetActive(left < 1);
            if (left < 1) stateImage.SetActive(false);
        }
        buyOnceText.SetActive(isBuyOnce);
        if (isBuyOnce) buyOnceText.Write(Language.Get("StoreWin116", limit < 1 ? limit : bought, limit));
    }

    static string GetLeftKey(StoreConfig row) => row.RefreshType switch
    {
        StoreConfig.ResetDaily => "Store_LeftToday",
        StoreConfig.ResetWeekly => "Store_LeftThisWeek",
        _ => "Store_Left",
    };

    /// <summary>Highlights the item whose details the page shows.</summary>
    internal bool IsChosen { set => chosen.Active = value; }

    /// <summary>For items that are locked for another reason than the hero's level.</summary>
    internal void HidePrice() => price.Active = false;

    /// <summary>Highlights the item that a link has opened the store for.</summary>
    public void LoadGuidEffectCtrl(int shopId, int selectShopId)
    {
        if (shopId == selectShopId) guidEffect ??= AchievementGuideEffectPool.Require(GuideEffectId, effect);
        else if (guidEffect.IfAlive() is { } sign)
        {
            AchievementGuideEffectPool.Recycle(sign);
            guidEffect = null;
        }
    }
}

/// <summary>One category tab of a store.</summary>
public class ShopSecondCell : CellView
{
    Label m_ClassifyName;
    TreeObject m_ContainerSelect;
    Picture m_SecondIcon;

    public int classifyId { get; private set; }

    public void Display(int id)
    {
        var model = StoreModel.Instance;
        classifyId = id;
        m_ClassifyName.Text = Language.Get("ShopSecond_" + id);
        m_SecondIcon.SetSprite("ShopSecond_" + id);
        m_ContainerSelect.Active = id == model.selectSecondType;
        Get<PressButton>().SetListener(() => model.selectSecondType = classifyId);
    }
}
