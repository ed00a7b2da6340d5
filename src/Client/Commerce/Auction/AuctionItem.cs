namespace Vexal.UI;

/// <summary>An auction listing, or the item that a transaction record is about.</summary>
public class AuctionItem(string guid)
{
    public readonly string itemGuid = guid;
    public int itemId, itemCount;
    /// <summary>The guild that sells the item; 0 if a player does.</summary>
    public int familyId;
    /// <summary>Sold to the whole server or to the guild, see <see cref="AuctionItemConfig"/>.</summary>
    public int auctionType;
    /// <summary>When the item was put up, or when the transaction took place.</summary>
    public DateTime putAwayTime;
    /// <summary>Time of the last bid; <see cref="DateTime.MinValue"/> if there is none.</summary>
    public DateTime biddingTime;
    /// <summary>The highest bid; 0 if there is none.</summary>
    public int biddingPrice;
    public int biddingPlayer;
    public string userData = "";
    public Dictionary<int, List<int>>? userDataDict;
    /// <summary>Ids of the guild members who get a share.</summary>
    public List<int> familyPlayers = [];

    public AuctionItemConfig? config => AuctionItemConfig.Get(itemId);
    public ItemConfig? item => ItemConfig.Get(itemId);

    internal void SetItem(uint item, ushort count, uint guild, string data)
    {
        (itemId, itemCount, familyId) = ((int)item, count, (int)guild);
        (userData, userDataDict) = (data ?? "", ConfigParse.Analysis(data ?? ""));
    }

    internal void SetBid(string offerTime, uint price, string bidTime)
    {
        (putAwayTime, biddingPrice) = (ParseTime(offerTime), (int)Math.Min(price, int.MaxValue));
        biddingTime = UIHelper.ServerStringTrim(bidTime) is { Length: > 0 } knownBidTime ? ParseTime(knownBidTime) : DateTime.MinValue;
    }

    internal static DateTime ParseTime(string text) =>
        DateTime.Parse(UIHelper.ServerStringTrim(text), System.Globalization.CultureInfo.InvariantCulture);
}

/// <summary>A finished transaction in which the hero was buyer or seller.</summary>
public class AuctionRecord(string guid) : AuctionItem(guid)
{
    public int recordType, recordResult;
    public string biddingPlayerName = "";
}

/// <summary>A watched item that was just put up for auction.</summary>
public readonly record struct FocusAuctionItem(string itemGuid, int itemId);
