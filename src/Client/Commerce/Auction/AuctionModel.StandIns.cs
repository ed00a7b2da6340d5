namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class AuctionModel : Model
{
    [StandIn("Commerce/Auction")] public void ReceivePackage(HB501_tagGCAuctionItemInfo record) { }
    [StandIn("Commerce/Auction")] public void ReceivePackage(HB502_tagGCPlayerAuctionItemInfo record) { }
    [StandIn("Commerce/Auction")] public void ReceivePackage(HB503_tagGCPlayerAuctionRecordInfo record) { }
    [StandIn("Commerce/Auction")] public void ReceivePackage(HB504_tagGCAddAuctionItemInfo record) { }
    [StandIn("Commerce/Auction")] public void ReceivePackage(HB505_tagGCFamilyAuctionItemInfo record) { }
    [StandIn("Commerce/Auction")] public void ReceivePackage(HB506_tagGCAttentionAuctionItemInfo record) { }
    [StandIn("Commerce/Auction")] public void ReceivePackage(HB507_tagGCAttentionAuctionItemID record) { }
    [StandIn("Commerce/Auction")] public void ReceivePackage(HB508_tagGCRefreshAuctionItemInfo record) { }
    [StandIn("Commerce/Auction")] public void ReceivePackage(HB509_tagGCClearAuctionItemInfo record) { }
    [StandIn("Commerce/Auction")] public void ReceivePackage(HB510_tagGCBiddingItemInfo record) { }
    /// <summary>False while the player's bid for something of the guild still stands.</summary>
    [StandIn("Commerce/Auction")] public bool SatisfyQuitFairy(int playerId) => true;
}
