namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class WishingPoolModel : Model
{
    [StandIn("Events/Draws")] public void SetWishingWellPlayerInfo(HAA1A_tagMCActWishingWellPlayerInfo record) { }
    [StandIn("Events/Draws")] public void SetWishingResultInfo(HAA1B_tagMCActWishingDragResult record) { }
}
