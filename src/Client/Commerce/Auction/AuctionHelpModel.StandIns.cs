namespace Vexal.UI;

/// <summary>What the hero is about to put up for auction.</summary>
[StandIn("the auction house")]
public partial class AuctionHelpModel : Model
{
    public ItemModel? ItemModel { get; set; }
}
