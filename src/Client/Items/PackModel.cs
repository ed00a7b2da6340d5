using Vexal.UI;

/// <summary>Where items lie. The server has the same numbers. Souls and runes lie in packs of their own kind.</summary>
public enum PackType { Deleted, Equip, Item, Warehouse = 5, Horse = 12, AnyWhere, InterimPack = 28, Treasure = 30, PetPack, DogzItem,
    DogzEquip, GatherSoul = 254, RunePack }

/// <summary>All packs of the hero. Only the server changes them.</summary>
public partial class PackModel : Model, IBeforePlayerDataInitialize, IAfterPlayerDataInitialize, IPlayerLoginOk
{
    /// <summary>The bag shows so many grids in a row.</summary>
    const int BagRow = 5;

    readonly Dictionary<PackType, SinglePack> playerPackDict = [];
    /// <summary>Every item by the name that it has for life.</summary>
    readonly Dictionary<string, ItemModel> itemGUIDDict = [];

    /// <summary>None before the server has spoken of it.</summary>
    public SinglePack? GetSinglePack(PackType type) => playerPackDict.GetValueOrDefault(type);
    /// <summary>None for an empty grid.</summary>
    public ItemModel? GetItemByIndex(PackType type, int index) => GetSinglePack(type)?.GetItemByIndex(index);
    public ItemModel? GetItemByGuid(string? guid) => guid is null ? null : itemGUIDDict.GetValueOrDefault(guid);
    public ItemModel? GetItemByID(PackType type, int id, bool includeAuction = false) => GetSinglePack(type)?.GetItemByID(id, includeAuction);
    public List<ItemModel>? GetItemsById(PackType type, int id, bool includeAuction = false) => GetSinglePack(type)?.GetItemsById(id, includeAuction);
    public List<ItemModel>? GetItems(PackType type, SinglePack.FilterParams filter) => GetSinglePack(type)?.GetItems(filter);
    /// <param name="includeAuction">Also what may still be sold at auctions.</param>
    public int GetItemCountByID(PackType type, int id, bool includeAuction = false) => GetSinglePack(type)?.GetCountById(id, includeAuction) ?? 0;
    public int GetEmptyGridCount(PackType type) => GetSinglePack(type)?.GetEmptyGridCount() ?? 0;

    /// <summary>In whatever pack it lies; empty for none.</summary>
    public string GetItemGUIDByID(int itemId, bool includeAuction = false) =>
        itemGUIDDict.Values.FirstOrDefault(item => item.itemId == itemId && (includeAuction || !item.isAuction))?.guid ?? "";

    /// <summary>The row to which the bag scrolls, -1 for none, and the item that it marks there.</summary>
    public int lookLineIndex { get; private set; } = -1;
    public string lookItemGUID { get; private set; } = "";
    public event Action? lookEquipEvent;

    /// <param name="singleRowCount">Grids in a row; -1 when the list counts downwards.</param>
    public void SetLookIndex(string? guid, int singleRowCount = BagRow)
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

    /// <summary>The bag was sorted on the player's wish: the full refresh that answers marks what is better than his gear.</summary>
    public bool isPlayBetterEquipEffect { get; set; }

    /// <summary>Asks whether to open locked grids, up to the chosen one.</summary>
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
    public void RefreshBagInfo() => Signals.RaiseEach(RefreshBagEvent);
}
