namespace Vexal.UI;

/// <summary>Which page of a list to request, relative to a known listing: the next one, the previous one, or the one that contains it.</summary>
public enum AuctionQuery : byte { After = 1, Before = 2, Location = 3 }

// Queries for pages of listings, searches for a single listing, and bids.
public partial class AuctionModel
{
    public const int PageSize = 10;
    const double MinQueryInterval = 1, LocateTimeout = 5;

    /// <summary>
    /// True if the list was loaded to show one certain listing. It then begins somewhere in the middle and can grow in both directions.
    /// </summary>
    public bool isLocationQuery { get; set; }
    public string locationGuid { get; set; } = "";
    public string locationMyFocusGuid { get; set; } = "";
    /// <summary>The watched listings have just been received, so the page doesn't request them again when it opens.</summary>
    public bool alreadyQueryMyFocus { get; set; }

    /// <summary>True once the page has been open for two seconds. Before that, no further pages are requested.</summary>
    public bool isAuctionWindowOpen { get; set; }
    /// <summary>Listings were inserted above the visible ones.</summary>
    public bool isQueryFront { get; set; }
    public bool queryFowardAble { get; private set; }
    public bool queryAfterwardAble { get; private set; }
    double queryTime, locationQueryTime, locationMyFocusTime;

    public int selectClassifyId { get => m_SelectClassifyId; set => Signals.Change(ref m_SelectClassifyId, value, selectClassifyRefresh); }
    /// <summary>Index of the chosen filter in each of the two filter lists.</summary>
    public Int2 childClassifyIndex;

    static WindowCenter Windows => WindowCenter.Instance;
    static void OpenAuctionHouse(int page) => Windows.Open<AuctionHouseWin>(true, page);

    public int GetQueryIndex() => AuctionConfig.Get(selectClassifyId)?.GetQueryIndex(childClassifyIndex) ?? 0;

    public void SendInquiryServerAcution(int index, string guid, AuctionQuery direction, int count)
    {
        if (AuctionIndexConfig.Get(index) is not { } row) { DebugEx.LogErrorFormat("不存在的查询Index:{0}", index); return; }
        queryTime = Clocks.ExactReal;
        GameNetSystem.Instance.SendInfo(new CB510_tagCGQueryAuctionItem
        {
            Job = (byte)row.Job, ClassLV = (byte)row.Order, ItemTypeList = ToUInts(row.ItemType), SpecItemIDList = ToUInts(row.SpecItemID),
            FromItemGUID = guid, QueryDir = (byte)direction, QueryCount = (byte)count,
        });
    }

    static uint[] ToUInts(int[]? list) => Array.ConvertAll(list ?? [], static one => (uint)one);

    /// <summary>True if the page answers the current filters. Replies to an earlier choice are ignored.</summary>
    bool IsCurrentQuery(HB501_tagGCAuctionItemInfo page) =>
        AuctionIndexConfig.Get(GetQueryIndex()) is { } row && (page.Job, page.ClassLV) == (row.Job, row.Order)
        && ToUInts(row.ItemType).SequenceEqual(page.ItemTypeList ?? []) && ToUInts(row.SpecItemID).SequenceEqual(page.SpecItemIDList ?? []);

    /// <summary>True if the server has more listings in that direction and the last query is at least a second old.</summary>
    public bool SatisfyQueryAuction(AuctionQuery direction) => direction == AuctionQuery.Location
        || isAuctionWindowOpen && (direction == AuctionQuery.Before ? queryFowardAble : queryAfterwardAble)
            && Clocks.ExactReal - queryTime >= MinQueryInterval;

    /// <summary>Resets the paging state for a new list. A list that shows one certain listing is kept and can grow in both directions.</summary>
    public void ResetServerAuctionInquiry()
    {
        queryFowardAble = isLocationQuery;
        queryAfterwardAble = true;
        queryTime = Clocks.ExactReal;
        if (!isLocationQuery) m_ServerAuctionItemGuids.Clear();
    }

    public void SendLocationServerItem(string guid)
    {
        locationQueryTime = Clocks.Game;
        GameNetSystem.Instance.SendInfo(new CB517_tagCGQueryTagAuctionItem { ItemGUID = guid });
    }

    /// <summary>Opens the page that contains the listing. If it isn't known here, the server is asked for it.</summary>
    public void LocationItemByGuid(string guid)
    {
        locationGuid = guid;
        if (TryGetFairyAuctionItem(guid, out var item) && item.auctionType == AuctionItemConfig.GuildSale) OpenAuctionHouse(AuctionHouseWin.Guild);
        else if (IsParticipateInBidding(guid)) OpenAuctionHouse(AuctionHouseWin.All);
        else SendLocationServerItem(guid);
    }

    public bool IsLocatingFocus => locationMyFocusGuid != "" && Clocks.ExactReal - locationMyFocusTime < LocateTimeout;

    public void LocationMyFocusItem(string guid)
    {
        (locationMyFocusGuid, locationMyFocusTime) = (guid, Clocks.ExactReal);
        if (TryGetMyFocusAuctionItem(guid, out _)) OpenAuctionHouse(AuctionHouseWin.Watched);
        else AuctionInquiry.Instance.SendQueryAttentionAuctionItem();
    }

    /// <summary>
    /// Asks the player to confirm the price, then sends exactly that price, even if others have bid meanwhile. The question names the item, because
    /// the rows of a list move up when somebody buys one above the pointer.
    /// </summary>
    public void SendBiddingItem(AuctionItem? item, bool immediately)
    {
        if (item?.config is not { } row) return;
        long cost = immediately ? row.GetBuyoutPrice(item.itemCount) : AuctionLogicUtil.GetBiddingRequireMoney(item);
        var name = UIHelper.GetNameInSentence(UIHelper.GetItemName(item.itemId, true)) + (item.itemCount > 1 ? $" ×{item.itemCount}" : "");
        var question = Language.Get(immediately ? "PMH_02" : "PMH_01", cost, name);
        if (ItemLogicUtility.Instance.IsRealmEquip(item.itemId) && item.item!.JobLimit is not 0 and var job
            && job != PlayerDatas.Instance.baseData.Job)
            question += "\n" + Language.Get("PMH_NoJob");
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), question, Language.Get(immediately ? "Auction_AtOnce" : "Auction_Bid"), null, yes =>
        {
            if (!yes) return;
            if (UIHelper.GetMoneyCnt(Money.BoundDiamonds) < (ulong)cost) SysNotifyMgr.Instance.ShowTip("LackMoney", (int)Money.BoundDiamonds);
            else AuctionInquiry.Instance.SendSellAuctionItem(item.itemGuid, (uint)cost);
        });
    }

    public void SendBackItem(AuctionItem? item) { if (item is not null) AuctionInquiry.Instance.SendBackAuctionItem(item.itemGuid); }
}
