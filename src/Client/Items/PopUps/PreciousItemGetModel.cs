namespace Vexal.UI;

/// <summary>Items that the hero should use now. Items that give experience come first, then the newest.</summary>
public partial class PreciousItemGetModel : Model, IBeforePlayerDataInitialize, ISwitchAccount, IPlayerLoginOk
{
    /// <summary>An offered item; the guid is null if there is none.</summary>
    public record struct PreciousItem(PackType packType, string? guid);

    const int Alchemy = FuncIds.Alchemy, AlchemyRecipe = ItemTypes.Recipe, MatchTicket = 1506, AlchemyDrug = 2;

    static PackModel Packs => PackModel.Instance;
    static ItemLogicUtility Rules => ItemLogicUtility.Instance;

    readonly Dictionary<string, PreciousItem> itemStack = [];
    readonly List<string> itemGuids = [], itemExpGuids = [];
    bool isServerPrepare;

    public PreciousItem currentShowItem { get; private set; }
    public event Action? showItemRefreshEvent;
    /// <summary>True until the notice has shown the new item. For a dropped item, the notice first waits for its flight to end.</summary>
    public bool isGetNewItem { get; set; }

    public override void Init()
    {
        Rules.GetPreciousItemEvent += OnGetPreciousItem;
        Rules.GetExpItemEvent += OnGetPreciousExpItem;
        Packs.refrechPackEvent += OnPackageRefresh;
        Packs.refreshItemCountEvent += OnPackageItemRefresh;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChangeEvent;
    }

    public override void UnInit()
    {
        Rules.GetPreciousItemEvent -= OnGetPreciousItem;
        Rules.GetExpItemEvent -= OnGetPreciousExpItem;
        Packs.refrechPackEvent -= OnPackageRefresh;
        Packs.refreshItemCountEvent -= OnPackageItemRefresh;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChangeEvent;
    }

    public void OnBeforePlayerDataInitialize()
    {
        isGetNewItem = isServerPrepare = false;
        PlayerDatas.Instance.playerDataRefreshEvent -= RefreshRealm;
        CrossServerOneVsOnePlayerInfo.Instance.UpdateMatchNumEvent -= UpdateCrossOneVsOneMatchNum;
    }

    public void OnPlayerLoginOk()
    {
        OnBeforePlayerDataInitialize();
        isServerPrepare = true;
        PlayerDatas.Instance.playerDataRefreshEvent += RefreshRealm;
        CrossServerOneVsOnePlayerInfo.Instance.UpdateMatchNumEvent += UpdateCrossOneVsOneMatchNum;
    }

    public void OnSwitchAccount() => currentShowItem = default;

    public void OnGetPreciousItem(PackType type, string guid) => AddItem(itemGuids, type, guid);
    public void OnGetPreciousExpItem(PackType type, string guid) => AddItem(itemExpGuids, type, guid);

    void AddItem(List<string> guids, PackType type, string guid)
    {
        if (!guids.Contains(guid)) guids.Add(guid);
        itemStack[guid] = new(type, guid);
        RefreshCurrrentShowPreciousItem();
    }

    public void ReportConfirmPreciousItem(PreciousItem item)
    {
        if (string.IsNullOrEmpty(item.guid)) return;
        itemExpGuids.Remove(item.guid);
        itemGuids.Remove(item.guid);
        itemStack.Remove(item.guid);
        RefreshCurrrentShowPreciousItem();
    }

    void RefreshCurrrentShowPreciousItem()
    {
        foreach (var guids in (List<string>[])[itemExpGuids, itemGuids])
            guids.RemoveAll(static guid => Packs.GetItemByGuid(guid) is not { packType: PackType.Item } item || !Rules.CanHelpNow((int)item.itemId));
        FindLatestItem(out var latest);
        currentShowItem = latest;
        if (showItemRefreshEvent is null) return;
        isGetNewItem = true;
        Signals.RaiseEach(showItemRefreshEvent);
    }

    bool FindLatestItem(out PreciousItem item)
    {
        item = itemExpGuids is [.., var newestExpGuid] ? itemStack[newestExpGuid] : itemGuids is [.., var newestGuid]
            ? itemStack[newestGuid] : default;
        return item != default;
    }

    void OnPackageRefresh(PackType type) { if (type == PackType.Item) RefreshCurrrentShowPreciousItem(); }
    void OnPackageItemRefresh(PackType type, int index, int itemId) => OnPackageRefresh(type);

    [PublicApi] public bool TryGetItem(string guid, out PreciousItem item) => itemStack.TryGetValue(guid, out item);
    [PublicApi] public int GetShowItemId() => (int)(Packs.GetItemByGuid(currentShowItem.guid)?.itemId ?? 0);
    public bool ShowPreciousItemAble() => ItemPrompts.AreAllowedHere;

    /// <summary>A higher realm allows stronger elixirs, so these are offered again.</summary>
    void RefreshRealm(PlayerDataType type)
    {
        if (type != PlayerDataType.RealmLevel || NewBieCenter.Instance.inGuiding) return;
        foreach (var elixir in Rules.GetDruglistByRealm().ToArray()) OnGetPreciousItem(elixir.packType, elixir.guid);
    }

    void OnFuncStateChangeEvent(int id)
    {
        if (id != Alchemy || !FuncOpen.Instance.IsFuncOpen(Alchemy) || !isServerPrepare) return;
        RecommandAlchemyStudyItems();
        RecommandAlchemyDrugs();
    }

    void RecommandAlchemyStudyItems() => Recommend(static item => item.config?.Type == AlchemyRecipe);
    void RecommandAlchemyDrugs() => Recommend(static item => AttrFruitConfig.Get((int)item.itemId)?.FuncID == AlchemyDrug);

    static void Recommend(Func<ItemModel, bool> which)
    {
        foreach (var item in Packs.GetSinglePack(PackType.Item)?.GetAllItems().Values.Where(which).ToArray() ?? []) Rules.RecommendItem(item);
    }

    static bool TryRemindMatchTick() => !NewBieCenter.Instance.inGuiding && CrossServerOneVsOnePKSeason.Instance.isSatisfyMatch
        && CrossServerOneVsOnePlayerInfo.Instance.GetDayRemainNum() < 1;

    void UpdateCrossOneVsOneMatchNum()
    {
        if (TryRemindMatchTick() && Packs.GetItemsById(PackType.Item, MatchTicket, true) is [var ticket, ..]
            && ItemOperateUtility.Instance.CanUseItem(ticket.guid, 1, out _)) OnGetPreciousItem(PackType.Item, ticket.guid);
    }
}
