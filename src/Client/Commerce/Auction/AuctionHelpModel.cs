namespace Vexal.UI;

/// <summary>The settings of the auction house, all that can be auctioned, and what the hero is about to put up.</summary>
public class AuctionHelpModel : Model
{
    [Tunable("AuctionTaxrate")] public int AuctionTaxrate1 { get; private set; }
    /// <summary>Of what a guild sells.</summary>
    [Tunable("AuctionTaxrate", 2)] public int AuctionTaxrate2 { get; private set; }
    /// <summary>The most that one of the guild gets, in percent of what is left.</summary>
    [Tunable("AuctionTaxrate", 3)] public int AuctionTaxrate3 { get; private set; }
    [Tunable("AuctionHouse", 3)] public int MostRecords { get; private set; }
    [Tunable("AuctionHouse", 5)] public int MaxFocusCount { get; private set; } = 10;

    public ItemModel? ItemModel { get; set; }

    public override void Init()
    {
        AuctionLogicUtil.Initialize();
        TunableReader.Fill(this);
    }

    /// <summary>Those of one kind: first what he watches, then the best, and of those what he can wear.</summary>
    public List<AuctionItemConfig> GetAuctionItemList(int itemType) =>
    [
        .. from row in AuctionItemConfig.GetValues() where row.ItemType == itemType
           let item = ItemConfig.Get(row.ItemID)
           orderby AuctionModel.Instance.IsMyFocusItem(row.ItemID) descending, item is null, item?.ItemColor descending, item?.LV descending,
               item is not null && AuctionLogicUtil.IsForHero(item) descending, row.ItemID
           select row,
    ];

    /// <summary>What the hero gets when it is sold at the present bid.</summary>
    public long IncomeOf(AuctionItem item) => item.familyId == 0 ? AuctionItemConfig.Income(item.biddingPrice, AuctionTaxrate1)
        : AuctionItemConfig.Share(item.biddingPrice, AuctionTaxrate2, AuctionTaxrate3, item.familyPlayers.Count);
}
