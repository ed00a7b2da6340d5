using System.Globalization;
using Vexal.UI;

/// <summary>Several things for one price, the best of them first.</summary>
public class ParcelCard : CellView
{
    const float Hundredths = 100;

    RareItem[] m_Items;
    Label m_GiftName, m_GiftDescription, m_OriginalMoneyValue, m_CostValue, m_Closed;
    Picture m_CostMoneyIcon;
    PressButton m_Buy;

    /// <summary>What the button says when it doesn't count down.</summary>
    string act = "";
    bool isPaid;
    Tint? plain;
    IReadOnlyList<Item> things = [];

    public void Show(string name, string note, IReadOnlyList<Item> inside)
    {
        (m_GiftName.Text, m_GiftDescription.Text, things) = (name, note, inside);
        m_Items.ShowThings(inside, thing => thing == inside[0] || thing.IsSpecial());
    }

    /// <summary>A press gives it, or begins to.</summary>
    public void Offer(string says, Action press) => Offer(says, press, null, "");

    /// <summary>It costs something that the hero has or lacks.</summary>
    public void Offer(Money money, int price, Action press, int before = 0)
    {
        Offer($"{price}", press, money, before > price ? $"{before}" : "");
        if (UIHelper.GetMoneyCnt(money) < (ulong)price) m_CostValue.Colour = UIHelper.GetUIColor(TextColType.Red, true);
    }

    /// <summary>It is paid to the platform.</summary>
    /// <param name="price">In hundredths, as servers tell it.</param>
    public void OfferPaid(string title, int price, string order, int before = 0)
    {
        Offer(Language.Get("PayMoneyNum", Amount(price)), () =>
        {
            VipModel.PayParcel(title, price / Hundredths, order, things);
            Rest();
        }, null, before > price ? Language.Get("PayMoneyNum", Amount(before)) : "");
        isPaid = true;
        Rest();
    }

    /// <summary>One payment at a time: the button counts down after each.</summary>
    internal void Rest()
    {
        if (!isPaid) return;
        int left = VipModel.ParcelRest;
        m_Buy.Interactable = left == 0;
        m_CostValue.Text = left == 0 ? act : $"{Language.Get("Market_Text_31")} ({left})";
    }

    /// <summary>A press only tells more about it.</summary>
    /// <param name="over">Nothing will come of it any more.</param>
    public void Explain(string says, string notice, bool over)
    {
        Offer(says, () => SysNotifyMgr.Instance.ShowTip(notice));
        m_Buy.SetGray(over);
    }

    /// <summary>It can't be had, and why.</summary>
    public void Close(string why)
    {
        isPaid = false;
        m_Buy.SetActive(false);
        m_OriginalMoneyValue.SetActive(false);
        m_Closed.SetActive(true);
        m_Closed.Text = why;
    }

    void Offer(string says, Action press, Money? money, string before)
    {
        (act, isPaid) = (says, false);
        (m_CostValue.Text, m_OriginalMoneyValue.Text) = (says, before);
        m_OriginalMoneyValue.SetActive(before != "");
        m_CostValue.Colour = plain ??= m_CostValue.Colour;
        m_CostMoneyIcon.SetActive(money is not null);
        if (money is { } kind) UIHelper.SetIconWithMoneyType(m_CostMoneyIcon, (int)kind);
        m_Closed.SetActive(false);
        m_Buy.SetActive(true);
        m_Buy.Interactable = true;
        m_Buy.SetGray(false);
        m_Buy.SetListener(press);
    }

    /// <summary>600 is 6, 650 is 6.5.</summary>
    public static string Amount(int hundredths) => (hundredths / Hundredths).ToString("0.##", CultureInfo.InvariantCulture);
}

/// <summary>The same with a page to itself.</summary>
public class SuperValueGiftBehaviour : ParcelCard;
