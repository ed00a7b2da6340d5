namespace Vexal.UI;

/// <summary>
/// Replaces the platform's payment window in practice worlds. It shows the price and the content, and lets the player choose how the payment
/// ends. No real money is charged.
/// </summary>
public class PracticePaymentWin : Window
{
    public enum Outcome { Cancelled, Failed, Paid }

    static string title = "", order = "";
    static float price;
    static Action<Outcome>? onEnded;

    Label m_Title, m_Price, m_Gold;
    RareItem[] m_Items = [];
    PressButton? m_Pay, m_Fail, m_Cancel;

    /// <param name="ended">Called once with the outcome, even if the window is closed in another way.</param>
    public static void ShowPayment(string product, float money, string orderInfo, Action<Outcome> ended)
    {
        ReportOutcome(Outcome.Cancelled);
        title = product;
        price = money;
        order = orderInfo;
        onEnded = ended;
        WindowCenter.Instance.Open<PracticePaymentWin>();
    }

    static void ReportOutcome(Outcome outcome)
    {
        var callback = onEnded;
        onEnded = null;
        callback?.Invoke(outcome);
    }

    protected override void AddListeners()
    {
        m_Pay.AddListener(() => End(Outcome.Paid));
        m_Fail.AddListener(() => End(Outcome.Failed));
        m_Cancel.AddListener(() => End(Outcome.Cancelled));
    }

    void End(Outcome outcome)
    {
        ReportOutcome(outcome);
        CloseImmediately();
    }

    protected override void OnPreOpen()
    {
        m_Title.Write(title);
        m_Price.Write(Language.Get("PayMoneyNum", price));
        var product = CTGConfig.Get(OrderInfoConfig.GetValues().Find(static row => row.OrderInfo == order)?.CTGID ?? 0);
        m_Gold.Write(product is null ? "" : PurchaseBonus.GetText(product));
        m_Items.ShowItems(product is null ? VipModel.LastPackageItems : product.Items, ItemCellExtensions.IsHighQuality);
    }

    protected override void OnPreClose() => ReportOutcome(Outcome.Cancelled);
}
