namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class LimitedTimePackageItemClassModel : Model
{
    [StandIn("gifts")] public void BuyCoutList(HAA13_tagMCFlashGiftbagPlayerInfo record) { }
}
