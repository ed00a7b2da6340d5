using Vexal.UI;

/// <summary>The hero's packs, numbered as on the server. Souls and runes are in virtual packs.</summary>
public enum PackType { Deleted, Equip, Item, Warehouse = 5, Horse = 12, AnyWhere, InterimPack = 28, Treasure = 30, PetPack, DogzItem,
    DogzEquip, GatherSoul = 254, RunePack }

/// <summary>All packs of the hero. Only records from the server change them.</summary>
public partial class PackModel : Model, IBeforePlayerDataInitialize, IAfterPlayerDataInitialize, ISwitchAccount, IPlayerLoginOk
{
    /// <summary>Slots per line of the bag.</summary>
    const int BagSlotsPerLine = 5;

    readonly Dictionary<PackType, SinglePack> playerPackDict = [];
    /// <summary>All items by guid.</summary>
    readonly Dictionary<string, ItemModel> itemGUIDDict = [];

    /// <summary>Null until the server has sent the pack.</summary>
    public SinglePack? GetSinglePack(PackType type) => playerPackDict.GetValueOrDefault(type);
    /// <summary>Null for an empty slot.</summary>
    public ItemModel? GetItemByIndex(PackType type, int index) => GetSinglePack(type)?.GetItemByIndex(index);
    public ItemModel? GetItemByGuid(string? guid) => guid is null ? null : itemGUIDDict.GetValueOrDefault(guid);
    public ItemModel? GetItemByID(PackType type, int id, bool includeAuction = false) => GetSinglePack(type)?.GetItemByID(id, includeAuction);
    public List<ItemModel>? GetItemsById(PackType type, int id, bool includeAuction = false) => GetSinglePack(type)?.GetItemsById(id, includeAuction);
    public List<ItemModel>? GetItems(PackType type, SinglePack.FilterParams filter) => GetSinglePack(type)?.GetItems(filter);
    /// <param name="includeAuction">Includes items that can be auctioned.</param>
    public int GetItemCountByID(PackType type, int id, bool includeAuction = false) => GetSinglePack(type)?.GetCountById(id, includeAuction) ?? 0;
    public int GetEmptyGridCount(PackType type) => GetSinglePack(type)?.GetEmptyGridCount() ?? 0;

    /// <summary>Guid of the item in any pack; empty for none.</summary>
    public string GetItemGUIDByID(int itemId, bool includeAuction = false) =>
        itemGUIDDict.Values.FirstOrDefault(item => item.itemId == itemId && (includeAuction || !item.isAuction))?.guid ?? "";

    /// <summary>The line that the bag scrolls to; -1 for none.</summary>
    public int lookLineIndex { get; private set; } = -1;
    /// <summary>Guid of the item to highlight after scrolling.</summary>
    public string lookItemGUID { get; private set; } = "";
    public event Action? lookEquipEvent;

    /// <param name="singleRowCount">Slots per line; 0 for the first line.</param>
    public void SetLookIndex(string? guid, int singleRowCount = BagSlotsPerLine)
    {
        var item = GetItemByGuid(guid);
        (lookItemGUID, lookLineIndex) = (item?.guid ?? "", (item, singleRowCount) switch
        {
            (null, _) => -1,
            (_, 0) => 0,
            _ => item.gridIndex / singleRowCount,
        });
        Signals.RaiseEach(lookEquipEvent);
    }

    /// <summary>True after the player has sorted the bag: better equipment is then highlighted.</summary>
    public bool isPlayBetterEquipEffect { get; set; }

    /// <summary>Asks whether to unlock all slots up to the selected one.</summary>
    public void UnLockPackGrid(int chooseGridCount, PackType type)
    {
        if (GetSinglePack(type) is not { } pack) return;
        int first = type switch
        {
            PackType.Warehouse => GeneralDefine.initDepotGridCount,
            PackType.Item => GeneralDefine.initBagGridCount,
            _ => chooseGridCount,
        };
        itemTipsModel.SetExtendGirdModel(chooseGridCount - pack.unlockedGridCount, chooseGridCount - first, type);
        WindowCenter.Instance.Open("ExtendWin");
    }

    public event Action? RefreshBagEvent;
    [PublicApi] public void RefreshBagInfo() => Signals.RaiseEach(RefreshBagEvent);
}
