namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class DayPackageItemClassModel : Model
{
    [StandIn("gifts")] public void DayGoodsInfo(HAA25_tagMCDailyGiftbagInfo record) { }
    [StandIn("gifts")] public void DayGoodsPurchasing(HAA26_tagMCDailyGiftbagPlayerInfo record) { }
}
