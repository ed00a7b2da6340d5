namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class WishingPoolModel : Model
{
    [StandIn("draws")] public void SetWishingWellPlayerInfo(HAA1A_tagMCActWishingWellPlayerInfo record) { }
    [StandIn("draws")] public void SetWishingResultInfo(HAA1B_tagMCActWishingDragResult record) { }
}
