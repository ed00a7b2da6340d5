namespace Vexal.UI;

/// <summary>The sale: at some hours of its days a few parcels cost less. They are goods of the store, so the store counts them.</summary>
public class FlashSaleModel() : CampaignModel(Operation.FlashSale, 4)
{
    static StoreModel Store => ModelCenter.Instance.GetModel<StoreModel>();
    static OperationFlashSale? Record => Campaigns.TryGetOperation<OperationFlashSale>(Operation.FlashSale, out var record) ? record : null;

    public override bool IsAdvance => Campaigns.SatisfyAdvanceCondition(Kind);
    protected override RedPointState Dot =>
        HasNotBuyGift() && !DayRemind.Instance.GetDayRemind(DayRemind.FLASHSALE_REDPOINT) ? RedPointState.Simple : RedPointState.None;

    public override void OnBeforePlayerDataInitialize() { }

    /// <summary>What is sold now, or next.</summary>
    public static OperationFlashSale.FlashSaleGift[] Gifts => Record?.TryGetFlashSale(TimeUtility.ServerNow, out var sale) == true ? sale.gifts : [];

    public static bool IsSoldOut(OperationFlashSale.FlashSaleGift gift) => Store.GetBuyCount(gift.id) >= gift.limitNum;
    public bool HasNotBuyGift() => Campaigns.InOperationTime(Kind) && !Array.TrueForAll(Gifts, IsSoldOut);

    /// <summary>The player has seen today's.</summary>
    public void SetDayRemind()
    {
        if (!priorityOpen) return;
        DayRemind.Instance.SetDayRemind(DayRemind.FLASHSALE_REDPOINT, 1);
        UpdateRedpoint();
    }

    public void SendBuyFlashSale(OperationFlashSale.FlashSaleGift gift)
    {
        var now = TimeUtility.ServerNow;
        if (Record is { } sale && sale.InAdvanceTime(now))
            SysNotifyMgr.Instance.ShowTip("FlashSaleAdvanceLimit", TimeUtility.SecondsToHMS(sale.GetSecondsBeforeStart(now)));
        else if (Record?.InTime(now) != true) SysNotifyMgr.Instance.ShowTip("ActiveOutTime");
        else if (StoreConfig.Get(gift.id) is { } good && !IsSoldOut(gift))
            Ask((Money)gift.moneyType, gift.moneyNumber, () => Store.SendBuyShopItem(good, 1));
    }

    /// <summary>Diamonds are spent only after a question.</summary>
    static void Ask(Money kind, int price, Action buy)
    {
        if (kind != Money.Diamonds || !Store.MoneyIsEnough((int)kind, price)) buy();
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("OSTimeLimitGiftConfirm", price), buy);
    }
}

/// <summary>The page of the sale.</summary>
public class FlashSaleWin : CampaignPage
{
    Label m_SurplusTime, m_MoneyValue;
    Picture m_MoneyIcon;
    SaleCard[] m_FlashSaleBehaviours = [];

    static FlashSaleModel Model => ModelCenter.Instance.GetModel<FlashSaleModel>();
    protected override CampaignModel Campaign => Model;

    protected override void AddListeners()
    {
        WhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), DisplaySurplusTime);
        WhileOpen(ModelCenter.Instance.GetModel<StoreModel>(), nameof(StoreModel.RefreshBuyShopLimitEvent), Show);
        WhileOpen(Campaigns, nameof(OperationTimeHepler.operationStartEvent),
            (Operation kind, int state) => { if (kind == Operation.FlashSale && state == 0) Show(); });
    }

    protected override void OnAfterOpen() => Model.SetDayRemind();

    protected override void Show()
    {
        var gifts = FlashSaleModel.Gifts;
        for (int i = 0; i < m_FlashSaleBehaviours.Length; i++)
        {
            var card = m_FlashSaleBehaviours[i];
            card.SetActive(i < gifts.Length);
            if (i >= gifts.Length) continue;
            var gift = gifts[i];
            card.Show((Money)gift.moneyType, gift.moneyNumber, gift.moneyOriginal,
                Array.ConvertAll(gift.items, static item => new Item(item.itemId, item.itemCount)));
            card.Note = Language.Get("FlashSale_Left", Math.Max(0, gift.limitNum - ModelCenter.Instance.GetModel<StoreModel>().GetBuyCount(gift.id)));
            card.Offer(Language.Get("Store_Buy"), () => Model.SendBuyFlashSale(gift),
                !Model.IsAdvance && FlashSaleModel.IsSoldOut(gift) ? Language.Get("StoreSoldOut") : null);
        }
        if (gifts is [var first, ..])
        {
            UIHelper.SetIconWithMoneyType(m_MoneyIcon, first.moneyType);
            m_MoneyValue.Text = $"{UIHelper.GetMoneyCnt(first.moneyType)}";
        }
        DisplaySurplusTime();
    }

    void DisplaySurplusTime()
    {
        var now = TimeUtility.ServerNow;
        bool known = Campaigns.TryGetOperationTime(Operation.FlashSale, out var record), soon = known && record!.InAdvanceTime(now);
        int seconds = !known ? 0 : soon ? record!.GetSecondsBeforeStart(now) : record!.GetResetSurplusTime();
        m_SurplusTime.Text = seconds < 1 ? Language.Get("ActivityEnd")
            : Language.Get(soon ? "OperationAdvanceOpen" : "LimitGift1", TimeUtility.SecondsToDHMSCHS(seconds));
    }
}
