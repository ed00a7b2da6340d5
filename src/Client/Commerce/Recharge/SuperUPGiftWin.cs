namespace Vexal.UI;

/// <summary>Shows the gift packages for reached levels: the list on the left, the contents of the selected one on the right.</summary>
public class SuperUPGiftWin : Window
{
    ScrollerController m_ScrollerControl;
    RareItem[] m_Items = [];
    Label m_Title, m_Money1, m_Money2, m_Gold;
    PressButton m_Buy_Btn;
    TreeObject m_BoughtObj, m_Nothing, m_Chosen;

    static SuperUPGiftModel Model => SuperUPGiftModel.Instance;
    static VipModel Vip => VipModel.Instance;

    protected override void AddListeners() => m_ScrollerControl.OnRefreshCell += static (_, cell) => (cell as SuperUPGiftCell)?.Display(cell.index);

    protected override void OnPreOpen()
    {
        // This selects a package. The window must not draw its list because of that, which still has the rows of the last opening.
        Model.MarkSeen();
        Model.selectUpdate += OnChosen;
        Vip.rechargeCountEvent += OnCountChanged;
        m_ScrollerControl.Refresh();
        for (int i = 0; i < Model.gifts.Count; i++) m_ScrollerControl.AddCell(ScrollerDataType.Header, i);
        m_ScrollerControl.Restart();
        m_ScrollerControl.JumpIndex(Math.Max(0, Model.selectIndex));
        DisPlay(Model.selectIndex);
    }

    protected override void OnPreClose()
    {
        Model.selectUpdate -= OnChosen;
        Vip.rechargeCountEvent -= OnCountChanged;
    }

    void OnChosen(int index)
    {
        m_ScrollerControl.m_Scorller.RefreshVisible();
        DisPlay(index);
    }

    void OnCountChanged(int id) => DisPlay(Model.selectIndex);

    void DisPlay(int index)
    {
        int id = index >= 0 && index < Model.gifts.Count ? Model.gifts[index] : 0;
        if (m_Nothing.IfAlive() is { } nothing) nothing.Active = id == 0;
        if (m_Chosen.IfAlive() is { } page) page.Active = id != 0;
        if (CTGConfig.Get(id) is not { } product) return;
        bool canBuy = SuperUPGiftModel.CanBuy(id);
        m_Buy_Btn.SetActive(canBuy);
        m_Buy_Btn.SetListener(() => Vip.CTG(id));
        if (m_BoughtObj.IfAlive() is { } mark) mark.Active = !canBuy;
        m_Title.Write(product.Title);
        m_Gold.Write(PurchaseBonus.GetText(product));
        m_Money1.Write(Language.Get("PayMoneyNum", SuperUpRechargeConfig.Get(id)?.OriginalRMB ?? 0));
        m_Money2.Write(Language.Get("PayMoneyNum", Vip.GetPayRmb(id)));
        m_Items.ShowItems(Vip.TryGetRechargeItem(id, out var items) ? items : [], ItemCellExtensions.IsHighQuality);
    }
}

/// <summary>One gift package in the list.</summary>
public class SuperUPGiftCell : CellView
{
    Label[] m_Money = [], m_Name = [];

    static SuperUPGiftModel Model => SuperUPGiftModel.Instance;

    public void Display(int index)
    {
        int id = Model.gifts[index];
        foreach (var label in m_Money) label.Text = Language.Get("PayMoneyNum", VipModel.Instance.GetPayRmb(id));
        foreach (var label in m_Name) label.Text = CTGConfig.Get(id)?.Title ?? "";
        if (Get<TickBox>() is not { } box) return;
        box.RemoveAllListeners();
        box.IsOn = Model.selectIndex == index;
        box.SetListener(on => { if (on) Model.selectIndex = index; });
    }
}
