namespace Vexal.UI;

/// <summary>The window of the discount sale.</summary>
public class FlashSaleWin : CampaignPage
{
    Label m_SurplusTime, m_MoneyValue;
    Picture m_MoneyIcon;
    SaleCard[] m_FlashSaleBehaviours = [];

    static FlashSaleModel Model => FlashSaleModel.Instance;
    protected override CampaignModel Campaign => Model;

    protected override void AddListeners()
    {
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), DisplaySurplusTime);
        ListenWhileOpen(StoreModel.Instance, nameof(StoreModel.RefreshBuyShopLimitEvent), Show);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataUpdateEvent), ShowMoney);
        ListenWhileOpen(Campaigns, nameof(OperationTimeHepler.operationStartEvent),
            (Operation kind, int state) => { if (kind == Operation.FlashSale && state == 0) OnStarted(); });
        // The goods of the next sale take their place.
        ListenWhileOpen(Campaigns, nameof(OperationTimeHepler.operationEndEvent),
            (Operation kind, int _) => { if (kind == Operation.FlashSale) Show(); });
    }

    void OnStarted()
    {
        Show();
        Model.SetDayRemind();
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
                Array.ConvertAll(gift.items, static item => new Item(item.itemId, item.itemCount)),
                Array.Find(gift.items, static item => item.isMainItem).itemId);
            card.Note = Language.Get("FlashSale_Left", Math.Max(0, gift.limitNum - StoreModel.Instance.GetBuyCount(gift.id)));
            card.SetButton(Language.Get("Store_Buy"), () => Model.SendBuyFlashSale(gift),
                !Model.IsAdvance && FlashSaleModel.IsSoldOut(gift) ? Language.Get("StoreSoldOut") : null);
        }
        ShowMoney();
        DisplaySurplusTime();
    }

    void ShowMoney()
    {
        if (FlashSaleModel.Gifts is not [var first, ..]) return;
        UIHelper.SetIconWithMoneyType(m_MoneyIcon, first.moneyType);
        m_MoneyValue.Text = $"{UIHelper.GetMoneyCnt(first.moneyType)}";
    }

    void DisplaySurplusTime()
    {
        int wait = SecondsBeforeStart;
        int seconds = wait > 0 ? wait : Campaigns.TryGetOperationTime(Operation.FlashSale, out var record) ? record.GetResetSurplusTime() : 0;
        m_SurplusTime.Text = seconds < 1 ? Language.Get("ActivityEnd")
            : Language.Get(wait > 0 ? "OperationAdvanceOpen" : "LimitGift1", TimeUtility.SecondsToDHMSCHS(seconds));
    }
}
