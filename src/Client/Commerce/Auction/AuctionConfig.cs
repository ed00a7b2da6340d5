/// <summary>One category of the auction house, with up to two filter lists that narrow it down.</summary>
public class AuctionConfig : TableRow<AuctionConfig>
{
    public int Id, TypeId;
    public int[] ChooseItem1, ChooseItem2;
    public string TypeName;
    public string[] ChooseItemName1, ChooseItemName2;

    /// <summary>Values and names of a filter list: 0 for the first, anything else for the second.</summary>
    internal (int[] Values, string[] Names) GetChoices(int list) =>
        list == 0 ? (ChooseItem1 ?? [], ChooseItemName1 ?? []) : (ChooseItem2 ?? [], ChooseItemName2 ?? []);

    /// <summary>Id of the <see cref="AuctionIndexConfig"/> row for the chosen filters.</summary>
    internal int GetQueryIndex(Int2 chosen) =>
        TypeId + (ChooseItem1 ?? []).ElementAtOrDefault(chosen.x) + (ChooseItem2 ?? []).ElementAtOrDefault(chosen.y);
}

/// <summary>The search criteria that the client sends to the server for a category and its filters.</summary>
public class AuctionIndexConfig : TableRow<AuctionIndexConfig>
{
    public int Id, Job;
    public int[] ItemType;
    /// <summary>Level of the items; 0 matches every level.</summary>
    public int Order;
    public int[] SpecItemID;

    /// <summary>An empty list or 0 matches every item.</summary>
    internal bool Matches(ItemConfig item) =>
        (Job == 0 || item.JobLimit == Job) && (Order == 0 || item.LV == Order)
        && (ItemType is not { Length: > 0 } || ItemType.Contains(item.Type)) && (SpecItemID is not { Length: > 0 } || SpecItemID.Contains(item.ID));
}

/// <summary>Auction settings of an item: the duration of each phase in minutes, and its prices.</summary>
public partial class AuctionItemConfig : TableRow<AuctionItemConfig>
{
    public int ItemID, NoticeSaleMinutes, FamilySaleMinutes, WorldSaleMinutes, BasePrice, BuyoutPrice, BiddingAdd, Sortpriority;
    public int ItemType;
}
