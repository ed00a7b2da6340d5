namespace Vexal.UI;

/// <summary>Settings of the auction house, the items that can be auctioned, and the item that the player is about to put up.</summary>
public class AuctionHelpModel : Model
{
    /// <summary>Tax on a player's own sales, in percent.</summary>
    [Tunable("AuctionTaxrate")] public int AuctionTaxrate1 { get; private set; }
    /// <summary>Tax on guild sales, in percent.</summary>
    [Tunable("AuctionTaxrate", 2)] public int AuctionTaxrate2 { get; private set; }
    /// <summary>Upper limit for one member's share of a guild sale, in percent of the income after tax.</summary>
    [Tunable("AuctionTaxrate", 3)] public int AuctionTaxrate3 { get; private set; }
    [Tunable("AuctionHouse", 3)] public int MaxRecords { get; private set; }
    [Tunable("AuctionHouse", 5)] public int MaxFocusCount { get; private set; } = 10;

    /// <summary>The item that the player is about to put up.</summary>
    public ItemModel? ItemModel
    {
        get;
        set => (field, ItemGuid) = (value, value?.guid ?? "");
    }

    /// <summary>
    /// Guid of this item. The hero fights on while the player decides, so the item can be dismantled and another one can take its slot.
    /// </summary>
    public string ItemGuid { get; private set; } = "";

    public override void Init()
    {
        AuctionLogicUtil.Initialize();
        TunableReader.Fill(this);
    }

    /// <summary>The items of one type: watched items first, then by quality, then those that the hero can equip.</summary>
    public List<AuctionItemConfig> GetAuctionItemList(int itemType) =>
    [
        .. from row in AuctionItemConfig.GetValues() where row.ItemType == itemType
           let item = ItemConfig.Get(row.ItemID)
           orderby AuctionModel.Instance.IsMyFocusItem(row.ItemID) descending, item is null, item?.ItemColor descending, item?.LV descending,
               item is not null && AuctionLogicUtil.IsForHero(item) descending, row.ItemID
           select row,
    ];

    /// <summary>What the hero receives if the listing sells at the current bid.</summary>
    public long GetIncome(AuctionItem item) => item.familyId == 0 ? AuctionItemConfig.GetIncome(item.biddingPrice, AuctionTaxrate1)
        : AuctionItemConfig.GetShare(item.biddingPrice, AuctionTaxrate2, AuctionTaxrate3, item.familyPlayers.Count);
}
