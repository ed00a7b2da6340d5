using Vexal.UI;

// Purchases with real money: finds the order of this app for a product, checks the limits and opens the platform's payment. Only the server
// reports what was bought; the platform's answer just ends the attempt.
public partial class VipModel
{
    const int RechargeFunction = FuncIds.Recharge;

    /// <summary>Orders that belong to this app, in the order of the table.</summary>
    readonly List<OrderInfoConfig> orders = [];
    readonly Dictionary<int, List<Item>> m_RechargeGainItemDict = [];
    /// <summary>Multiple of the first-purchase bonus → the orders that include it.</summary>
    [Tunable("MultiRechageImage", 2)] Dictionary<int, List<string>> MultiOrderInfoDict { get; set; } = [];
    /// <summary>Seconds before another payment can start if the platform hasn't answered the last one.</summary>
    [Tunable("ChargeDelayTime")] int m_CTGDelayTime { get; set; } = 60;

    bool m_ChargeReset = true;
    double beforeCTGTime = double.NegativeInfinity;

    static double packageCooldownEnd = double.NegativeInfinity;
    /// <summary>Contents of the gift package that was paid last.</summary>
    internal static IReadOnlyList<Item> LastPackageItems { get; private set; } = [];

    /// <summary>Product that the preview window shows.</summary>
    public int presentSelectRechargeId { get; private set; }
    /// <summary>Bonus multiple that was shown for that product.</summary>
    int presentSelectMulti = 1;

    /// <summary>Raised with a text about the progress of the payment.</summary>
    public event Action<string>? OnCTGStageChange;

    static string AppId => VersionConfig.Get().appId;

    void LoadOrders()
    {
        foreach (var order in OrderInfoConfig.GetValues())
        {
            if (order.AppId == AppId) orders.Add(order);
            if (order.CTGID != 0 && CTGConfig.Get(order.CTGID)?.Items is { Count: > 0 } items)
                m_RechargeGainItemDict.TryAdd(order.CTGID, items);
        }
        if (orders.Count == 0) LogBook.Warning("Nothing is sold: no order belongs to the application '{0}'", AppId);
    }

    void ResetOrders()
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

    /// <summary>Ids of the products that an app sells, in the order of the table.</summary>
    public List<int> GetCTGConfigs(string appId) => [.. GetOrders(appId).Select(static order => order.CTGID).Distinct()];

    /// <summary>
    /// Orders of an app. If it sells nothing, the orders of the last app in the table are shown, so that the pages aren't empty; they can't be
    /// bought.
    /// </summary>
    static IEnumerable<OrderInfoConfig> GetOrders(string appId)
    {
        var sellers = OrderInfoConfig.GetValues().Where(static order => order.CTGID != 0).ToLookup(static order => order.AppId);
        return sellers.Contains(appId) ? sellers[appId] : sellers.LastOrDefault() ?? Enumerable.Empty<OrderInfoConfig>();
    }

    /// <summary>All products that the shop shows.</summary>
    public IEnumerable<CTGConfig> Products => GetCTGConfigs(AppId).Select(static id => CTGConfig.Get(id)).OfType<CTGConfig>();

    public float GetPayRmb(int id) => GetOrders(AppId).FirstOrDefault(order => order.CTGID == id)?.PayRMBNum ?? 0;
    public bool TryGetRechargeItem(int id, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out List<Item>? items) =>
        m_RechargeGainItemDict.TryGetValue(id, out items);

    public void CTG(int id) { if (TryGetOrderInfo(id, out var order)) CTG(order); }

    /// <summary>Buys a product. If it has several orders, the one with the shown bonus multiple is used.</summary>
    public void CTGEx(int id, int multi)
    {
        if (!TryGetOrderInfoList(id, out var rows)) return;
        CTG(rows.Count > 1 && MultiOrderInfoDict.TryGetValue(multi, out var orderNames) ? rows.Find(row => orderNames.Contains(row.OrderInfo))
            : rows[0]);
    }

    public void CTG(OrderInfoConfig? order)
    {
        if (order is null || order.AppId != AppId) return;
        if (!CanPay()) return;
        if (!m_ChargeReset && Clocks.ExactReal - beforeCTGTime < m_CTGDelayTime) { ScrollTip.ShowTip(Language.Get("RechargeTimesLimit")); return; }
        var product = CTGConfig.Get(order.CTGID);
        if (product is not null && IsSoldOutToday(product)) { ScrollTip.ShowTip(Language.Get("RechargeCountsLimit")); return; }
        if (product is not null && IsSoldOut(product)) return;
        (m_ChargeReset, beforeCTGTime) = (false, Clocks.ExactReal);
        Pay(product?.Title ?? "", order.PayRMBNum, order.OrderInfo);
    }

    /// <summary>True if purchases are unlocked. Otherwise a notice says why not.</summary>
    static bool CanPay()
    {
        if (FuncOpen.Instance.IsFuncOpen(RechargeFunction)) return true;
        FuncOpen.Instance.ProcessorFuncErrorTip(RechargeFunction);
        return false;
    }

    static void Pay(string title, float money, string order)
    {
        if (!WindowCenter.Instance.IsOpen("GotoChargeWin")) WindowCenter.Instance.Open("GotoChargeWin", forceSync: true);
        SDKUtility.Instance.HalvoPay(title, money, order);
    }

    /// <summary>Seconds until the next gift package can be paid.</summary>
    public static int PackageCooldown => (int)Math.Ceiling(Math.Max(0, packageCooldownEnd - Clocks.ExactReal));

    /// <summary>Pays for a gift package. Gift packages aren't in the product table; the server sends their order names.</summary>
    /// <param name="cooldown">Seconds until the next gift package can be paid.</param>
    public static void PayPackage(string title, float money, string order, IReadOnlyList<Item> items, int cooldown)
    {
        if (PackageCooldown > 0 || !CanPay()) return;
        (packageCooldownEnd, LastPackageItems) = (Clocks.ExactReal + cooldown, items);
        Pay(title, money, order);
    }

    [PublicApi] public void SetCTGDisplay(string text) => Signals.RaiseEach(OnCTGStageChange, text);

    void OnChargeFail() => m_ChargeReset = true;

    /// <summary>After a payment, the windows that offered the product close.</summary>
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

    /// <summary>Opens a preview of the items in a product before it is bought.</summary>
    public void ShowRechargeBox(int id, int multi = 1)
    {
        (presentSelectRechargeId, presentSelectMulti) = (id, multi);
        if (rechargeGiftRedpoint.state == RedPointState.Simple) SetViewedRechargeGift();
        if (!WindowCenter.Instance.IsOpen("RechargeBoxWin")) WindowCenter.Instance.Open("RechargeBoxWin");
    }

    /// <summary>Buys the product of the preview, with the bonus multiple that was shown.</summary>
    public void BuyRechargeBox() => CTGEx(presentSelectRechargeId, presentSelectMulti);
}
