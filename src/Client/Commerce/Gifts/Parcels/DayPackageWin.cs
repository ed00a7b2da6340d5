namespace Vexal.UI;

/// <summary>Shows the daily gift packages.</summary>
public class DayPackageWin : GiftPackagePage
{
    const int CooldownSeconds = 7;

    static DayPackageItemClassModel Model => DayPackageItemClassModel.Instance;

    protected override int Count => Model.recordIDs.Count;
    /// <summary>Time until midnight, when the packages change.</summary>
    protected override string TimeLeftText => FormatTimeLeft((int)(TimeUtility.ServerNow.Date.AddDays(1) - TimeUtility.ServerNow).TotalSeconds);

    protected override void AddListeners()
    {
        base.AddListeners();
        ListenWhileOpen(Model, nameof(DayPackageItemClassModel.onDayGoodsUpdate), Display);
    }

    protected override void Show(GiftPackageCard card, int index)
    {
        var gift = Model.GetDayGift(index);
        bool isFree = Model.recordIDs[index] == DayPackageItemClassModel.Free;
        string title = isFree ? Language.Get("DayGoods_0") : Language.Get("DayGoods_1", GiftPackageCard.FormatPrice(gift.money));
        card.Show(title, Language.Get("DayGoods_Once"), gift.items);
        if (gift.getCount > 0) card.ShowUnavailable(Language.Get("DayGoods_Had"));
        else if (isFree) card.ShowClaimButton(Language.Get("Z2014"), DayPackageItemClassModel.RequestReward);
        else card.ShowPaymentButton(title, gift.money, gift.orderInfo, CooldownSeconds);
    }
}
