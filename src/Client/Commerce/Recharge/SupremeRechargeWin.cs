namespace Vexal.UI;

/// <summary>The most expensive product, sold in its own window from a certain VIP level on.</summary>
public class SupremeRechargeWin : Window
{
    Label m_Title, m_MoneyCount, m_GainJade, m_AddValue, m_Names;
    TreeObject m_ContainerAdd, m_FirstRechargeSign;
    RareItem[] m_Items = [];
    PressButton? m_RechargeBtn;
    int multi = 1;

    static VipModel Vip => VipModel.Instance;
    static CTGConfig? Product => Vip.Products.FirstOrDefault(static product => product.PayType == CTGConfig.Supreme);

    protected override void AddListeners()
    {
        m_RechargeBtn.AddListener(() => { if (Product is { } product) Vip.CTGEx(product.RecordID, multi); });
        // The bonus also depends on a campaign, whose data arrive later than the purchases.
        ListenWhileOpen(MultiRechargeModel.Instance, nameof(MultiRechargeModel.MultiRechargeUpdate), Display);
    }

    protected override void OnPreOpen()
    {
        Vip.rechargeCountEvent += OnCountChanged;
        Display();
    }

    protected override void OnPreClose() => Vip.rechargeCountEvent -= OnCountChanged;

    void OnCountChanged(int id) => Display();

    void Display()
    {
        if (Product is not { } product) return;
        var bonus = PurchaseBonus.Of(product);
        multi = bonus.Multiple;
        m_Title.Write(product.Title);
        m_MoneyCount.Write(Language.Get("PayMoneyNum", Vip.GetPayRmb(product.RecordID)));
        m_GainJade.Write($"{product.GainGold}");
        m_AddValue.Write($"+{bonus.Added}");
        if (m_ContainerAdd.IfAlive() is { } box) box.Active = bonus.Added > 0;
        if (m_FirstRechargeSign.IfAlive() is { } sign) sign.Active = bonus.Multiple > 1;
        Item[] gifts = Vip.TryGetRechargeItem(product.RecordID, out var items) ? [.. items] : [];
        m_Items.ShowItems(gifts, ItemCellExtensions.IsHighQuality);
        m_Names.Text = UIHelper.GetItemNames(gifts);
    }
}
