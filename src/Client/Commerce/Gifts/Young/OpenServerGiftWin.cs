namespace Vexal.UI;

/// <summary>Shows the selected large gift package.</summary>
public class OpenServerGiftWin : Window
{
    SuperValueGiftBehaviour m_Package;
    Label m_Title;

    static OSGiftModel Model => OSGiftModel.Instance;
    static VipModel Vip => VipModel.Instance;

    protected override void AddListeners()
    {
        ListenWhileOpen(Model, nameof(OSGiftModel.onSelectUpdate), Display);
        ListenWhileOpen(Vip, nameof(VipModel.rechargeCountEvent), (int id) => { if (id == OSGiftModel.GetRechargeId(PayType)) Display(); });
    }

    static int PayType => Model.gifts.ElementAtOrDefault(Model.selectIndex).payType;

    protected override void OnPreOpen()
    {
        Model.jumpGiftId = 0;
        if (Model.alreadyOpens is [var first, ..] && !Model.alreadyOpens.Contains(Model.selectIndex)) Model.selectIndex = first;
        Display();
    }

    void Display()
    {
        int id = OSGiftModel.GetRechargeId(PayType);
        if (CTGConfig.Get(id) is not { } product) return;
        string note = string.Join('\n', ((string[])[PurchaseBonus.GetText(product), Model.GetPointsNote(PayType)]).Where(static line => line != ""));
        m_Title.Text = Language.Get($"OpenServerGift_{PayType}");
        m_Package.Show(product.Title, note, Vip.TryGetRechargeItem(id, out var items) ? items : []);
        if (Vip.IsSoldOut(product)) m_Package.ShowUnavailable(Language.Get("VipWin_Bought"));
        else m_Package.ShowButton(Language.Get("PayMoneyNum", Vip.GetPayRmb(id)), () => Vip.CTG(id));
        Model.SetDayRemind(Model.selectIndex);
    }
}
