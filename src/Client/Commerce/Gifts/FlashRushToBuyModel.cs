namespace Vexal.UI;

/// <summary>
/// Flash sale: at certain hours a limited stock is sold to the whole server. Players can book a reminder before it starts. The goods belong to
/// the store, which counts how many the hero has bought.
/// </summary>
public class FlashRushToBuyModel() : CampaignModel(Operation.FlashRushToBuy, order: 14)
{
    public enum FlashRushToBuySate { NoOpen, InAdvance, Begining, End }
    /// <summary>Whether an item can be bought.</summary>
    public enum Availability { Available, OwnLimitReached, SoldOut }

    /// <summary>Players who have booked a reminder get it this many seconds before the sale.</summary>
    const int ReminderSeconds = 180;
    /// <summary>Seconds before a booking can be cancelled.</summary>
    const int CancelDelaySeconds = 10;

    readonly Dictionary<int, int> fullSeverBuyInfoDict = [];
    /// <summary>Keys of the sales that the player has opened while they were running. A reconnect keeps them.</summary>
    readonly HashSet<int> seenSales = [];

    /// <summary>Key of the selected sale. After a reconnect the server sends new records of all sales, so the record can't be kept.</summary>
    int? selectedKey;
    /// <summary>The sale that is selected in the window.</summary>
    public OperationFlashRushToBuy.FlashSaleShop? presentFlashShop =>
        GetOperationFlashRushToBuy()?.flashShops.Find(sale => GetKey(sale) == selectedKey);
    /// <summary>Raised when bookings, purchase counts or the state of a sale change.</summary>
    public event Action? Changed;

    public static OperationFlashRushToBuy? GetOperationFlashRushToBuy() =>
        Campaigns.TryGetOperation<OperationFlashRushToBuy>(Operation.FlashRushToBuy, out var record) ? record : null;
    internal static int GetKey(OperationFlashRushToBuy.FlashSaleShop sale) => sale.dayIndex * 100 + sale.timeIndex;

    /// <summary>Open from the announcement of the first sale until the end of the last one, including the breaks between them.</summary>
    public override bool IsOpen => GetOperationFlashRushToBuy()?.SatisfyOpenCondition() == true;
    public override bool IsAdvance => Campaigns.SatisfyAdvanceCondition(Kind);
    protected override RedPointState OpenRedPointState =>
        GetActivityState(out _, out var sale) == FlashRushToBuySate.Begining && !seenSales.Contains(GetKey(sale!))
            ? RedPointState.Simple : RedPointState.None;

    public override TabLabel? TimeLabel => GetActivityState(out _, out var sale) switch
    {
        FlashRushToBuySate.InAdvance => new(GetStartText(sale!), TextColType.White),
        FlashRushToBuySate.Begining => new(Language.Get("FlashRushToBuy107"), TextColType.Green),
        FlashRushToBuySate.End => new(Language.Get("ActivityEnd"), TextColType.White),
        _ => null,
    };

    /// <summary>Start of a sale: the time if it is today, "tomorrow", or the date.</summary>
    static string GetStartText(OperationFlashRushToBuy.FlashSaleShop sale)
    {
        var record = GetOperationFlashRushToBuy()!;
        var (day, slot) = (record.startDate.AddDays(sale.dayIndex), record.times[sale.timeIndex]);
        return (day - OperationDate.FromDateTime(TimeUtility.ServerNow)) switch
        {
            > 1 => day.ToDisplay(false),
            1 => Language.Get("FlashRushToBuy110"),
            _ => Language.Get("FlashRushToBuy106", OperationFlashRushToBuy.ToDisplayBuyTime(slot.startHour, slot.startMinute)),
        };
    }

    public override void Init()
    {
        base.Init();
        TimeMgr.Instance.OnMinuteEvent += RaiseChanged;
        Campaigns.operationTimeUpdateEvent += OnUpdate;
        GameNetSystem.logOutEvent += seenSales.Clear;
    }

    public override void OnBeforePlayerDataInitialize() => fullSeverBuyInfoDict.Clear();

    void OnUpdate(Operation kind) { if (kind == Kind) RaiseChanged(); }

    void RaiseChanged()
    {
        UpdateRedpoint();
        Signals.RaiseEach(Changed);
    }

    /// <summary>Finds the sale that is running, or the next one and the seconds until it starts.</summary>
    public FlashRushToBuySate GetActivityState(out int seconds, out OperationFlashRushToBuy.FlashSaleShop? saleShop)
    {
        (seconds, saleShop) = (0, null);
        if (!IsOpen || GetOperationFlashRushToBuy() is not { } record) return FlashRushToBuySate.NoOpen;
        foreach (var sale in record.flashShops)
        {
            int state = record.GetBuyTimeState(TimeUtility.ServerNow, sale.dayIndex, sale.timeIndex, out int left);
            if (state == 1) continue;
            saleShop = sale;
            if (state == 0) return FlashRushToBuySate.Begining;
            seconds = left;
            return FlashRushToBuySate.InAdvance;
        }
        return FlashRushToBuySate.End;
    }

    public int GetFullServerBuyCntById(int shopId) => fullSeverBuyInfoDict.GetValueOrDefault(shopId);
    public int GetOwnLimitLeft(OperationFlashRushToBuy.FlashSaleItem good) =>
        Math.Max(0, good.limitNum - StoreModel.Instance.GetBuyCount(good.shopId));
    public int GetStockLeft(OperationFlashRushToBuy.FlashSaleItem good) =>
        Math.Max(0, good.fullServerLimitNum - GetFullServerBuyCntById(good.shopId));
    public Availability GetSellSate(OperationFlashRushToBuy.FlashSaleItem good) =>
        GetOwnLimitLeft(good) == 0 ? Availability.OwnLimitReached : GetStockLeft(good) == 0 ? Availability.SoldOut : Availability.Available;

    public void UpdateFullSeverBuyInfo(HA906_tagGCStoreServerBuyCntInfo record)
    {
        foreach (var info in record.InfoList ?? []) fullSeverBuyInfoDict[(int)info.GoodsID] = (int)info.BuyCnt;
        Signals.RaiseEach(Changed);
    }

    public void UpdateFlashSaleAppointmentInfo(HAA18_tagMCFlashSaleAppointmentInfo record)
    {
        if (GetOperationFlashRushToBuy() is not { } sales) return;
        var goods = sales.flashShops.SelectMany(static sale => sale.items).ToList();
        if (record.IsAll == 1) foreach (var good in goods) good.isAppointment = 0;
        else if (record.GoodsList is [{ State: 1 } booked])
        {
            SysNotifyMgr.Instance.ShowTip("FlashRushToBuy1");
            KnapsackTimeCDMgr.Instance.Register((int)booked.GoodsMark, CancelDelaySeconds);
        }
        foreach (var appointmentState in record.GoodsList ?? [])
            foreach (var good in goods) if (good.shopGuid == appointmentState.GoodsMark) good.isAppointment = appointmentState.State;
        Signals.RaiseEach(Changed);
    }

    /// <summary>Seconds until the booking of an item can be cancelled.</summary>
    internal static int GetCancelDelay(OperationFlashRushToBuy.FlashSaleItem good) => KnapsackTimeCDMgr.Instance.GetNormalCDTime(good.shopGuid);

    public void SendFlashSaleAppointment(int shopGuid, bool isBooked) =>
        GameNetSystem.Instance.SendInfo(new CAA05_tagCMFlashSaleAppointment { GoodsID = (uint)shopGuid, State = (byte)(isBooked ? 1 : 0) });

    /// <summary>
    /// Finds a sale to announce: one that is running and has something left for the hero, or one that starts soon and has an item that he has
    /// booked.
    /// </summary>
    public bool CheckIsPush([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out OperationFlashRushToBuy.FlashSaleShop? saleShop)
    {
        var state = GetActivityState(out int seconds, out saleShop);
        return saleShop is not null && state switch
        {
            FlashRushToBuySate.Begining => Array.Exists(saleShop.items, good => GetSellSate(good) == Availability.Available),
            FlashRushToBuySate.InAdvance => seconds <= ReminderSeconds && Array.Exists(saleShop.items, static good => good.isAppointment == 1),
            _ => false,
        };
    }

    /// <summary>Marks the running sale as seen, which clears the dot.</summary>
    public void SetDayRemind()
    {
        if (GetActivityState(out _, out var sale) == FlashRushToBuySate.Begining) seenSales.Add(GetKey(sale!));
        UpdateRedpoint();
    }

    /// <summary>Keeps the selected sale until it is over, then selects the running or next one.</summary>
    public void SetDefaultSelectSaleTime()
    {
        if (GetOperationFlashRushToBuy() is not { } record || presentFlashShop is { } chosen
            && record.GetBuyTimeState(TimeUtility.ServerNow, chosen.dayIndex, chosen.timeIndex, out _) != 1) return;
        GetActivityState(out _, out var next);
        Select(next);
    }

    public void UpdateSelectFlashSaleTime(OperationFlashRushToBuy.FlashSaleShop? sale)
    {
        Select(sale);
        Signals.RaiseEach(Changed);
    }

    void Select(OperationFlashRushToBuy.FlashSaleShop? sale) => selectedKey = sale is null ? null : GetKey(sale);
}
