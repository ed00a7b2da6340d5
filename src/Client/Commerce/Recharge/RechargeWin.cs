namespace Vexal.UI;

/// <summary>The shop for diamonds and gift packages that are paid with real money. It lists the products that this app sells.</summary>
public class RechargeWin : Window
{
    RechargeBehaviour[] m_Recharges = [];
    PressButton m_SpecialRechargeBtn;
    /// <summary>Shown if this app sells nothing.</summary>
    TreeObject m_Nothing;

    static VipModel Vip => VipModel.Instance;
    static CTGConfig? Supreme => Vip.Products.FirstOrDefault(static product => product.PayType == CTGConfig.Supreme);
    static bool IsSupremeSold => Supreme is not null;

    protected override void AddListeners()
    {
        m_SpecialRechargeBtn.AddListener(static () => { if (IsSupremeSold) WindowCenter.Instance.Open("SupremeRechargeWin"); });
        RefreshAfterReconnect(Display);
        // The bonuses also depend on a campaign, whose data arrive later than the purchases.
        ListenWhileOpen(MultiRechargeModel.Instance, nameof(MultiRechargeModel.MultiRechargeUpdate), Display);
    }

    protected override void OnPreOpen()
    {
        Display();
        PlayerDatas.Instance.playerDataRefreshEvent += OnDataRefresh;
        Vip.rechargeCountEvent += OnCountChanged;
    }

    protected override void OnPreClose()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnDataRefresh;
        Vip.rechargeCountEvent -= OnCountChanged;
        if (Vip.rechargeGiftRedpoint.state == RedPointState.Simple) Vip.SetViewedRechargeGift();
    }

    void Display()
    {
        var packs = Vip.Products.Where(static product => product.IsDiamondPack).ToList();
        if (packs.Count > m_Recharges.Length) LogBook.Warning("There is no place for {0} of the products", packs.Count - m_Recharges.Length);
        for (int i = 0; i < m_Recharges.Length; i++)
        {
            m_Recharges[i].SetActive(i < packs.Count);
            if (i < packs.Count) m_Recharges[i].Display(packs[i].RecordID);
        }
        if (m_Nothing.IfAlive() is { } nothing) nothing.Active = packs.Count == 0;
        ShowSupreme();
    }

    void ShowSupreme()
    {
        m_SpecialRechargeBtn.SetActive(IsSupremeSold && PlayerDatas.Instance.baseData.VIPLv >= GeneralDefine.supremeRechargeVipLv);
        if (Supreme is { } pack) m_SpecialRechargeBtn.SetCaption(Language.Get("Recharge_SupremeView", Vip.GetPayRmb(pack.RecordID), pack.GainGold));
    }

    void OnDataRefresh(PlayerDataType type) { if (type == PlayerDataType.VIPLv) ShowSupreme(); }

    void OnCountChanged(int id) { foreach (var pack in m_Recharges) if (pack.chargeId == id) pack.Display(id); }
}

/// <summary>One product with its price and its bonus.</summary>
public class RechargeBehaviour : Component
{
    PressButton m_ChargeButton;
    Picture m_ChargeIcon, m_BuyLimitIcon, m_BuyComplete, m_FirstBuy;
    Label m_Title, m_PriceValue, m_GetGoldValue, m_AddedValue;
    TreeObject m_ContainerAdded;
    /// <summary>By how much the first purchase multiplies the diamonds.</summary>
    int multi = 1;

    static VipModel Vip => VipModel.Instance;

    public int chargeId { get; private set; }

    protected override void OnCreated() => m_ChargeButton.SetListener(OnChargeClick);

    public void Display(int id)
    {
        if (CTGConfig.Get(id) is not { } product) return;
        chargeId = id;
        var bonus = PurchaseBonus.Of(product);
        multi = bonus.Multiple;
        m_Title.Write(product.Title);
        m_ChargeIcon.SetSprite(product.Icon);
        m_PriceValue.Write(Language.Get("PayMoneyNum", Vip.GetPayRmb(id)));
        m_GetGoldValue.SetActive(product.GainGold > 0);
        m_GetGoldValue.Write(Language.Get("Plan_Diamonds", product.GainGold));
        if (m_ContainerAdded.IfAlive() is { } box) box.Active = bonus.Added > 0;
        m_AddedValue.Write(Language.Get("Recharge_Added", bonus.Added));
        bool soldOut = Vip.IsSoldOutToday(product);
        m_BuyComplete.SetActive(soldOut);
        m_PriceValue.SetActive(!soldOut);
        if (m_ChargeButton.IfAlive() is { } button) button.Interactable = !soldOut;
        bool hasFirstBonus = bonus.Multiple > 1;
        m_BuyLimitIcon.SetActive(!hasFirstBonus && product.DailyBuyCount > 0 && !soldOut);
        m_FirstBuy.SetActive(hasFirstBonus);
    }

    /// <summary>If the product includes items, a window shows them before the payment.</summary>
    void OnChargeClick()
    {
        if (CTGConfig.Get(chargeId) is null) return;
        if (Vip.TryGetRechargeItem(chargeId, out _)) Vip.ShowRechargeBox(chargeId, multi);
        else Vip.CTGEx(chargeId, multi);
    }
}
