using Vexal.UI;

// Buying for money: which order of this application sells a product, whether it may be bought now, and the way to the platform.
// What was bought comes from the server; the platform's word only ends the attempt.
public partial class VipModel
{
    const int RechargeFunction = FuncIds.Recharge;

    /// <summary>Orders of this application, in the order of the table.</summary>
    readonly List<OrderInfoConfig> orders = [];
    readonly Dictionary<int, List<Item>> m_RechargeGainItemDict = [];
    /// <summary>By multiple of a first purchase: the picture that promises it, and the orders that keep the promise.</summary>
    [Tunable("MultiRechageImage")] public Dictionary<int, string> MultiRechageImageDict { get; private set; } = [];
    [Tunable("MultiRechageImage", 2)] Dictionary<int, List<string>> MultiOrderInfoDict { get; set; } = [];
    /// <summary>Seconds between two attempts, while the platform has not answered the first.</summary>
    [Tunable("ChargeDelayTime")] int m_CTGDelayTime { get; set; } = 60;

    bool m_ChargeReset = true;
    double beforeCTGTime = double.NegativeInfinity;

    const int ParcelPause = 7;
    static double parcelPaid = double.NegativeInfinity;
    /// <summary>What is in the one that was paid for last.</summary>
    internal static IReadOnlyList<Item> ParcelThings { get; private set; } = [];

    /// <summary>What the box with things shows, and how many times the diamonds of a first purchase its tier has promised.</summary>
    public int presentSelectRechargeId { get; private set; }
    int presentSelectMulti = 1;

    /// <summary>A word on how far a payment is.</summary>
    public event Action<string>? OnCTGStageChange;

    static string AppId => VersionConfig.Get().appId;

    void ReadOrders()
    {
        foreach (var order in OrderInfoConfig.GetValues())
        {
            if (order.AppId == AppId) orders.Add(order);
            if (order.CTGID != 0 && CTGConfig.Get(order.CTGID)?.Things is { Count: > 0 } things)
                m_RechargeGainItemDict.TryAdd(order.CTGID, things);
        }
        if (orders.Count == 0) LogBook.Warning("Nothing is sold: no order belongs to the application '{0}'", AppId);
    }

    void ForgetOrders()
    {
        WindowCenter.Instance.Close("GotoChargeWin");
        m_RechargeCountDict.Clear();
        m_ChargeReset = true;
    }

    public bool TryGetOrderInfoList(int id, out List<OrderInfoConfig> rows)
    {
        rows = id == 0 ? [] : orders.FindAll(order => order.CTGID == id);
        return rows.Count > 0;
    }

    public bool TryGetOrderInfo(int id, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out OrderInfoConfig? row) =>
        (row = id == 0 ? null : orders.Find(order => order.CTGID == id)) is not null;

    /// <summary>The products of an application, in the order in which it sells them.</summary>
    public List<int> GetCTGConfigs(string appId) => [.. PricesOf(appId).Select(static order => order.CTGID).Distinct()];

    /// <summary>An application that sells nothing shows what the last one sells, so that its pages can be looked at; it can't buy there.</summary>
    static IEnumerable<OrderInfoConfig> PricesOf(string appId)
    {
        var sellers = OrderInfoConfig.GetValues().Where(static order => order.CTGID != 0).ToLookup(static order => order.AppId);
        return sellers.Contains(appId) ? sellers[appId] : sellers.LastOrDefault() ?? Enumerable.Empty<OrderInfoConfig>();
    }

    /// <summary>All that is offered here.</summary>
    public IEnumerable<CTGConfig> Products => GetCTGConfigs(AppId).Select(static id => CTGConfig.Get(id)).OfType<CTGConfig>();

    public float GetPayRmb(int id) => PricesOf(AppId).FirstOrDefault(order => order.CTGID == id)?.PayRMBNum ?? 0;
    public bool TryGetRechargeItem(int id, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out List<Item>? items) =>
        m_RechargeGainItemDict.TryGetValue(id, out items);

    public void CTG(int id) { if (TryGetOrderInfo(id, out var order)) CTG(order); }

    /// <summary>A first purchase may bring several times as many diamonds; orders of their own say so.</summary>
    public void CTGEx(int id, int multi)
    {
        if (!TryGetOrderInfoList(id, out var rows)) return;
        CTG(rows.Count > 1 && MultiOrderInfoDict.TryGetValue(multi, out var keeping) ? rows.Find(row => keeping.Contains(row.OrderInfo)) : rows[0]);
    }

    public void CTG(OrderInfoConfig? order)
    {
        if (order is null || order.AppId != AppId) return;
        if (!MayPay()) return;
        if (!m_ChargeReset && Clocks.ExactReal - beforeCTGTime < m_CTGDelayTime) { ScrollTip.ShowTip(Language.Get("RechargeTimesLimit")); return; }
        var product = CTGConfig.Get(order.CTGID);
        if (product is not null && IsSoldOutToday(product)) { ScrollTip.ShowTip(Language.Get("RechargeCountsLimit")); return; }
        if (product is not null && IsSoldOut(product)) return;
        (m_ChargeReset, beforeCTGTime) = (false, Clocks.ExactReal);
        Pay(product?.Title ?? "", order.PayRMBNum, order.OrderInfo);
    }

    /// <summary>Whoever may not hears why.</summary>
    static bool MayPay()
    {
        if (FuncOpen.Instance.IsFuncOpen(RechargeFunction)) return true;
        FuncOpen.Instance.ProcessorFuncErrorTip(RechargeFunction);
        return false;
    }

    static void Pay(string title, float money, string order)
    {
        if (UILoader.HasWindow("GotoChargeWin") && !WindowCenter.Instance.IsOpen("GotoChargeWin"))
            WindowCenter.Instance.Open("GotoChargeWin", forceSync: true);
        SDKUtility.Instance.HalvoPay(title, money, order);
    }

    /// <summary>Seconds until another parcel can be paid.</summary>
    public static int ParcelRest => (int)Math.Ceiling(Math.Max(0, parcelPaid + ParcelPause - Clocks.ExactReal));

    /// <summary>Parcels that come and go are no products of the table; the server names their orders.</summary>
    public static void PayParcel(string title, float money, string order, IReadOnlyList<Item> things)
    {
        if (ParcelRest > 0 || !MayPay()) return;
        (parcelPaid, ParcelThings) = (Clocks.ExactReal, things);
        Pay(title, money, order);
    }

    [Spare] public void SetCTGDisplay(string text) => Signals.RaiseEach(OnCTGStageChange, text);

    void OnChargeFail() => m_ChargeReset = true;

    /// <summary>Offers close behind whoever has taken them.</summary>
    void OnChargeComplete()
    {
        m_ChargeReset = true;
        var windows = WindowCenter.Instance;
        if (windows.IsOpen("RechargeBoxWin")) windows.Close("RechargeBoxWin");
        if (windows.IsOpen("SupremeRechargeWin")) windows.Close("SupremeRechargeWin");
        if (!windows.IsOpen("FirstRechargeWin")) return;
        windows.Close("FirstRechargeWin");
        windows.Open<MainInterfaceWin>();
    }

    /// <summary>Shows what comes with a product before it is bought.</summary>
    public void ShowRechargeBox(int id, int multi = 1)
    {
        (presentSelectRechargeId, presentSelectMulti) = (id, multi);
        if (rechargeGiftRedpoint.state == RedPointState.Simple) SetViewedRechargeGift();
        if (!WindowCenter.Instance.IsOpen("RechargeBoxWin")) WindowCenter.Instance.Open("RechargeBoxWin");
    }

    /// <summary>What is in the box, as its tier has promised it.</summary>
    public void BuyRechargeBox() => CTGEx(presentSelectRechargeId, presentSelectMulti);
}
