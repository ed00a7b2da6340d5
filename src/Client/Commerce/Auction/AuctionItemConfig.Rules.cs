// Prices and times of an auction. The practice world calculates with the same methods.
public partial class AuctionItemConfig
{
    /// <summary>Values of an auction type: for the whole server, or for the guild that has won the item.</summary>
    public const int ServerSale = 0, GuildSale = 1;

    /// <summary>The lowest bid that is accepted next. A bid of 0 means that nobody has bid yet.</summary>
    public long GetNextBid(long bid, int count) => bid == 0 ? (long)BasePrice * count : bid + (long)BiddingAdd * count;
    /// <summary>Price to buy all of them immediately; 0 if the item has no buyout price.</summary>
    public long GetBuyoutPrice(int count) => (long)BuyoutPrice * count;
    /// <summary>True if the next bid would reach the buyout price.</summary>
    public bool IsBuyoutReached(long bid, int count) => BuyoutPrice != 0 && GetNextBid(bid, count) >= GetBuyoutPrice(count);

    /// <summary>When bidding opens. Before that, the listing is visible but nobody can bid.</summary>
    public DateTime GetBiddingStart(DateTime offerTime) => offerTime.AddMinutes(NoticeSaleMinutes);
    public DateTime GetRegularEnd(DateTime offerTime, int auctionType) =>
        GetBiddingStart(offerTime).AddMinutes(auctionType == ServerSale ? WorldSaleMinutes : FamilySaleMinutes);

    /// <summary>End of the auction. A late bid extends it, so that others can still outbid it.</summary>
    /// <param name="extensionSeconds">Seconds that the auction stays open after the last bid.</param>
    public DateTime GetEnd(DateTime offerTime, int auctionType, DateTime lastBid, int extensionSeconds)
    {
        var (regularEnd, extendedEnd) = (GetRegularEnd(offerTime, auctionType), lastBid.AddSeconds(extensionSeconds));
        return extendedEnd > regularEnd ? extendedEnd : regularEnd;
    }

    /// <summary>The price after tax.</summary>
    public static long GetIncome(long price, int taxPercent) => price - price * taxPercent / 100;

    /// <summary>One member's share of a guild sale: equal parts after tax, but never more than maxPercent of the income.</summary>
    /// <param name="memberCount">Number of members who share; 0 if it is unknown.</param>
    public static long GetShare(long price, int taxPercent, int maxPercent, int memberCount)
    {
        long income = GetIncome(price, taxPercent), maxShare = (income * maxPercent + 99) / 100;
        return memberCount == 0 ? maxShare : Math.Min(maxShare, (income + memberCount - 1) / memberCount);
    }
}
