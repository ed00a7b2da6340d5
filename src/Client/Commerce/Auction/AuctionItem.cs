namespace Vexal.UI;

/// <summary>Something on offer, or what a deal in the books was about.</summary>
public class AuctionItem(string guid)
{
    public readonly string itemGuid = guid;
    public int itemId, itemCount, familyId;
    /// <summary>To everybody or to a guild; see <see cref="AuctionItemConfig"/>.</summary>
    public int auctionType;
    /// <summary>When it was offered, or when the deal was made.</summary>
    public DateTime putAwayTime;
    /// <summary>The least date while nobody has bid.</summary>
    public DateTime biddingTime;
    /// <summary>0 while nobody has bid.</summary>
    public int biddingPrice;
    public int biddingPlayer;
    public string userData = "";
    public Dictionary<int, List<int>>? userDataDict;
    /// <summary>Those of the guild who get a share.</summary>
    public List<int> familyPlayers = [];

    public AuctionItemConfig? config => AuctionItemConfig.Get(itemId);
    public ItemConfig? item => ItemConfig.Get(itemId);

    internal void Set(uint item, ushort count, uint guild, string data)
    {
        (itemId, itemCount, familyId) = ((int)item, count, (int)guild);
        (userData, userDataDict) = (data ?? "", ConfigParse.Analysis(data ?? ""));
    }

    internal void Set(string offered, uint price, string bid)
    {
        (putAwayTime, biddingPrice) = (Time(offered), (int)Math.Min(price, int.MaxValue));
        biddingTime = UIHelper.ServerStringTrim(bid) is { Length: > 0 } known ? Time(known) : DateTime.MinValue;
    }

    internal static DateTime Time(string text) => DateTime.Parse(UIHelper.ServerStringTrim(text), System.Globalization.CultureInfo.InvariantCulture);
}

/// <summary>A deal in which the hero had a part.</summary>
public class AuctionRecord(string guid) : AuctionItem(guid)
{
    public int recordType, recordResult;
    public string biddingPlayerName = "";
}

/// <summary>Something that the hero watches for was just offered.</summary>
public readonly record struct FocusAuctionItem(string itemGuid, int itemId);
