// Prices and hours of an auction. The server reckons with the same; what doesn't fit into a price on the wire is nobody's to pay.
public partial class AuctionItemConfig
{
    /// <summary>Where something is offered: to everybody, or first to the guild that has won it.</summary>
    public const int ToAll = 0, ToGuild = 1;

    /// <summary>The next bid for so many of them. 0 is bid as long as nobody has.</summary>
    public long NextBid(long bid, int count) => bid == 0 ? (long)BasePrice * count : bid + (long)BiddingAdd * count;
    /// <summary>To have them at once; 0 when they can only be bid for.</summary>
    public long AtOnce(int count) => (long)BuyoutPrice * count;
    /// <summary>Whoever would bid more than that buys it.</summary>
    public bool IsAtTop(long bid, int count) => BuyoutPrice != 0 && NextBid(bid, count) >= AtOnce(count);

    /// <summary>Till then all can look, and nobody can bid.</summary>
    public DateTime Opens(DateTime offered) => offered.AddMinutes(NoticeSaleMinutes);
    public DateTime Closes(DateTime offered, int to) => Opens(offered).AddMinutes(to == ToAll ? WorldSaleMinutes : FamilySaleMinutes);

    /// <summary>A late bid leaves the others some time to answer it.</summary>
    /// <param name="grace">In seconds.</param>
    public DateTime Ends(DateTime offered, int to, DateTime lastBid, int grace)
    {
        var (closes, answered) = (Closes(offered, to), lastBid.AddSeconds(grace));
        return answered > closes ? answered : closes;
    }

    /// <summary>What is left when the house has taken its part.</summary>
    public static long Income(long price, int taxPercent) => price - price * taxPercent / 100;

    /// <summary>Of something that many have won: the same for each, and never more than so much of it.</summary>
    /// <param name="people">0 when nobody knows how many.</param>
    public static long Share(long price, int taxPercent, int mostPercent, int people)
    {
        long income = Income(price, taxPercent), most = (income * mostPercent + 99) / 100;
        return people == 0 ? most : Math.Min(most, (income + people - 1) / people);
    }
}
