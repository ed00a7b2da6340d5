namespace Vexal.UI;

/// <summary>
/// First come, first served: at some hours a few goods for the whole server. Before that the hero may ask to be called. They are goods of the
/// store, so the store counts his own.
/// </summary>
public class FlashRushToBuyModel() : CampaignModel(Operation.FlashRushToBuy, 14)
{
    public enum FlashRushToBuySate { NoOpen, InAdvance, Begining, End }
    /// <summary>Why a good can't be had: his own share, or everybody's, is gone.</summary>
    public enum Sell { Open, Mine, All }

    /// <summary>Seconds before a sale at which whoever has booked is called.</summary>
    const int Call = 180;
    /// <summary>So long a booking stands before it can be taken back.</summary>
    const int Settles = 10;

    readonly Dictionary<int, int> fullSeverBuyInfoDict = [];
    /// <summary>Sales that the player has seen while they ran.</summary>
    readonly HashSet<int> seen = [];

    /// <summary>The sale that the window shows.</summary>
    public OperationFlashRushToBuy.FlashSaleShop? presentFlashShop { get; private set; }
    /// <summary>Bookings, counts or the hour have changed.</summary>
    public event Action? Changed;

    public static OperationFlashRushToBuy? GetOperationFlashRushToBuy() =>
        Campaigns.TryGetOperation<OperationFlashRushToBuy>(Operation.FlashRushToBuy, out var record) ? record : null;
    internal static int KeyOf(OperationFlashRushToBuy.FlashSaleShop sale) => sale.dayIndex * 100 + sale.timeIndex;

    /// <summary>From the announcement of its first sale to the end of the last, whatever lies between.</summary>
    public override bool IsOpen => GetOperationFlashRushToBuy()?.SatisfyOpenCondition() == true;
    public override bool IsAdvance => Campaigns.SatisfyAdvanceCondition(Kind);
    protected override RedPointState Dot =>
        GetActivityState(out _, out var sale) == FlashRushToBuySate.Begining && !seen.Contains(KeyOf(sale!))
            ? RedPointState.Simple : RedPointState.None;

    public override TabTime? TimeLabel => GetActivityState(out _, out var sale) switch
    {
        FlashRushToBuySate.InAdvance => new(BeginsAt(sale!), TextColType.White),
        FlashRushToBuySate.Begining => new(Language.Get("FlashRushToBuy107"), TextColType.Green),
        FlashRushToBuySate.End => new(Language.Get("ActivityEnd"), TextColType.White),
        _ => null,
    };

    /// <summary>Today the hour of the next sale, "tomorrow", or its date.</summary>
    static string BeginsAt(OperationFlashRushToBuy.FlashSaleShop sale)
    {
        var record = GetOperationFlashRushToBuy()!;
        var (day, slot) = (record.startDate.AddDays(sale.dayIndex), record.times[sale.timeIndex]);
        return (day - OperationDate.Of(TimeUtility.ServerNow)) switch
        {
            > 1 => day.ToDisplay(false),
            1 => Language.Get("FlashRushToBuy110"),
            _ => Language.Get("FlashRushToBuy106", OperationFlashRushToBuy.ToDisplayBuyTime(slot.startHour, slot.startMinute)),
        };
    }

    public override void Init()
    {
        base.Init();
        TimeMgr.Instance.OnMinuteEvent += Tell;
        Campaigns.operationTimeUpdateEvent += OnUpdate;
    }

    public override void OnBeforePlayerDataInitialize()
    {
        fullSeverBuyInfoDict.Clear();
        seen.Clear();
    }

    void OnUpdate(Operation kind) { if (kind == Kind) Tell(); }

    void Tell()
    {
        UpdateRedpoint();
        Signals.RaiseEach(Changed);
    }

    /// <summary>The sale that runs, or the next one and the seconds until then.</summary>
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
    public int LeftForMe(OperationFlashRushToBuy.FlashSaleItem good) => Math.Max(0, good.limitNum - StoreModel.Instance.GetBuyCount(good.shopId));
    public int LeftForAll(OperationFlashRushToBuy.FlashSaleItem good) => Math.Max(0, good.fullServerLimitNum - GetFullServerBuyCntById(good.shopId));
    public Sell GetSellSate(OperationFlashRushToBuy.FlashSaleItem good) =>
        LeftForMe(good) == 0 ? Sell.Mine : LeftForAll(good) == 0 ? Sell.All : Sell.Open;

    public void UpdateFullSeverBuyInfo(HA906_tagGCStoreServerBuyCntInfo record)
    {
        foreach (var one in record.InfoList ?? []) fullSeverBuyInfoDict[(int)one.GoodsID] = (int)one.BuyCnt;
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
            KnapsackTimeCDMgr.Instance.Register((int)booked.GoodsMark, Settles);
        }
        foreach (var one in record.GoodsList ?? [])
            foreach (var good in goods) if (good.shopGuid == one.GoodsMark) good.isAppointment = one.State;
        Signals.RaiseEach(Changed);
    }

    /// <summary>Seconds until the booking of a good can be taken back.</summary>
    internal static int Settling(OperationFlashRushToBuy.FlashSaleItem good) => KnapsackTimeCDMgr.Instance.GetNormalCDTime(good.shopGuid);

    public void SendFlashSaleAppointment(int shopGuid, bool book) =>
        GameNetSystem.Instance.SendInfo(new CAA05_tagCMFlashSaleAppointment { GoodsID = (uint)shopGuid, State = (byte)(book ? 1 : 0) });

    /// <summary>The sale that a card may announce: one that runs and has something left for the hero, or one with his booking that begins soon.</summary>
    public bool CheckIsPush([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out OperationFlashRushToBuy.FlashSaleShop? saleShop)
    {
        var state = GetActivityState(out int seconds, out saleShop);
        return saleShop is not null && state switch
        {
            FlashRushToBuySate.Begining => Array.Exists(saleShop.items, good => GetSellSate(good) == Sell.Open),
            FlashRushToBuySate.InAdvance => seconds <= Call && Array.Exists(saleShop.items, static good => good.isAppointment == 1),
            _ => false,
        };
    }

    /// <summary>The player sees the sale that runs.</summary>
    public void SetDayRemind()
    {
        if (GetActivityState(out _, out var sale) == FlashRushToBuySate.Begining) seen.Add(KeyOf(sale!));
        UpdateRedpoint();
    }

    /// <summary>The chosen sale stays until it is over; then the next one comes.</summary>
    public void SetDefaultSelectSaleTime()
    {
        if (presentFlashShop is { } chosen && GetOperationFlashRushToBuy() is { } record && record.flashShops.Contains(chosen)
            && record.GetBuyTimeState(TimeUtility.ServerNow, chosen.dayIndex, chosen.timeIndex, out _) != 1) return;
        GetActivityState(out _, out var next);
        presentFlashShop = next;
    }

    public void UpdateSelectFlashSaleTime(OperationFlashRushToBuy.FlashSaleShop? sale)
    {
        presentFlashShop = sale;
        Signals.RaiseEach(Changed);
    }
}
