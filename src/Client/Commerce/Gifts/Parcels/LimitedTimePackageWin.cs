namespace Vexal.UI;

/// <summary>Shows the gift packages of the campaign.</summary>
public class LimitedTimePackageWin : GiftPackagePage
{
    const int CooldownSeconds = 5;

    static LimitedTimePackageItemClassModel Model => LimitedTimePackageItemClassModel.Instance;
    static OperationTimeHepler Campaigns => OperationTimeHepler.Instance;

    protected override int Count => LimitedTimePackageItemClassModel.Gifts.Length;
    protected override string TimeLeftText => Model.IsAdvance
        ? Language.Get("OperationAdvanceOpen", TimeUtility.SecondsToDHMSCHS(Campaigns.GetOperationSecondsBeforeStart(Model.Kind)))
        : FormatTimeLeft(Campaigns.GetOperationSurplusTime(Model.Kind));

    protected override void AddListeners()
    {
        base.AddListeners();
        ListenWhileOpen(Model, nameof(LimitedTimePackageItemClassModel.UpdateLimitedTimePackageItem), Display);
        ListenWhileOpen(Campaigns, nameof(OperationTimeHepler.operationTimeUpdateEvent), (Operation kind) => { if (kind == Model.Kind) Display(); });
        ListenWhileOpen(Campaigns, nameof(OperationTimeHepler.operationStartEvent), OnCampaignChanged);
        ListenWhileOpen(Campaigns, nameof(OperationTimeHepler.operationEndEvent), OnCampaignChanged);
    }

    protected override void OnAfterOpen() => Model.MarkSeen();

    void OnCampaignChanged(Operation kind, int span) { if (kind == Model.Kind) Display(); }

    protected override void Show(GiftPackageCard card, int index)
    {
        var gift = LimitedTimePackageItemClassModel.Gifts[index];
        string title = Language.Get("DayGoods_1", GiftPackageCard.FormatPrice(gift.rmb));
        int left = Model.GetRemainingCount(gift);
        Item[] items = [.. gift.items.OrderByDescending(static thing => thing.isMainItem)
            .Select(static thing => new Item(thing.itemId, thing.itemCount))];
        card.Show(ItemConfig.Get(items.FirstOrDefault().id)?.ItemName ?? title, Language.Get("FlashSale_Left", left), items);
        if (left == 0) card.ShowUnavailable(Language.Get("StoreSoldOut"));
        else if (Model.IsAdvance || !Model.IsOpen) card.ShowUnavailable(Language.Get(Model.IsAdvance ? "Parcel_Soon" : "ActivityEnd"));
        else card.ShowPaymentButton(title, gift.rmb, gift.OrderInfo, CooldownSeconds, gift.rmbOriginal);
    }
}
