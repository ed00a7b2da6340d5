using System.Globalization;
using Vexal.UI;

/// <summary>A gift package: several items for one price. The first item is the main one.</summary>
public class GiftPackageCard : CellView
{
    const float Hundredths = 100;

    RareItem[] m_Items;
    Label m_GiftName, m_GiftDescription, m_OriginalMoneyValue, m_CostValue, m_Closed;
    Picture m_CostMoneyIcon;
    PressButton m_Buy;
    TreeObject? m_Dot;

    /// <summary>Text of the button when it doesn't show a countdown.</summary>
    string buttonText = "";
    bool isPaid;
    Tint? defaultColour;
    IReadOnlyList<Item> items = [];

    public void Show(string name, string note, IReadOnlyList<Item> packageItems)
    {
        (m_GiftName.Text, items) = (name, packageItems);
        m_GiftDescription.Text = $"{note}\n{OfferLevel.GetNote(packageItems)}".Trim();
        m_Items.ShowItems(packageItems, thing => thing == packageItems[0] || thing.IsHighQuality());
    }

    /// <summary>Shows a button that runs an action, without a price.</summary>
    public void ShowButton(string text, Action onClick) => ShowButton(text, onClick, null, "");

    /// <summary>Shows a button for a gift that the hero can claim now.</summary>
    public void ShowClaimButton(string text, Action onClick)
    {
        ShowButton(text, onClick);
        if (m_Dot.IfAlive() is { } dot) dot.Active = true;
    }

    /// <summary>Shows a button with a price in game currency. The price is red if the hero can't afford it.</summary>
    public void ShowButton(Money money, int price, Action onClick, int originalPrice = 0)
    {
        ShowButton($"{price}", onClick, money, originalPrice > price ? $"{originalPrice}" : "");
        if (UIHelper.GetMoneyCnt(money) < (ulong)price) m_CostValue.Colour = UIHelper.GetUIColor(TextColType.Red, true);
    }

    /// <summary>Shows a button that starts a payment through the platform.</summary>
    /// <param name="price">In hundredths of the currency unit, as the server sends it.</param>
    /// <param name="cooldown">Seconds for which the buttons are disabled after a press.</param>
    public void ShowPaymentButton(string title, int price, string orderInfo, int cooldown, int originalPrice = 0)
    {
        ShowButton(Language.Get("PayMoneyNum", FormatPrice(price)), () =>
        {
            VipModel.PayPackage(title, price / Hundredths, orderInfo, items, cooldown);
            UpdateCooldown();
        }, null, originalPrice > price ? Language.Get("PayMoneyNum", FormatPrice(originalPrice)) : "");
        isPaid = true;
        UpdateCooldown();
    }

    /// <summary>Disables the button for some seconds after each payment and shows the countdown, so that only one payment runs at a time.</summary>
    internal void UpdateCooldown()
    {
        if (!isPaid) return;
        int left = VipModel.PackageCooldown;
        m_Buy.Interactable = left == 0;
        m_CostValue.Text = left == 0 ? buttonText : $"{Language.Get("Market_Text_31")} ({left})";
    }

    /// <summary>Shows a grey button for a package that can't be bought or claimed now. A press only displays a notice with the reason.</summary>
    public void ShowNoticeButton(string text, string noticeKey)
    {
        ShowButton(text, () => SysNotifyMgr.Instance.ShowTip(noticeKey));
        m_Buy.SetGray(true);
    }

    /// <summary>Hides the button and shows why the package isn't available.</summary>
    public void ShowUnavailable(string reason)
    {
        isPaid = false;
        m_Buy.SetActive(false);
        m_OriginalMoneyValue.SetActive(false);
        m_Closed.SetActive(true);
        m_Closed.Text = reason;
    }

    void ShowButton(string text, Action onClick, Money? money, string originalPrice)
    {
        (buttonText, isPaid) = (text, false);
        (m_CostValue.Text, m_OriginalMoneyValue.Text) = (text, originalPrice);
        m_OriginalMoneyValue.SetActive(originalPrice != "");
        m_CostValue.Colour = defaultColour ??= m_CostValue.Colour;
        m_CostMoneyIcon.SetActive(money is not null);
        if (money is { } kind) UIHelper.SetIconWithMoneyType(m_CostMoneyIcon, (int)kind);
        m_Closed.SetActive(false);
        if (m_Dot.IfAlive() is { } dot) dot.Active = false;
        m_Buy.SetActive(true);
        m_Buy.Interactable = true;
        m_Buy.SetGray(false);
        m_Buy.SetListener(onClick);
    }

    /// <summary>Price text: 600 becomes 6, 650 becomes 6.5.</summary>
    public static string FormatPrice(int hundredths) => (hundredths / Hundredths).ToString("0.##", CultureInfo.InvariantCulture);
}

/// <summary>A gift package that fills a whole window.</summary>
public class SuperValueGiftBehaviour : GiftPackageCard;
