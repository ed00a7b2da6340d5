namespace Vexal.UI;

/// <summary>
/// Notifies the player when the hero has enough help points for a store item. The table decides whether the notice for an item shows once a day
/// or only once. Which notices were shown is saved on the device, per hero.
/// </summary>
public class FBHelpPointExchageModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int StoreFunction = FuncIds.Store, OnceADay = 1, Once = 2;

    List<int> todayShoplist = [], lifeShoplist = [];
    /// <summary>Store ids of pending notices, the latest last.</summary>
    readonly List<int> helpPointShoplist = [];
    string shopDayLocalSave = "", shopLifeLocalSave = "", curDayLocalSave = "";

    /// <summary>Store id in the current notice; 0 for none.</summary>
    public int currentShopId { get; private set; }
    public event Action? UpdateHelpPointShopEvent;

    static StoreModel Store => StoreModel.Instance;
    static int Today => DateOnly.FromDateTime(TimeUtility.ServerNow).DayNumber;

    public void OnBeforePlayerDataInitialize()
    {
        currentShopId = 0;
        helpPointShoplist.Clear();
        SetListening(false);
    }

    public void OnPlayerLoginOk()
    {
        uint hero = PlayerDatas.Instance.baseData.PlayerID;
        (shopDayLocalSave, shopLifeLocalSave, curDayLocalSave) = ($"ShopDayLocalSave{hero}", $"ShopLifeLocalSave{hero}", $"CurDayLocalSave{hero}");
        SetListening(false);
        SetListening(true);
        todayShoplist = [.. LocalSave.GetIntArray(shopDayLocalSave) ?? []];
        lifeShoplist = [.. LocalSave.GetIntArray(shopLifeLocalSave) ?? []];
        if (LocalSave.GetInt(curDayLocalSave) != Today) UpdateDay();
    }

    void SetListening(bool on)
    {
        Store.RefreshTCBPlayerDataEvent -= UpdateFBHelpPoint;
        Store.RefreshBuyShopLimitEvent -= UpdateBuyShop;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnDataRefresh;
        TimeMgr.Instance.OnDayEvent -= UpdateDay;
        if (!on) return;
        Store.RefreshTCBPlayerDataEvent += UpdateFBHelpPoint;
        Store.RefreshBuyShopLimitEvent += UpdateBuyShop;
        PlayerDatas.Instance.playerDataRefreshEvent += OnDataRefresh;
        TimeMgr.Instance.OnDayEvent += UpdateDay;
    }

    void UpdateDay()
    {
        todayShoplist.Clear();
        LocalSave.DeleteKey(shopDayLocalSave);
        LocalSave.SetInt(curDayLocalSave, Today);
    }

    void UpdateBuyShop() => UpdateFBHelpPoint(PlayerDataType.FBHelpPoint);

    /// <summary>At a new level the hero may buy items for which he already has enough points.</summary>
    void OnDataRefresh(PlayerDataType type) { if (type == PlayerDataType.LV) UpdateBuyShop(); }

    void UpdateFBHelpPoint(PlayerDataType type)
    {
        if (type != PlayerDataType.FBHelpPoint || !FuncOpen.Instance.IsFuncOpen(StoreFunction)) return;
        int[] pendingShopIds = [.. helpPointShoplist];
        foreach (var good in Store.TryGetStoreDatas(StoreFunc.IntegralStore))
            if (GetRule(good.shopId) != 0 && CanBuy(good.storeConfig) && !IsAlreadPush(good.shopId)) AddNotice(good.shopId);
        foreach (int good in pendingShopIds) if (!CanBuy(StoreConfig.Get(good))) GetNextHelpPointShop(good);
    }

    static bool CanBuy(StoreConfig? good) =>
        good is not null && PlayerDatas.Instance.baseData.LV >= good.LV && UIHelper.GetMoneyCnt(good.MoneyType) >= (ulong)good.MoneyNumber
            && !Store.TryGetIsSellOut(good, out _);

    static int GetRule(int shopId) => Store.TryGetPushTypeByShopId(shopId, out int type) ? type : 0;

    public bool IsAlreadPush(int shopId) => GetShownNotices(GetRule(shopId)).List?.Contains(shopId) == true;

    (List<int>? List, string Key) GetShownNotices(int rule) =>
        rule switch { OnceADay => (todayShoplist, shopDayLocalSave), Once => (lifeShoplist, shopLifeLocalSave), _ => (null, "") };

    void AddNotice(int shopId)
    {
        if (!helpPointShoplist.Contains(shopId)) helpPointShoplist.Add(shopId);
        Show(shopId);
    }

    void Show(int shopId)
    {
        currentShopId = shopId;
        Signals.RaiseEach(UpdateHelpPointShopEvent);
    }

    /// <summary>
    /// Closes the notice for an item, because the player has seen it or can't buy the item any more. The previous pending notice shows next.
    /// </summary>
    public void GetNextHelpPointShop(int shopId)
    {
        helpPointShoplist.Remove(shopId);
        if (GetShownNotices(GetRule(shopId)) is ({ } shownIds, var key) && !shownIds.Contains(shopId))
        {
            shownIds.Add(shopId);
            LocalSave.SetIntArray(key, [.. shownIds]);
        }
        Show(helpPointShoplist.LastOrDefault());
    }
}

/// <summary>Notice about an item that the hero can buy with help points. It links to the store.</summary>
public class FBHelpPointExchageNotify : PushPanel
{
    ItemCell m_ItemCell;
    Label? titleText;
    PressButton? closeBtn, gotoBtn;

    static FBHelpPointExchageModel Model => FBHelpPointExchageModel.Instance;

    public override void Init()
    {
        Model.UpdateHelpPointShopEvent += SetDisplay;
        closeBtn.SetListener(GetNextPush);
        gotoBtn.SetListener(ClickGoto);
        SetDisplay();
    }

    public override void UnInit() => Model.UpdateHelpPointShopEvent -= SetDisplay;

    public void SetDisplay()
    {
        var good = StoreConfig.Get(Model.currentShopId);
        Owner.Active = good is not null;
        if (good is null) return;
        m_ItemCell.IfAlive()?.Init(new ItemCellModel(good.ItemID, true, (ulong)good.ItemCnt));
        titleText.Write(ItemConfig.Get(good.ItemID)?.ItemName ?? "");
    }

    public static void GetNextPush() => Model.GetNextHelpPointShop(Model.currentShopId);

    public static void ClickGoto()
    {
        if (StoreConfig.Get(Model.currentShopId) is not { } good) return;
        StoreLinks.Open(good);
        GetNextPush();
    }
}
