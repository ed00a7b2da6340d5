namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class DayPackageItemClassModel : Model
{
    [StandIn("Commerce/Gifts")] public void DayGoodsInfo(HAA25_tagMCDailyGiftbagInfo record) { }
    [StandIn("Commerce/Gifts")] public void DayGoodsPurchasing(HAA26_tagMCDailyGiftbagPlayerInfo record) { }
}
