namespace Vexal.UI;

/// <summary>Discount packages, sold at certain hours of the campaign. They belong to the store, which counts the purchases.</summary>
public class FlashSaleModel() : CampaignModel(Operation.FlashSale, order: 4)
{
    static StoreModel Store => StoreModel.Instance;
    static OperationFlashSale? Record => Campaigns.TryGetOperation<OperationFlashSale>(Operation.FlashSale, out var record) ? record : null;

    public override bool IsAdvance => Campaigns.SatisfyAdvanceCondition(Kind);
    public override TabLabel? TimeLabel => SaleTime;
    protected override RedPointState OpenRedPointState =>
        HasNotBuyGift() && !DayRemind.Instance.GetDayRemind(DayRemind.FLASHSALE_REDPOINT) ? RedPointState.Simple : RedPointState.None;

    public override void OnBeforePlayerDataInitialize() { }

    /// <summary>The packages of the running sale, or of the next one.</summary>
    public static OperationFlashSale.FlashSaleGift[] Gifts => Record?.TryGetFlashSale(TimeUtility.ServerNow, out var sale) == true ? sale.gifts : [];

    public static bool IsSoldOut(OperationFlashSale.FlashSaleGift gift) => Store.GetBuyCount(gift.id) >= gift.limitNum;
    public bool HasNotBuyGift() => Campaigns.InOperationTime(Kind) && !Array.TrueForAll(Gifts, IsSoldOut);

    /// <summary>Marks today's sale as seen, which clears the dot.</summary>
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
            ConfirmPrice(gift, () => Store.SendBuyShopItem(good, 1));
    }

    /// <summary>Asks for confirmation if the price is in diamonds.</summary>
    static void ConfirmPrice(OperationFlashSale.FlashSaleGift gift, Action buy)
    {
        if (gift.moneyType != (int)Money.Diamonds || !Store.MoneyIsEnough(gift.moneyType, gift.moneyNumber)) { buy(); return; }
        var names = UIHelper.GetItemNames(gift.items.Select(static item => new Item(item.itemId, item.itemCount)));
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("OSTimeLimitGiftConfirm", gift.moneyNumber, names),
            Language.Get("Store_Buy"), null, yes => { if (yes) buy(); });
    }
}
