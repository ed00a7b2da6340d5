namespace Vexal.UI;

// Red points of the treasure hunts: free draws, tools in the bag, found items, and affordable goods in the shop.
public partial class HappyXBModel
{
    const int HappyXB_RedKey = 203, Tab = 100, Own = 1000;
    const int OneLook = 1, ManyLooks = 2, FreeLook = 3;

    readonly Redpoint happyXBRed = new(HappyXB_RedKey);
    readonly Dictionary<HappXBTitle, Redpoint> tabs =
        Enum.GetValues<HappXBTitle>().ToDictionary(static tab => tab, static tab => new Redpoint(HappyXB_RedKey, PointOf(tab)));
    /// <summary>Each hunt has three red points: one draw, many draws, free draw.</summary>
    readonly Dictionary<(HappXBTitle, int), Redpoint> looks = Hunts
        .SelectMany(static _ => Enumerable.Range(OneLook, FreeLook), static (hunt, what) => (hunt, what))
        .ToDictionary(static one => one, static one => new Redpoint(PointOf(one.hunt), PointOf(one.hunt) * Own + one.what));
    bool isServerPrepare;

    /// <summary>Red points of two tabs: the rune hunt has a free or affordable draw; the warehouse holds found items.</summary>
    public Redpoint runeXBRed => tabs[HappXBTitle.Rune];
    public Redpoint xbWarehouseRed => tabs[HappXBTitle.Warehouse];

    internal static int PointOf(HappXBTitle tab) => HappyXB_RedKey * Tab + (int)tab;

    static StoreModel Stores => StoreModel.Instance;
    static bool IsOpen(HappXBTitle hunt) => FuncOpen.Instance.IsFuncOpen(hunt == HappXBTitle.Rune ? FuncIds.RuneHunt : FuncIds.TreasureHunt);

    void FollowRedPoints()
    {
        Packs.refreshItemCountEvent += RefreshXBTool;
        FuncOpen.Instance.OnFuncStateChangeEvent += UpdateFuncState;
        Stores.RefreshTCBPlayerDataEvent += RefreshStoreScore;
        GlobalTimeEvent.Instance.secondEvent += OnSecond;
    }

    public void OnPlayerLoginOk()
    {
        isServerPrepare = true;
        UpdateRedPoints();
    }

    void UpdateRedPoints()
    {
        BestAndRuneXBRedPoint();
        XBWarehouseRedPoint();
        XBStoreRedPoint();
    }

    void UpdateFuncState(int funcId) { if (funcId is FuncIds.TreasureHunt or FuncIds.RuneHunt) UpdateRedPoints(); }
    void RefreshStoreScore(PlayerDataType type) { if (type == PlayerDataType.CDBPlayerRefresh_TreasureScore) XBStoreRedPoint(); }

    void RefreshXBTool(PackType type, int index, int id)
    {
        if (type == PackType.Treasure) XBWarehouseRedPoint();
        if (type == PackType.Item && Hunts.Any(hunt => CheckIsXBTool(id, (int)hunt))) BestAndRuneXBRedPoint();
    }

    /// <summary>Free draws become available over time, without an event. So this is checked every second.</summary>
    void OnSecond()
    {
        bool IsNew(HappXBTitle hunt) => looks[(hunt, FreeLook)].state == RedPointState.None && IsOpen(hunt) && IsHaveFreeXB((int)hunt);
        if (isServerPrepare && Hunts.Any(IsNew)) BestAndRuneXBRedPoint();
    }

    public void BestAndRuneXBRedPoint()
    {
        if (!isServerPrepare) return;
        foreach (var hunt in Hunts)
        {
            int tools = IsOpen(hunt) ? ToolsFor((int)hunt) : 0;
            looks[(hunt, FreeLook)].Lit = IsOpen(hunt) && IsHaveFreeXB((int)hunt);
            looks[(hunt, OneLook)].Lit = tools > 0;
            looks[(hunt, ManyLooks)].Lit = tools > 0 && tools >= GetXBFuncSet((int)hunt).costToolNums.ElementAtOrDefault(XBFuncSet.Many);
        }
    }

    public void XBWarehouseRedPoint() => tabs[HappXBTitle.Warehouse].Lit = isServerPrepare && IsOpen(HappXBTitle.Best) && Found.Count > 0;

    /// <summary>The red point is lit if the hero can afford the cheapest item of one of the shops.</summary>
    public void XBStoreRedPoint()
    {
        ulong marks = UIHelper.GetMoneyCnt(Money.TreasureMarks);
        bool affords = XBStoreWin.Stores.SelectMany(Stores.TryGetStoreDatas).Any(good => (ulong)good.storeConfig.MoneyNumber <= marks);
        tabs[HappXBTitle.Store].Lit = isServerPrepare && IsOpen(HappXBTitle.Best) && affords;
    }

    /// <summary>Turns the red point of a tab off when the player opens it.</summary>
    internal void Look(HappXBTitle tab) { if (tab is HappXBTitle.Store or HappXBTitle.Warehouse) tabs[tab].state = RedPointState.None; }
}
