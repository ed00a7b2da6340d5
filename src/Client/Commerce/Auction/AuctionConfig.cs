/// <summary>The kinds of things on the auction house's first page. Two lists of choices narrow a kind down.</summary>
public class AuctionConfig : TableRow<AuctionConfig>
{
    public int Id, TypeId;
    public int[] ChooseItem1, ChooseItem2;
    public string TypeName;
    public string[] ChooseItemName1, ChooseItemName2;

    /// <summary>0 for the first list of choices, anything else for the second.</summary>
    internal (int[] Values, string[] Names) Choices(int list) => list == 0 ? (ChooseItem1 ?? [], ChooseItemName1 ?? []) : (ChooseItem2 ?? [], ChooseItemName2 ?? []);

    /// <summary>The row of <see cref="AuctionIndexConfig"/> that the choices lead to.</summary>
    internal int IndexOf(Int2 chosen) => TypeId + (ChooseItem1 ?? []).ElementAtOrDefault(chosen.x) + (ChooseItem2 ?? []).ElementAtOrDefault(chosen.y);
}

/// <summary>What each choice asks the server for.</summary>
public class AuctionIndexConfig : TableRow<AuctionIndexConfig>
{
    public int Id, Job;
    public int[] ItemType;
    public int Order;
    public int[] SpecItemID;

    /// <summary>An empty list finds everything; so does 0.</summary>
    internal bool Finds(ItemConfig item) =>
        (Job == 0 || item.JobLimit == Job) && (Order == 0 || item.LV == Order)
        && (ItemType is not { Length: > 0 } || ItemType.Contains(item.Type)) && (SpecItemID is not { Length: > 0 } || SpecItemID.Contains(item.ID));
}

/// <summary>What can be auctioned, for how long, and from which price on.</summary>
public partial class AuctionItemConfig : TableRow<AuctionItemConfig>
{
    public int ItemID, NoticeSaleMinutes, FamilySaleMinutes, WorldSaleMinutes, BasePrice, BuyoutPrice, BiddingAdd, Sortpriority;
    public int ItemType;
}
