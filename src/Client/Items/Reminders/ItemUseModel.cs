using Vexal.UI;

/// <summary>Offers items that help on the current map, one at a time, the latest first.</summary>
public partial class ItemUseModel : Model, IBeforePlayerDataInitialize, ISwitchAccount
{
    /// <summary>An offered item; the guid is null if there is none.</summary>
    public record struct UseItem(PackType packType, string? guid);

    static PackModel Packs => PackModel.Instance;

    readonly Dictionary<string, UseItem> itemStack = [];
    readonly List<string> itemGuids = [];
    public UseItem currentShowItem { get; private set; }
    public event Action? showItemRefreshEvent;

    public override void Init()
    {
        Packs.refrechPackEvent += OnPackageRefresh;
        Packs.refreshItemCountEvent += OnPackageItemRefresh;
        Packs.itemUseAct += OnGetUseItem;
    }

    public override void UnInit()
    {
        Packs.refrechPackEvent -= OnPackageRefresh;
        Packs.refreshItemCountEvent -= OnPackageItemRefresh;
        Packs.itemUseAct -= OnGetUseItem;
    }

    public void OnBeforePlayerDataInitialize() { }
    public void OnSwitchAccount() => currentShowItem = default;

    public void OnGetUseItem(PackType packType, string guid)
    {
        if (!itemGuids.Contains(guid)) itemGuids.Add(guid);
        itemStack[guid] = new(packType, guid);
        RefreshCurrrentShowUseItem();
    }

    public void OnPackageRefresh(PackType packType) { if (packType == PackType.Item) RefreshCurrrentShowUseItem(); }
    public void OnPackageItemRefresh(PackType packType, int index, int itemId) => OnPackageRefresh(packType);

    /// <summary>Closes the offer after the player has used the item or declined.</summary>
    public void ReportConfirmUseItem(UseItem item)
    {
        if (item.guid is null) return;
        itemGuids.Remove(item.guid);
        itemStack.Remove(item.guid);
        RefreshCurrrentShowUseItem();
    }

    public void RefreshCurrrentShowUseItem()
    {
        itemGuids.RemoveAll(static guid => Packs.GetItemByGuid(guid)?.packType != PackType.Item);
        currentShowItem = itemGuids.Count > 0 ? itemStack[itemGuids[^1]] : default;
        Signals.RaiseEach(showItemRefreshEvent);
    }

    [PublicApi] public bool TryGetItem(string guid, out UseItem item) => itemStack.TryGetValue(guid, out item);
    /// <summary>0 for none.</summary>
    [PublicApi] public int GetShowItemId() => (int)(Packs.GetItemByGuid(currentShowItem.guid)?.itemId ?? 0);

    /// <summary>Some dungeons allow no notices.</summary>
    public bool ShowUseItemAble() => ItemPrompts.AreAllowedHere;
}

/// <summary>Says whether notices about items are allowed on the current map. Some dungeons don't allow them.</summary>
static class ItemPrompts
{
    internal static bool AreAllowedHere
    {
        get
        {
            var (dungeons, hero) = (DungeonModel.Instance, PlayerDatas.Instance.baseData);
            int dungeon = dungeons.GetDungeonId(dungeons.GetDataMapIdByMapId(hero.MapID), hero.dungeonLineId);
            return DungeonConfig.Get(dungeon) is not { ShowNewItemTip: not 1 };
        }
    }
}
