namespace Vexal.UI;

/// <summary>Shows the items of a product before the player buys it.</summary>
public class RechargeBoxWin : Window
{
    RareItem[] m_Items = [];
    Label m_Title, m_Gold, m_Cost;
    PressButton? m_RechargeBtn;

    static VipModel Vip => VipModel.Instance;

    protected override void AddListeners() => m_RechargeBtn.AddListener(Vip.BuyRechargeBox);

    protected override void OnPreOpen()
    {
        int id = Vip.presentSelectRechargeId;
        if (CTGConfig.Get(id) is not { } product) return;
        m_Title.Write(product.Title);
        m_Gold.Write(PurchaseBonus.GetText(product));
        m_Cost.Write(Language.Get("RechargeBoxWin1", Vip.GetPayRmb(id)));
        m_Items.ShowItems(Vip.TryGetRechargeItem(id, out var items) ? items : [], ItemCellExtensions.IsHighQuality);
    }
}
