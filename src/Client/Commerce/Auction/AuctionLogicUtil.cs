namespace Vexal.UI;

/// <summary>State of a listing: who can bid, how much time is left, and what it costs.</summary>
public static class AuctionLogicUtil
{
    /// <summary>Seconds that an auction stays open after a late bid.</summary>
    [Tunable("AuctionHouse", 4)] public static int extraAuctionSecond { get; private set; }

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    public static void Initialize() => TunableReader.Fill(typeof(AuctionLogicUtil));

    /// <summary>True before bidding opens.</summary>
    public static bool IsAuctionItemWarmUp(AuctionItem? item) =>
        item?.config is { } row && TimeUtility.ServerNow < row.GetBiddingStart(item.putAwayTime);

    /// <summary>True if a late bid has extended the auction.</summary>
    public static bool IsAuctionItemExtraTime(AuctionItem? item) =>
        item?.config is { } row && GetEndTime(item, row) > row.GetRegularEnd(item.putAwayTime, item.auctionType);

    static DateTime GetEndTime(AuctionItem item, AuctionItemConfig row) =>
        row.GetEnd(item.putAwayTime, item.auctionType, item.biddingTime, extraAuctionSecond);

    public static string GetBiddingTimeLabel(AuctionItem? item)
    {
        if (item?.config is not { } row) return "";
        var (key, end) = IsAuctionItemWarmUp(item) ? ("PMH_03", row.GetBiddingStart(item.putAwayTime))
            : (IsAuctionItemExtraTime(item) ? "PMH_18" : "PMH_04", GetEndTime(item, row));
        return Language.Get(key, TimeUtility.SecondsToHMS((int)Math.Max(0, Math.Ceiling((end - TimeUtility.ServerNow).TotalSeconds))));
    }

    public static string GetBiddingStateLabel(AuctionItem? item) =>
        item is { biddingPrice: not 0 } && !IsAuctionItemWarmUp(item) ? Language.Get("PMH_06") : "";

    public static long GetBiddingRequireMoney(AuctionItem? item) => item?.config?.GetNextBid(item.biddingPrice, item.itemCount) ?? 0;
    public static bool IsBiddingUpperLimit(AuctionItem? item) => item?.config?.IsBuyoutReached(item.biddingPrice, item.itemCount) == true;
    public static bool IsMyTopPrice(AuctionItem? item) => item is not null && item.biddingPlayer == PlayerDatas.Instance.PlayerId;

    /// <summary>True if the listing is equipment that the hero can wear and that is better than his own in the same slot.</summary>
    public static bool IsSatisfyEquipBetterEquip(AuctionItem? item)
    {
        if (item?.item is not { } row || !ItemLogicUtility.Instance.IsRealmEquip(row.ID) || !IsForHero(row)) return false;
        var equip = EquipModel.Instance;
        if (equip.GetEquipSet(row.LV)?.IsSlotUnLocked(row.EquipPlace) != true) return false;
        return GetEquippedInSameSlot(row) is not { } equipped || row.ItemColor > equipped.ItemColor || HasSuit(row) && !HasSuit(equipped);
    }

    internal static bool IsForHero(ItemConfig row) => row.JobLimit == 0 || row.JobLimit == Hero.Job;
    internal static bool HasSuit(ItemConfig? row) => row is { SuiteiD: > 0 };

    /// <summary>The equipment that the hero wears in the slot of this item.</summary>
    internal static ItemConfig? GetEquippedInSameSlot(ItemConfig row) =>
        EquipModel.packModel.GetItemByGuid(EquipModel.Instance.GetEquip(new(row.LV, row.EquipPlace)))?.config;

    public static bool IsQueryType(int queryIndex, ItemConfig? item) => item is not null && AuctionIndexConfig.Get(queryIndex)?.Matches(item) == true;
}
