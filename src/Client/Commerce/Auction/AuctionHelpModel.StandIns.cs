namespace Vexal.UI;

/// <summary>What the hero is about to put up for auction.</summary>
[StandIn("Commerce/Auction")]
public partial class AuctionHelpModel : Model
{
    public ItemModel? ItemModel { get; set; }
}
