namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class LimitedTimePackageItemClassModel : Model
{
    [StandIn("Commerce/Gifts")] public void BuyCoutList(HAA13_tagMCFlashGiftbagPlayerInfo record) { }
}
