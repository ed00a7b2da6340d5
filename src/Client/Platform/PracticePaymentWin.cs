namespace Vexal.UI;

/// <summary>
/// Stands in for the platform's payment: shows what costs how much and what comes, and lets the player try every way that a payment can
/// end. Nothing is taken from anybody.
/// </summary>
public class PracticePaymentWin : Window
{
    public enum Outcome { Cancelled, Failed, Paid }

    static string title = "", order = "";
    static float price;
    static Action<Outcome>? told;

    Label m_Title, m_Price, m_Gold;
    RareItem[] m_Items = [];
    PressButton? m_Pay, m_Fail, m_Cancel;

    /// <param name="ended">Hears once how it ended, also when the window closes in another way.</param>
    public static void Ask(string what, float money, string orderInfo, Action<Outcome> ended)
    {
        Tell(Outcome.Cancelled);
        (title, price, order, told) = (what, money, orderInfo, ended);
        WindowCenter.Instance.Open<PracticePaymentWin>();
    }

    static void Tell(Outcome outcome)
    {
        var heard = told;
        told = null;
        heard?.Invoke(outcome);
    }

    protected override void AddListeners()
    {
        m_Pay.AddListener(() => End(Outcome.Paid));
        m_Fail.AddListener(() => End(Outcome.Failed));
        m_Cancel.AddListener(() => End(Outcome.Cancelled));
    }

    void End(Outcome outcome)
    {
        Tell(outcome);
        CloseImmediately();
    }

    protected override void OnPreOpen()
    {
        m_Title.Write(title);
        m_Price.Write(Language.Get("PayMoneyNum", price));
        var product = CTGConfig.Get(OrderInfoConfig.GetValues().Find(static row => row.OrderInfo == order)?.CTGID ?? 0);
        m_Gold.Write(product is null ? "" : FirstBonus.Words(product));
        m_Items.ShowThings(product is null ? VipModel.ParcelThings : product.Things, ThingCells.IsSpecial);
    }

    protected override void OnPreClose() => Tell(Outcome.Cancelled);
}
