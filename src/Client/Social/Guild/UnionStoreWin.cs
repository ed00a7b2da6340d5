namespace Vexal.UI;

/// <summary>The guild store with three tabs. Some products need a guild level.</summary>
public class UnionStoreWin : StoreUIBasic, IGuildMemberWindow
{
    const int ProductsPerRow = 2, TokenCurrency = (int)Money.GuildTokens, ProductRedpointBase = 22080000;

    ScrollerController shopCtrl;
    Label moneyNumText, m_RefreshTimeText;
    TickBox toolToggle, mountStoneToggle, mountSkillBookToggle;
    PressButton getPathBtn;
    TreeObject m_Nothing;

    readonly List<StoreModel.StoreData> displayStoreDatas = [];

    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static int unionLv => Guild.HasFairy ? Guild.fairy?.FamilyLV ?? 0 : 0;

    protected override void AddListeners()
    {
        getPathBtn.AddListener(static () => ItemTipUtility.Show(GeneralDefine.moneyDisplayIds.GetValueOrDefault(TokenCurrency)));
        BindTab(toolToggle, StoreFunc.ToolStore);
        BindTab(mountStoneToggle, StoreFunc.MountStoneStore);
        BindTab(mountSkillBookToggle, StoreFunc.MountSkillBookStore);
        shopCtrl.OnRefreshCell += (_, cell) => ((UnionShopRow)cell).Show(displayStoreDatas, Show);
    }

    void BindTab(TickBox tab, StoreFunc store) => tab.Changed.Add(on => { if (on && Model.storeFuncType != store) SelectTab(store); });

    void SelectTab(StoreFunc store)
    {
        Model.storeFuncType = store;
        CreateCell();
        shopCtrl.JumpIndex(0);
    }

    protected override void OnPreOpen()
    {
        Model.RefreshTCBPlayerDataEvent += OnRefreshPlayerInfo;
        Model.RefreshBuyShopLimitEvent += RefreshShopDisplay;
        Guild.OnRefreshFairyInfo += RefreshShopDisplay;
        Model.storeFuncType = StoreFunc.ToolStore;
        CreateCell();
        RefreshUI();
    }

    protected override void OnAfterOpen()
    {
        toolToggle.IsOn = true;
        shopCtrl.JumpIndex(0);
        int selectedShopId = Model.fairyStoreJumpShopId;
        if (Model.jumpToItemId != 0)
        {
            selectedShopId = p_shopItemlist.Find(static good => good.storeConfig.ItemID == Model.jumpToItemId)?.shopId ?? 0;
            Model.ClearJump();
        }
        if (selectedShopId == 0) return;
        shopId = selectedShopId;
        shopCtrl.JumpIndex(Math.Max(0, displayStoreDatas.FindIndex(good => good.shopId == selectedShopId)) / ProductsPerRow);
        RefreshShopDisplay();
    }

    protected override void OnPreClose()
    {
        Model.fairyStoreJumpShopId = 0;
        Model.RefreshTCBPlayerDataEvent -= OnRefreshPlayerInfo;
        Model.RefreshBuyShopLimitEvent -= RefreshShopDisplay;
        Guild.OnRefreshFairyInfo -= RefreshShopDisplay;
    }

    void CreateCell()
    {
        shopId = 0;
        p_shopItemlist = Model.TryGetStoreDatas(Model.storeFuncType);
        m_RefreshTimeText.Text = Model.GetStoreRefreshTimes(p_shopItemlist);
        displayStoreDatas.Clear();
        displayStoreDatas.AddRange(p_shopItemlist);
        displayStoreDatas.SortStably(Compare);
        shopCtrl.Refresh();
        for (int i = 0; i * ProductsPerRow < displayStoreDatas.Count; i++) shopCtrl.AddCell(ScrollerDataType.Header, i);
        shopCtrl.Restart();
        m_Nothing.Active = displayStoreDatas.Count == 0;
    }

    /// <summary>Order: products that the hero can't buy yet come after the others, sold-out ones after those that are left, then by price.</summary>
    int Compare(StoreModel.StoreData x, StoreModel.StoreData y)
    {
        var (first, second) = (x.storeConfig, y.storeConfig);
        var (rank, otherRank) = (first.VIPLV.FirstOrDefault(), second.VIPLV.FirstOrDefault());
        if (rank != otherRank && PlayerDatas.Instance.baseData.VIPLv < Math.Max(rank, otherRank)) return rank.CompareTo(otherRank);
        if (first.LimitValue != second.LimitValue && unionLv < Math.Max(first.LimitValue, second.LimitValue))
            return first.LimitValue.CompareTo(second.LimitValue);
        var (remaining, otherRemaining) = (GetRemainingCount(first), GetRemainingCount(second));
        return Math.Min(remaining, otherRemaining) < 1 && remaining != otherRemaining ? otherRemaining.CompareTo(remaining)
            : first.MoneyNumber.CompareTo(second.MoneyNumber);
    }

    static int GetRemainingCount(StoreConfig row)
    {
        BuyItemController.Instance.CheckIsLimitBuyCnt(row, out int limit, out _);
        return limit - Model.GetBuyCount(row.ID);
    }

    void Show(UnionShopCell cell, StoreModel.StoreData good)
    {
        var (row, productCell) = (good.storeConfig, cell.good);
        bool isUnlocked = unionLv >= row.LimitValue;
        productCell.redpoint.redpointId = ProductRedpointBase + good.shopId;
        cell.Display(good, isUnlocked);
        productCell.LoadGuidEffectCtrl(good.shopId, isUnlocked ? shopId : 0);
        cell.buyBtn.SetListener(() =>
        {
            ClearHighlight(productCell, good.shopId);
            Model.SendBuyShopItem(row, 1);
            Model.SetDailyRedRedmind(good.shopId);
        });
        productCell.ShopCellBtn.SetListener(() =>
        {
            ClearHighlight(productCell, good.shopId);
            Model.OnClickShopCell(row);
            Model.SetDailyRedRedmind(good.shopId);
        });
    }

    void RefreshShopDisplay() => shopCtrl.m_Scorller.RefreshVisible();
    void RefreshUI() => moneyNumText.Text = ItemLogicUtility.Instance.OnChangeCoinsUnit(UIHelper.GetMoneyCnt(TokenCurrency));
    void OnRefreshPlayerInfo(PlayerDataType type) { if (type == PlayerDataType.UnionLiven) RefreshUI(); }
}

/// <summary>A row of two products.</summary>
public class UnionShopRow : CellView
{
    UnionShopCell[] m_Goods;

    internal void Show(List<StoreModel.StoreData> goods, Action<UnionShopCell, StoreModel.StoreData> show) => FillPlaces(m_Goods, goods, show);
}

/// <summary>A product that may need a guild level.</summary>
public class UnionShopCell : Component
{
    ShopItemCell m_Good;
    Label buyNeedText;
    public PressButton buyBtn;

    public ShopItemCell good => m_Good;

    internal void Display(StoreModel.StoreData data, bool isUnlocked)
    {
        m_Good.Display(data, isBagStore: true);
        if (!isUnlocked) m_Good.HidePrice();
        buyNeedText.SetActive(!isUnlocked);
        buyNeedText.Text = Language.Get("FairyStore101", data.storeConfig.LimitValue);
        buyBtn.SetActive(!StoreModel.Instance.IsSellOut(data));
        buyBtn.Interactable = isUnlocked;
    }
}
