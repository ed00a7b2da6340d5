namespace Vexal.UI;

/// <summary>
/// Listings of the auction house. Each listing is stored once; each page has its own list of guids. Nothing changes here until the server
/// confirms it.
/// </summary>
public partial class AuctionModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const int REDPOINT_BASE = 217;
    const double NoticeInterval = 60;

    readonly Dictionary<string, AuctionItem> m_AuctionItems = [];
    readonly List<string> m_ServerAuctionItemGuids = [], m_FairyAuctionItemGuids = [], m_MyAuctionItemGuids = [], m_MyBiddingItemGuids = [];
    readonly List<string> m_MyFocusAuctionItemGuids = [];
    readonly List<int> m_MyFocusItemIds = [];
    /// <summary>Separate copies: a record keeps its price even if the listing changes or is removed.</summary>
    readonly List<AuctionRecord> m_AuctionRecords = [];
    readonly List<FocusAuctionItem> m_FocusItems = [];
    /// <summary>By item id, when the last notice about this item was shown (device time).</summary>
    readonly Dictionary<int, double> m_FocusAuctionTimeDict = [];
    int m_SelectClassifyId;

    public readonly Redpoint redpoint = new(MainRedDot.RedPoint_UpFuncBase, REDPOINT_BASE);

    /// <summary>True after the login. Records that arrive earlier are initial data, not news.</summary>
    public bool isServerPrepare { get; private set; }

    public event Action? myAuctionRefresh, serverAuctionRefresh, fairyAuctionRefresh, myBiddingAuctionRefresh, myFocusAuctionRefresh;
    public event Action? myFocusItemRefresh, auctionRecordRefresh, auctionItemRefresh, onAuctionRemove, onFocusAuctionRefresh, selectClassifyRefresh;

    static uint MyPlayerId => PlayerDatas.Instance.PlayerId;

    public override void Init()
    {
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        FuncOpen.Instance.OnFuncStateChangeEvent += function => { if (function == FuncIds.Auction) RefreshRedpoint(); };
        PlayerDatas.Instance.fairyData.OnRefreshFairyMine += OnGuildChanged;
        TimeMgr.Instance.OnDayEvent += RefreshRedpoint;
    }

    public void OnBeforePlayerDataInitialize()
    {
        isLocationQuery = isServerPrepare = false;
        foreach (var guidList in (List<string>[])[m_MyAuctionItemGuids, m_FairyAuctionItemGuids, m_MyBiddingItemGuids, m_MyFocusAuctionItemGuids])
            guidList.Clear();
        m_AuctionRecords.Clear();
        m_MyFocusItemIds.Clear();
    }

    public void OnPlayerLoginOk()
    {
        isServerPrepare = true;
        RefreshRedpoint();
    }

    void OnGuildChanged()
    {
        if (PlayerDatas.Instance.baseData.FamilyId != 0 || m_FairyAuctionItemGuids.Count == 0) return;
        m_FairyAuctionItemGuids.Clear();
        Signals.RaiseEach(fairyAuctionRefresh);
    }

    /// <summary>Outside the game maps the player can choose another hero, so everything is cleared.</summary>
    void OnStageLoadFinish()
    {
        if (StageLoad.Instance.stageType == Stage.E_StageType.Dungeon) return;
        m_ServerAuctionItemGuids.Clear();
        m_AuctionItems.Clear();
        m_FocusItems.Clear();
        m_FocusAuctionTimeDict.Clear();
    }

    bool TryGet(string guid, out AuctionItem item, params ReadOnlySpan<List<string>> guidLists)
    {
        item = null!;
        foreach (var guidList in guidLists) if (guidList.Contains(guid)) return TryGetAuctionItem(guid, out item);
        return false;
    }

    public bool TryGetAuctionItem(string guid, out AuctionItem item) => m_AuctionItems.TryGetValue(guid, out item!);
    public bool TryGetServerAuctionItem(string guid, out AuctionItem item) => TryGet(guid, out item, m_MyBiddingItemGuids, m_ServerAuctionItemGuids);
    public bool TryGetMyBiddingAuctionItem(string guid, out AuctionItem item) => TryGet(guid, out item, m_MyBiddingItemGuids);
    public bool TryGetFairyAuctionItem(string guid, out AuctionItem item) => TryGet(guid, out item, m_FairyAuctionItemGuids);
    public bool TryGetMyAuctionItem(string guid, out AuctionItem item) => TryGet(guid, out item, m_MyAuctionItemGuids, m_FairyAuctionItemGuids);
    public bool TryGetMyFocusAuctionItem(string guid, out AuctionItem item) =>
        TryGet(guid, out item, m_MyFocusAuctionItemGuids, m_FairyAuctionItemGuids);

    public IReadOnlyList<string> GetServerAuctionItems() => m_ServerAuctionItemGuids;
    public IReadOnlyList<string> GetMyBiddingAuctionItems() => m_MyBiddingItemGuids;
    public IReadOnlyList<string> GetFairyAuctionItems() => m_FairyAuctionItemGuids;
    public IReadOnlyList<AuctionRecord> GetAuctionRecords() => m_AuctionRecords;

    /// <summary>The hero's own listings, and guild listings of which he gets a share.</summary>
    public IEnumerable<string> GetMyAuctionItems() =>
        m_MyAuctionItemGuids.Union(FindGuildItems(static one => one.familyPlayers.Contains((int)MyPlayerId)));
    public IEnumerable<string> GetMyFocusAutionItems() => m_MyFocusAuctionItemGuids.Union(FindGuildItems(one => IsMyFocusItem(one.itemId)));

    IEnumerable<string> FindGuildItems(Func<AuctionItem, bool> condition) =>
        m_FairyAuctionItemGuids.Where(guid => TryGetAuctionItem(guid, out var item) && condition(item));

    public bool IsParticipateInBidding(string guid) => m_MyBiddingItemGuids.Contains(guid);
    public bool IsMyTopPrice(string guid) => TryGetMyBiddingAuctionItem(guid, out var item) && AuctionLogicUtil.IsMyTopPrice(item);
    /// <summary>True if the hero has put up the listing himself.</summary>
    public bool IsMine(string guid) => m_MyAuctionItemGuids.Contains(guid);
    public bool IsMyFocusItem(int itemId) => m_MyFocusItemIds.Contains(itemId);
    public int GetMyFocusItemCount() => m_MyFocusItemIds.Count;

    /// <summary>False while the hero is the highest bidder for a guild listing: after leaving the guild he couldn't receive the item.</summary>
    public bool SatisfyQuitFairy(int playerId) => !FindGuildItems(one => one.biddingPrice > 0 && one.biddingPlayer == playerId).Any();

    /// <summary>The next pending notice. Reading it starts the interval during which the same item is not announced again.</summary>
    public bool TryGetFocusAuctionPop(out FocusAuctionItem item)
    {
        item = m_FocusItems.FirstOrDefault();
        if (m_FocusItems.Count > 0) m_FocusAuctionTimeDict[item.itemId] = Clocks.ExactReal;
        return m_FocusItems.Count > 0;
    }

    public void RemoveFocusItemPop() { if (m_FocusItems.Count > 0) m_FocusItems.RemoveAt(0); }

    /// <summary>The dot shows once a day until the player opens the auction house.</summary>
    void RefreshRedpoint() =>
        redpoint.IsOn = FuncOpen.Instance.IsFuncOpen(FuncIds.Auction) && !DayRemind.Instance.GetDayRemind(DayRemind.AUCTION_REDPOINT);

    public void SetDayRemind()
    {
        if (redpoint.state != RedPointState.Simple) return;
        DayRemind.Instance.SetDayRemind(DayRemind.AUCTION_REDPOINT, 1);
        RefreshRedpoint();
    }
}
