namespace Vexal.UI;

/// <summary>Main page of the arena: the hero's statistics, the opening hours, and the search for an opponent.</summary>
public class CrossServerOneVsOneArenaWin : Window
{
    const float ButtonCooldown = 1;
    const int MaxSearchSeconds = 3600;

    Label winRateText, sumNumText, winStreakText, reaminNumText, seasonTimeText, curSeasonNumText, openTimeText, matchBtn_Text, lookTimeText;
    TreeObject inSeasonTimeObj, outSeasonTimeObj, lookPlayerObj;
    PressButton matchBtn, dayAwardBtn, buyTimesBtn, matchRecordBtn, scoreRankBtn;
    ImageEx matchBtn_Img;
    RedpointBehaviour matchRedPointBeh;
    ItemCell[] m_Gifts = [];
    DuelRankStep[] m_Classes = [];
    float coolTime;

    static CrossServerOneVsOneModel Model => CrossServerOneVsOneModel.Instance;
    static CrossServerOneVsOnePKSeason Season => CrossServerOneVsOnePKSeason.Instance;
    static CrossServerOneVsOnePlayerInfo OwnInfo => CrossServerOneVsOnePlayerInfo.Instance;

    protected override void AddListeners()
    {
        dayAwardBtn.AddListener(static () => WindowCenter.Instance.Open<CrossServerOneVsOneDayAwardsWin>());
        matchRecordBtn.AddListener(static () => WindowCenter.Instance.Open<CrossServerOneVsOneMatchRecordWin>());
        scoreRankBtn.AddListener(static () => WindowCenter.Instance.Open<RankingWin>());
        buyTimesBtn.AddListener(static () =>
        {
            if (Model.TryGetBuyMatchTimes("CrossMatching21")) WindowCenter.Instance.Open<CrossSeverOneVsOneBuyMatchTimesWin>();
        });
        ListenWhileOpen(OwnInfo, nameof(CrossServerOneVsOnePlayerInfo.UpdatePlayerInfoEvent), UpdatePKInfo);
        ListenWhileOpen(Season, nameof(CrossServerOneVsOnePKSeason.updateSelfSeasonEvent), SetDisplay);
        ListenWhileOpen(TimeMgr.Instance, nameof(TimeMgr.OnMinuteEvent), UpdateActivityState);
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), UpdateLookPlayerTime);
        ListenWhileOpen(Model, nameof(CrossServerOneVsOneModel.UpdateMatchStateEvent), UpdateActivityState);
    }

    protected override void OnPreOpen()
    {
        (coolTime, Model.isClickCoolTime) = (0, false);
        SetDisplay();
    }

    void SetDisplay()
    {
        UpdatePKInfo();
        seasonTimeText.Text = Season.ToDisplaySeasonTime();
        curSeasonNumText.Text = Language.Get("Duel_Season_No", Math.Max(1, Season.SeasonID));
        var hours = Season.GetActivityTimes();
        openTimeText.SetActive(hours is { Count: > 0 });
        openTimeText.Text = Language.Get("CrossServer119",
            string.Join(", ", (hours ?? []).Select(static one => one.wholeDay ? Language.Get("Duel_AnyHour")
            : $"{one.hourBegin:00}:{one.minuteBegin:00}-{one.hourEnd:00}:{one.minuteEnd:00}")));
        UpdateActivityState();
    }

    void UpdatePKInfo()
    {
        int left = OwnInfo.GetDayRemainNum();
        reaminNumText.Text = $"{UIHelper.AppendColor(left < 1 ? TextColType.Red : TextColType.Green, $"{left}", true)} / {Model.freeMaxMatchNum}";
        buyTimesBtn.SetCaption(Language.Get("Duel_BuyMore", OwnInfo.GetBuyMatchNumPrice()));
        (winRateText.Text, sumNumText.Text) = (OwnInfo.DisplayWinningRate(), $"{OwnInfo.PKCount}");
        winStreakText.Text = $"{OwnInfo.CWinCount}";
        var prizes = CrossServerOneVsOneRewardModel.Instance.SeasonRewardConfigDic;
        m_Gifts.ShowItems(prizes.GetValueOrDefault(Math.Max(1, OwnInfo.DanLV)) ?? []);
        for (int i = 0; i < m_Classes.Length; i++) m_Classes[i].Show(i, CrossServerArenaConfig.Get(OwnInfo.DanLV)?.DanType ?? 0);
    }

    void UpdateActivityState()
    {
        bool inSeason = Season.InPkSeason(TimeUtility.ServerNow), open = Season.InOpenTime(), isSearching = Model.IsMatching;
        (inSeasonTimeObj.Active, outSeasonTimeObj.Active) = (inSeason, !inSeason);
        matchBtn.RemoveAllListeners();
        matchBtn_Text.Text = Language.Get(isSearching ? "CrossServer110" : "CrossServer109");
        matchBtn_Img.gray = !open || !inSeason;
        if (inSeason && open) matchBtn.AddListener(() => ClickMatch(isSearching ? 0 : 1));
        else if (inSeason) matchBtn.AddListener(static () => SysNotifyMgr.Instance.ShowTip("CrossMatching20"));
        matchRedPointBeh.SetActive(!isSearching);
        UpdateLookPlayerTime();
    }

    void UpdateLookPlayerTime()
    {
        lookPlayerObj.Active = Model.IsMatching;
        // The search time needs the button's place.
        buyTimesBtn.SetActive(!Model.IsMatching);
        if (!Model.IsMatching) return;
        int seconds = (int)Math.Round(Clocks.ExactReal - Model.matchStartTime);
        if (seconds < MaxSearchSeconds && Season.isSatisfyMatch) lookTimeText.Text = $"{seconds / 60:00}:{seconds % 60:00}";
        else Model.SendCrossMatch(0);
    }

    void ClickMatch(int type)
    {
        if (type == 1 && !AssetVersionUtility.IsUnpriorAssetDownLoadOk())
        {
            InGameDownLoad.Instance.TryDownLoad(InGameDownLoad.Dominant.Whole);
            return;
        }
        if (type == 1 && OwnInfo.GetDayRemainNum() < 1) { WindowCenter.Instance.Open<CrossSeverOneVsOneBuyMatchTimesWin>(); return; }
        if (Model.isClickCoolTime) return;
        Model.isClickCoolTime = true;
        Model.SendCrossMatch(type);
    }

    protected override void LateUpdate()
    {
        if (!Model.isClickCoolTime || (coolTime += Clocks.Step) < ButtonCooldown) return;
        (coolTime, Model.isClickCoolTime) = (0, false);
    }
}

/// <summary>One class of ranks in the row at the top of the arena page.</summary>
public class DuelRankStep : Component
{
    Picture m_Seal, m_Sign;
    Label m_Name;

    internal void Show(int danType, int ownDanType)
    {
        var first = CrossServerArenaConfig.GetValues().Find(row => row.DanType == danType);
        Owner.Active = first is not null;
        if (first is null) return;
        m_Seal.SetSprite(danType < ownDanType ? "Duel_Seal_Passed" : danType == ownDanType ? "Duel_Seal_Own" : "Duel_Seal_Ahead");
        m_Sign.SetSprite(first.IconKey);
        (m_Name.Text, m_Name.Colour) = (first.ClassName, Theme.Colour(danType == ownDanType ? "paper" : "dim"));
    }
}

/// <summary>Sells one more match for today. Each match costs more diamonds than the one before.</summary>
public class CrossSeverOneVsOneBuyMatchTimesWin : Window
{
    Label m_TodayBuyTimes, m_CostRemind;
    PressButton m_BuyTimes, m_Close;
    TreeObject m_ContainerBuylimit;

    readonly PriceChangeGuard purchaseGuard = new();

    static CrossServerOneVsOneModel Model => CrossServerOneVsOneModel.Instance;
    static CrossServerOneVsOnePlayerInfo OwnInfo => CrossServerOneVsOnePlayerInfo.Instance;

    protected override void AddListeners()
    {
        m_BuyTimes.AddListener(ClickBuyTimes);
        ListenWhileOpen(OwnInfo, nameof(CrossServerOneVsOnePlayerInfo.UpdatePlayerInfoEvent), SetDisplay);
    }

    protected override void OnPreOpen() => SetDisplay();

    void SetDisplay()
    {
        purchaseGuard.OnAnswer();
        int left = OwnInfo.GetDayRemainBuyNum();
        m_CostRemind.Text = Language.Get("Duel_Cost", OwnInfo.GetBuyMatchNumPrice());
        m_TodayBuyTimes.Text = Language.Get("TimesBuyLanguage1",
            UIHelper.AppendColor(left < 1 ? TextColType.Red : TextColType.Green, $"{left}", true), Model.buyMaxMatchNum);
        m_ContainerBuylimit.Active = left < 1;
        m_BuyTimes.SetActive(left > 0);
        m_CostRemind.SetActive(left > 0);
    }

    void ClickBuyTimes()
    {
        if (purchaseGuard.TryBegin(static () => Model.TryGetBuyMatchTimes("CrossMatching21") && Diamonds.CanPay(OwnInfo.GetBuyMatchNumPrice())))
            Model.SendBuyMatchCount();
    }
}

/// <summary>All ranks of the arena, highest first, with the points at which they begin. "Dan" in names means rank.</summary>
public class CrossServerOneVsOneDanLVWin : Window
{
    ScrollerController lvCtrl;
    PressButton m_Close;

    protected override void AddListeners() => lvCtrl.OnRefreshCell += static (_, cell) => ((CrossServerOneVsOneDanLvCell)cell).Show();

    protected override void OnPreOpen()
    {
        lvCtrl.Refresh();
        foreach (var rank in CrossServerArenaConfig.GetValues().OrderByDescending(static row => row.DanLV))
            lvCtrl.AddCell(ScrollerDataType.Header, rank.DanLV);
        lvCtrl.Restart();
    }
}

public class CrossServerOneVsOneDanLvCell : CellView
{
    Picture lvImg;
    Label nameText, scoreText;
    TreeObject m_Own;

    internal void Show()
    {
        if (CrossServerArenaConfig.Get(index) is not { } rank) return;
        lvImg.SetSprite(rank.IconKey);
        (nameText.Text, nameText.Colour) = (rank.Name, UIHelper.GetDanLVColor(rank.DanLV, true));
        scoreText.Text = CrossServerArenaConfig.Describe(rank.DanLV);
        m_Own.Active = rank.DanLV == CrossServerOneVsOnePlayerInfo.Instance.DanLV;
    }
}

/// <summary>Shows an object while the server searches for an opponent.</summary>
public class CrossSercerOneVsOneMatchState : Component
{
    TreeObject m_Obj;

    static CrossServerOneVsOneModel Model => CrossServerOneVsOneModel.Instance;

    protected override void OnEnabled()
    {
        Model.UpdateMatchStateEvent += SetObj;
        SetObj();
    }

    protected override void OnDisabled() => Model.UpdateMatchStateEvent -= SetObj;
    void SetObj() => m_Obj.Active = Model.IsMatching;
}

/// <summary>Store of the arena, where goods cost honour points.</summary>
public class CrossServerOneVsOneHonorStoreWin : StoreUIBasic
{
    const int SingleLineCnt = 2;

    ScrollerController shopCtrl;

    protected override void AddListeners()
    {
        shopCtrl.OnRefreshCell += (_, cell) => ((HonourRow)cell).Show(p_shopItemlist, Show);
        ListenWhileOpen(Model, nameof(StoreModel.RefreshBuyShopLimitEvent), CreateShopCell);
    }

    protected override void OnPreOpen()
    {
        Model.storeFuncType = StoreFunc.CrossOneVsOneHonor;
        p_shopItemlist = [];
        CreateShopCell();
    }

    protected override void OnAfterOpen() => CheckJumpToModel(shopCtrl, SingleLineCnt);
    protected override void OnPreClose() => shopId = 0;

    void CreateShopCell() => CreateShopItemCell(shopCtrl, SingleLineCnt);

    void Show(ShopItemCell cell, StoreModel.StoreData good)
    {
        var duels = CrossServerOneVsOneModel.Instance;
        cell.Display(good);
        if (cell.redpoint.IfAlive() is { } point) point.redpointId = duels.GetRedpointById(good.shopId)?.id ?? 0;
        cell.LoadGuidEffectCtrl(good.shopId, shopId);
        cell.ShopCellBtn.SetListener(() =>
        {
            ClearHighlight(cell, good.shopId);
            Model.OnClickShopCell(good.storeConfig);
            duels.ClearRedpoint(good.shopId);
        });
    }
}

/// <summary>One row of the honour store; it holds two goods.</summary>
public class HonourRow : ShopItemRow;
