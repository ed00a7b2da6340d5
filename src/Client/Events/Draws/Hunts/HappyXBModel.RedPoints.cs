namespace Vexal.UI;

// Red points of the treasure hunts: free draws, tools in the bag, found items, and affordable goods in the shop.
public partial class HappyXBModel
{
    const int HappyXB_RedKey = 203, TabKeyFactor = 100, DrawKeyFactor = 1000;
    const int OneDraw = 1, ManyDraws = 2, FreeDraw = 3;

    readonly Redpoint happyXBRed = new(HappyXB_RedKey);
    readonly Dictionary<HappXBTitle, Redpoint> tabRedPoints =
        Enum.GetValues<HappXBTitle>().ToDictionary(static tab => tab, static tab => new Redpoint(HappyXB_RedKey, GetRedPointKey(tab)));
    /// <summary>Each hunt has three red points: one draw, many draws, free draw.</summary>
    readonly Dictionary<(HappXBTitle, int), Redpoint> drawRedPoints = Hunts
        .SelectMany(static _ => Enumerable.Range(OneDraw, FreeDraw), static (hunt, what) => (hunt, what))
        .ToDictionary(static one => one, static one => new Redpoint(GetRedPointKey(one.hunt), GetRedPointKey(one.hunt) * DrawKeyFactor + one.what));
    bool isServerPrepare;
    /// <summary>The hero's marks when the player last opened the shop. A reconnect keeps them.</summary>
    ulong marksAtLastVisit;

    /// <summary>Lit if the rune hunt has a free or affordable draw.</summary>
    public Redpoint runeXBRed => tabRedPoints[HappXBTitle.Rune];
    /// <summary>Lit if the warehouse holds found items.</summary>
    public Redpoint xbWarehouseRed => tabRedPoints[HappXBTitle.Warehouse];

    internal static int GetRedPointKey(HappXBTitle tab) => HappyXB_RedKey * TabKeyFactor + (int)tab;

    static StoreModel Stores => StoreModel.Instance;
    static bool IsOpen(HappXBTitle hunt) => FuncOpen.Instance.IsFuncOpen(hunt == HappXBTitle.Rune ? FuncIds.RuneHunt : FuncIds.TreasureHunt);

    void ListenForRedPoints()
    {
        Packs.refreshItemCountEvent += RefreshXBTool;
        FuncOpen.Instance.OnFuncStateChangeEvent += UpdateFuncState;
        Stores.RefreshTCBPlayerDataEvent += RefreshStoreScore;
        GlobalTimeEvent.Instance.secondEvent += OnSecond;
        GameNetSystem.logOutEvent += () => marksAtLastVisit = 0;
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
        bool IsNew(HappXBTitle hunt) => drawRedPoints[(hunt, FreeDraw)].state == RedPointState.None && IsOpen(hunt) && IsHaveFreeXB((int)hunt);
        if (isServerPrepare && Hunts.Any(IsNew)) BestAndRuneXBRedPoint();
    }

    public void BestAndRuneXBRedPoint()
    {
        if (!isServerPrepare) return;
        foreach (var hunt in Hunts)
        {
            int tools = IsOpen(hunt) ? GetToolCount((int)hunt) : 0;
            drawRedPoints[(hunt, FreeDraw)].IsOn = IsOpen(hunt) && IsHaveFreeXB((int)hunt);
            drawRedPoints[(hunt, OneDraw)].IsOn = tools > 0;
            drawRedPoints[(hunt, ManyDraws)].IsOn = tools > 0
                && tools >= GetXBFuncSet((int)hunt).costToolNums.ElementAtOrDefault(XBFuncSet.MultipleDraw);
        }
    }

    public void XBWarehouseRedPoint() =>
        tabRedPoints[HappXBTitle.Warehouse].IsOn = isServerPrepare && IsOpen(HappXBTitle.Best) && FoundItems.Count > 0;

    static ulong Marks => UIHelper.GetMoneyCnt(Money.TreasureMarks);

    /// <summary>
    /// The red point is lit if the hero can afford the cheapest item of one of the shops, and has got marks since the player opened them.
    /// </summary>
    public void XBStoreRedPoint()
    {
        ulong marks = Marks;
        if (isServerPrepare) marksAtLastVisit = Math.Min(marksAtLastVisit, marks);
        bool affords = XBStoreWin.Stores.SelectMany(Stores.TryGetStoreDatas).Any(good => (ulong)good.storeConfig.MoneyNumber <= marks);
        tabRedPoints[HappXBTitle.Store].IsOn =
            isServerPrepare && IsOpen(HappXBTitle.Best) && affords && marks > marksAtLastVisit;
    }

    /// <summary>Turns the red point of a tab off when the player opens it.</summary>
    internal void ClearRedPoint(HappXBTitle tab)
    {
        if (tab == HappXBTitle.Store) marksAtLastVisit = Marks;
        if (tab is HappXBTitle.Store or HappXBTitle.Warehouse) tabRedPoints[tab].state = RedPointState.None;
    }
}
