namespace Vexal.UI;

/// <summary>The flash sale window: a tab for each sale that is not over, and the items of the selected one.</summary>
public class FlashRushToBuyWin : CampaignPage
{
    const int SoonSeconds = 7200;

    ScrollerController saleTimeCtrl;
    Picture moneyIcon;
    Label moneyNumText;
    TreeObject activityOpenObj, activityCloseObj;
    SaleCard[] flashSaleItems = [];
    /// <summary>The sale whose items were last drawn, and its state then: -1 before, 0 during, 1 after it.</summary>
    (OperationFlashRushToBuy.FlashSaleShop? Sale, int State) drawn;

    static FlashRushToBuyModel Model => FlashRushToBuyModel.Instance;
    protected override CampaignModel Campaign => Model;

    protected override void AddListeners()
    {
        saleTimeCtrl.OnRefreshCell += static (_, cell) => ((FlashSaleTimeCell)cell).Display(Sales[cell.index]);
        ListenWhileOpen(Model, nameof(FlashRushToBuyModel.Changed), Show);
        ListenWhileOpen(StoreModel.Instance, nameof(StoreModel.RefreshBuyShopLimitEvent), Show);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataUpdateEvent), UpdateMoneyInfo);
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), OnSecond);
    }

    /// <summary>Always opens with the running or next sale, not with the one that was selected last.</summary>
    protected override void OnPreOpen()
    {
        Model.UpdateSelectFlashSaleTime(null);
        drawn = default;
        base.OnPreOpen();
    }

    static List<OperationFlashRushToBuy.FlashSaleShop> Sales => FlashRushToBuyModel.GetOperationFlashRushToBuy() is not { } record ? []
        : record.flashShops.FindAll(sale => GetState(sale, out _) != 1);

    internal static int GetState(OperationFlashRushToBuy.FlashSaleShop sale, out int seconds)
    {
        seconds = 0;
        return FlashRushToBuyModel.GetOperationFlashRushToBuy()?.GetBuyTimeState(TimeUtility.ServerNow, sale.dayIndex, sale.timeIndex, out seconds)
            ?? 1;
    }

    protected override void Show()
    {
        Model.SetDefaultSelectSaleTime();
        // Here and not only after opening, because the sale can begin while the window is open.
        Model.SetDayRemind();
        var chosen = Model.presentFlashShop;
        (activityOpenObj.Active, activityCloseObj.Active) = (chosen is not null, chosen is null);
        CreateOperationTimes();
        if (chosen is null) return;
        CreateSaleItem(chosen);
        UpdateMoneyInfo();
    }

    void CreateOperationTimes()
    {
        saleTimeCtrl.Refresh();
        for (int i = 0; i < Sales.Count; i++) saleTimeCtrl.AddCell(ScrollerDataType.Header, i);
        saleTimeCtrl.Restart();
    }

    void CreateSaleItem(OperationFlashRushToBuy.FlashSaleShop chosen)
    {
        int state = GetState(chosen, out _);
        // The drawn sale has begun or ended by itself, so the same button now buys, or buys something else.
        if (drawn.Sale is { } last && GetState(last, out _) != drawn.State) Pointer.IgnoreLatePress(Owner);
        drawn = (chosen, state);
        for (int i = 0; i < flashSaleItems.Length; i++)
        {
            flashSaleItems[i].SetActive(i < chosen.items.Length);
            if (i < chosen.items.Length) UpdateSaleItem(flashSaleItems[i], chosen.items[i], state);
        }
    }

    void UpdateMoneyInfo()
    {
        if (Model.presentFlashShop?.items is not [var first, ..]) return;
        UIHelper.SetIconWithMoneyType(moneyIcon, first.moneyType);
        moneyNumText.Text = $"{UIHelper.GetMoneyCnt(first.moneyType)}";
    }

    static void UpdateSaleItem(SaleCard card, OperationFlashRushToBuy.FlashSaleItem good, int state)
    {
        card.Show((Money)good.moneyType, good.moneyNumber, good.moneyOriginal, [new(good.itemId, good.itemCount)]);
        card.Note = state == -1 ? Language.Get("Rush_Left", good.fullServerLimitNum, good.limitNum)
            : Language.Get("Rush_Left", Model.GetStockLeft(good), Model.GetOwnLimitLeft(good));
        if (state == -1) ShowBooking(card, good);
        else card.SetButton(Language.Get("FlashRushToBuy102"),
            () => { if (StoreConfig.Get(good.shopId) is { } row) StoreModel.Instance.SendBuyShopItem(row, 1); },
            Model.GetSellSate(good) switch
            {
                FlashRushToBuyModel.Availability.OwnLimitReached => Language.Get("Rush_Yours"),
                FlashRushToBuyModel.Availability.SoldOut => Language.Get("StoreSoldOut"),
                _ => null,
            });
    }

    static void ShowBooking(SaleCard card, OperationFlashRushToBuy.FlashSaleItem good)
    {
        bool booked = good.isAppointment != 0;
        card.SetButton(Language.Get(booked ? "FlashRushToBuy103" : "FlashRushToBuy101"), () => Model.SendFlashSaleAppointment(good.shopGuid, !booked),
            booked && FlashRushToBuyModel.GetCancelDelay(good) is > 0 and var left ? Language.Get("FlashRushToBuy104", left) : null);
    }

    void OnSecond()
    {
        // The sale has started or ended, so its buttons change.
        if (Model.presentFlashShop is { } chosen && GetState(chosen, out _) != drawn.State) Show();
        else if (drawn.State == -1 && Model.presentFlashShop is { } coming)
            foreach (var (card, good) in flashSaleItems.Zip(coming.items)) ShowBooking(card, good);
        // A sale that has ended is no longer listed.
        if (saleTimeCtrl.GetNumberOfCells() != Sales.Count) CreateOperationTimes(); else saleTimeCtrl.m_Scorller.RefreshVisible();
    }

    /// <summary>Text on the tab of a sale: the time that is left, or when it starts.</summary>
    internal static string GetTimeText(OperationFlashRushToBuy.FlashSaleShop sale)
    {
        int state = GetState(sale, out int seconds);
        if (state == 0) return Language.Get("FlashRushToBuy105", TimeUtility.SecondsToHMS(seconds));
        if (seconds <= SoonSeconds || FlashRushToBuyModel.GetOperationFlashRushToBuy() is not { } record)
            return Language.Get("FlashRushToBuy108", TimeUtility.SecondsToHMS(seconds));
        var (day, slot) = (record.startDate.AddDays(sale.dayIndex), record.times[sale.timeIndex]);
        return Language.Get("FlashRushToBuy106", OperationFlashRushToBuy.ToDisplayBuyTime(day.month, day.day, slot.startHour, slot.startMinute));
    }
}

/// <summary>One tab: a sale and its time.</summary>
public class FlashSaleTimeCell : CellView
{
    Label remainText;
    TreeObject selectImg;

    public void Display(OperationFlashRushToBuy.FlashSaleShop sale)
    {
        var model = FlashRushToBuyModel.Instance;
        remainText.Text = FlashRushToBuyWin.GetTimeText(sale);
        selectImg.Active = sale == model.presentFlashShop;
        Get<PressButton>().SetListener(() => model.UpdateSelectFlashSaleTime(sale));
    }
}

/// <summary>Notice that a flash sale is running or starts soon.</summary>
public class FlashRushToBuyNotify : PushPanel
{
    PressButton gotoBtn, closeBtn;

    static OpenServerActivityNotifyModel Notices => OpenServerActivityNotifyModel.Instance;

    public override void Init()
    {
        Notices.UpdateFlashRushToBuyEvent += Display;
        closeBtn.SetListener(Notices.SetCloseFlashRushToBuyList);
        gotoBtn.SetListener(static () =>
        {
            Notices.SetCloseFlashRushToBuyList();
            WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.FlashRushToBuy);
        });
        Display();
    }

    public override void UnInit() => Notices.UpdateFlashRushToBuyEvent -= Display;
    void Display() => Owner.Active = Notices.ShouldShowFlashRushToBuy;
}
