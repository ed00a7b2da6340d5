using Vexal.UI;

/// <summary>The main store: five stores with category tabs and items.</summary>
public class StoreWin : StoreUIBasic
{
    const int ItemsPerRow = 2;
    /// <summary>Link to the dungeon help, where players earn help points.</summary>
    const JumpUIType HelpJump = JumpUIType.DungeonAssitCheckIn;

    FunctionButton m_DayStoreTitle, m_WeekStoreTitle, m_CommonStoreTitle, m_GrowStrongerStoreTitle, m_IntegralStoreTitle;
    FunctionButtonGroup m_FuncBtnGroup;
    PressButton m_LeftBtn, m_RightBtn, m_CloseBtn, m_RefreshCommodities, m_AssistBtn;
    ScrollerController m_ShopCtrl, m_ShopSecondCtrl;
    Label m_Copper, m_CoinsType1, m_CoinsType2, m_CoinsType3, m_RefreshTimeText, m_FollowStoreBottom;
    TreeObject m_RefreshContainer, m_IntegralBottom, m_Nothing;
    StoreGoodPanel m_Good;
    /// <summary>Store id of the selected item; 0 for none.</summary>
    int chosenId;

    int Store => (int)Model.storeFuncType;

    protected override void AddListeners()
    {
        m_DayStoreTitle.AddListener(() => SwitchStore(m_DayStoreTitle, StoreFunc.DayStore));
        m_WeekStoreTitle.AddListener(() => SwitchStore(m_WeekStoreTitle, StoreFunc.MysteryStore));
        m_CommonStoreTitle.AddListener(() => SwitchStore(m_CommonStoreTitle, StoreFunc.CommonStore));
        m_GrowStrongerStoreTitle.AddListener(() => SwitchStore(m_GrowStrongerStoreTitle, StoreFunc.GrowStrongerStore));
        m_IntegralStoreTitle.AddListener(() => SwitchStore(m_IntegralStoreTitle, StoreFunc.IntegralStore));
        m_LeftBtn.AddListener(m_FuncBtnGroup.TriggerLast);
        m_RightBtn.AddListener(m_FuncBtnGroup.TriggerNext);
        m_CloseBtn.AddListener(() => CloseImmediately());
        m_RefreshCommodities.AddListener(ConfirmMysteryRefresh);
        m_AssistBtn.AddListener(static () => WindowJumpMgr.Instance.WindowJumpTo(HelpJump));
        m_ShopCtrl.OnRefreshCell += (_, cell) => ((ShopItemRow)cell).Show(p_shopItemlist, Show);
        m_ShopSecondCtrl.OnRefreshCell += static (_, cell) => ((ShopSecondCell)cell).Display(cell.index);
        ListenWhileOpen(Model, nameof(StoreModel.RefreshTCBPlayerDataEvent), OnHeroRefresh);
        ListenWhileOpen(Model, nameof(StoreModel.RefreshBuyShopLimitEvent), OnCreate);
        ListenWhileOpen(Model, nameof(StoreModel.mysteryShopRefreshEvent), OnCreate);
        ListenWhileOpen(Model, nameof(StoreModel.selectClassifyRefresh), OnTabChanged);
        // An item tip changes the selected quantity and may have shown another model, so the details are restored.
        ListenWhileOpen(WindowCenter.Instance, nameof(WindowCenter.windowAfterCloseEvent),
            (Action<Window>)(window => { if (window is ItemTipWin or EquipTipWin or PetMountTipWin or SpiritWeaponTipWin) ShowChosen(); }));
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), UpdateRefreshTime);
    }

    protected override void OnPreOpen()
    {
        shopId = 0;
        // Otherwise the last quantity would still be selected.
        BuyItemController.Instance.SetGood(0);
        RefreshCoins();
        Model.SetPushPetAndMountWinState(true, true);
    }

    protected override void OnActived()
    {
        base.OnActived();
        if (!WindowJumpMgr.Instance.IsJumpState)
        {
            if (functionOrder == 0) functionOrder = FindStoreWithDot();
            if (Model.funcOrder != -1) functionOrder = Model.funcOrder;
        }
        m_FuncBtnGroup.TriggerByOrder(functionOrder);
        // A link can also be pressed while the store is open.
        if (windowState == WindowState.Opened) ShowLinkedGood();
    }

    /// <summary>Tab of the first store with a red dot.</summary>
    int FindStoreWithDot()
    {
        (Redpoint Point, FunctionButton Tab)[] stores =
        [
            (Model.storeFunc1Point, m_DayStoreTitle), (Model.storeFunc2Point, m_WeekStoreTitle), (Model.storeFunc3Point, m_CommonStoreTitle),
            (Model.storeFunc4Point, m_GrowStrongerStoreTitle), (Model.storeFunc5Point, m_IntegralStoreTitle),
        ];
        return Array.Find(stores, static one => one.Point.state == RedPointState.Simple).Tab?.order ?? 0;
    }

    protected override void OnAfterOpen() => ShowLinkedGood();

    void ShowLinkedGood()
    {
        CheckJumpToModel(m_ShopCtrl, ItemsPerRow);
        if (shopId == 0) return;
        chosenId = shopId;
        ShowChosen();
    }

    protected override void OnPreClose()
    {
        Model.CloseAllRedpoint(StoreFunc.DayStore);
        Model.storeFuncType = StoreFunc.DayStore;
    }

    protected override void OnAfterClose() => MainInterfaceWin.Reopen();

    void SwitchStore(FunctionButton tab, StoreFunc store)
    {
        Model.CloseAllRedpoint(store);
        Model.storeFuncType = store;
        functionOrder = tab.order;
        ShowTabs();
        if (store != StoreFunc.MysteryStore) Model.selectSecondType = Model.GetFirstStoreSecondType(Store, true);
        m_ShopSecondCtrl.m_Scorller.RefreshVisible();
        ShowFromStart();
    }

    /// <summary>The travelling merchant's store has no category tabs.</summary>
    void ShowTabs()
    {
        m_ShopSecondCtrl.Refresh();
        if (Model.storeFuncType != StoreFunc.MysteryStore)
            foreach (int tab in Model.GetStoreSecondTypeList(Store) ?? []) m_ShopSecondCtrl.AddCell(ScrollerDataType.Header, tab);
        m_ShopSecondCtrl.Restart();
    }

    void OnTabChanged()
    {
        ShowFromStart();
        m_ShopSecondCtrl.m_Scorller.RefreshVisible();
    }

    /// <summary>Shows other items than before. A list that is only updated keeps its scroll position.</summary>
    void ShowFromStart()
    {
        p_shopItemlist = [];
        OnCreate();
        if (!p_shopItemlist.Exists(one => one.shopId == chosenId)) SelectFirst();
        m_ShopCtrl.JumpIndex(0);
    }

    void OnCreate()
    {
        shopId = 0;
        bool isMerchantStore = Model.storeFuncType == StoreFunc.MysteryStore, isHelpPointStore = Model.storeFuncType == StoreFunc.IntegralStore;
        if (isMerchantStore) p_shopItemlist = Model.TryGetStoreDatas(StoreFunc.MysteryStore);
        else UpdateItems(Model.TryGetStoreDatasBySecondType(Store, Model.selectSecondType) ?? []);
        Fill(m_ShopCtrl, ItemsPerRow);
        m_Nothing.Active = p_shopItemlist.Count == 0;
        ShowChosen();
        (m_RefreshContainer.Active, m_IntegralBottom.Active) = (isMerchantStore, isHelpPointStore);
        m_FollowStoreBottom.SetActive(!isHelpPointStore);
        UpdateRefreshTime();
    }

    void Show(ShopItemCell cell, StoreModel.StoreData good)
    {
        cell.redpoint.redpointId = Model.shopRedDict.GetValueOrDefault(good.shopId)?.id ?? 0;
        cell.Display(good);
        cell.LoadGuidEffectCtrl(good.shopId, shopId);
        cell.IsChosen = good.shopId == chosenId;
        cell.ShopCellBtn.SetListener(() =>
        {
            ClearHighlight(cell, good.shopId);
            Model.CloseRedPoint(good.storeConfig);
            chosenId = good.shopId;
            ShowChosen();
        });
    }

    void SelectFirst()
    {
        chosenId = 0;
        ShowChosen();
    }

    /// <summary>
    /// Shows the details of the selected item, or of the first one if none is selected. They stay when the item disappears from the list, because
    /// it was sold or the merchant has other goods: otherwise a late press on the button would buy another item.
    /// </summary>
    void ShowChosen()
    {
        if (chosenId == 0) chosenId = p_shopItemlist.FirstOrDefault()?.shopId ?? 0;
        var good = StoreConfig.Get(chosenId);
        m_Good.SetActive(good is not null);
        if (good is not null) m_Good.Show(good);
        m_ShopCtrl.m_Scorller.RefreshVisible();
    }

    void OnHeroRefresh(PlayerDataType type)
    {
        if (type is PlayerDataType.Silver or PlayerDataType.Gold or PlayerDataType.GoldPaper or PlayerDataType.FBHelpPoint) RefreshCoins();
        else if (type == PlayerDataType.VIPLv) OnCreate();
    }

    void RefreshCoins()
    {
        m_Copper.Text = ItemLogicUtility.Instance.OnChangeCoinsUnit(UIHelper.GetMoneyCnt(Money.Copper));
        m_CoinsType1.Text = $"{UIHelper.GetMoneyCnt(Money.Diamonds)}";
        m_CoinsType2.Text = ItemLogicUtility.Instance.OnChangeCoinsUnit(UIHelper.GetMoneyCnt(Money.BoundDiamonds));
        m_CoinsType3.Text = UIHelper.ReplaceXianYuanCoinsNum(UIHelper.GetMoneyCnt(Money.Thanks));
    }

    /// <summary>
    /// Says when there will be other goods: beside the merchant's button, and in the other stores below the goods, because their tabs are above.
    /// </summary>
    void UpdateRefreshTime()
    {
        bool isMerchantStore = Model.storeFuncType == StoreFunc.MysteryStore;
        if (isMerchantStore) m_RefreshTimeText.Text = Model.GetMysteryStoreRefreshTime();
        m_FollowStoreBottom.Text = !isMerchantStore && Model.GetStoreRefreshTimes(p_shopItemlist) is not "" and var times ? times : Language.Get("Store_Line");
    }

    void ConfirmMysteryRefresh()
    {
        if (!Model.isShowMysteryRefreshHint)
        {
            RefreshMerchantGoods();
            return;
        }
        int item = GeneralDefine.mysteryShopRefreshItem, need = Model.GetMysteryShopRefreshItemNeed();
        ConfirmCancel.IconConfirmCancel(Language.Get("Mail101"), Language.Get("MysteryStore1", need), item,
            PackModel.Instance.GetItemCountByID(PackType.Item, item), need,
            Language.Get("MysteryStore2", GeneralDefine.mysteryShopRefreshItemValue), Language.Get("MysteryStore_DontAsk"),
            (confirmed, ticked) =>
            {
                if (!confirmed) return;
                // The question can only be turned off together with a confirmation.
                Model.isShowMysteryRefreshHint = !ticked;
                RefreshMerchantGoods();
            });
    }

    void RefreshMerchantGoods()
    {
        // The player knows that the goods change, so the first new one is shown.
        if (Model.RefreshMysteryShop()) chosenId = 0;
    }
}
