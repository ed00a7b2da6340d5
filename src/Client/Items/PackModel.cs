/// <summary>Where items lie. The server has the same numbers.</summary>
public enum PackType { Deleted, Equip, Item, Warehouse = 5, Horse = 12, AnyWhere, InterimPack = 28, Treasure = 30, PetPack, DogzItem,
    DogzEquip, GatherSoul = 254, RunePack }

/// <summary>All packs of the hero. Only the server changes them.</summary>
public partial class PackModel : Vexal.UI.Model, Vexal.UI.IBeforePlayerDataInitialize
{
    readonly Dictionary<PackType, SinglePack> playerPackDict = [];
    /// <summary>Every item by the name that it has for life.</summary>
    readonly Dictionary<string, ItemModel> itemGUIDDict = [];

    public void OnBeforePlayerDataInitialize()
    {
        playerPackDict.Clear();
        itemGUIDDict.Clear();
    }

    /// <summary>None before the server has spoken of it.</summary>
    public SinglePack? GetSinglePack(PackType type) => playerPackDict.GetValueOrDefault(type);
    /// <summary>None for an empty grid.</summary>
    public ItemModel? GetItemByIndex(PackType type, int index) => GetSinglePack(type)?.GetItemByIndex(index);
    public ItemModel? GetItemByGuid(string guid) => itemGUIDDict.GetValueOrDefault(guid);
    public List<ItemModel>? GetItemsById(PackType type, int id, bool includeAuction = false) => GetSinglePack(type)?.GetItemsById(id, includeAuction);
    /// <param name="includeAuction">Also what may still be sold at auctions.</param>
    public int GetItemCountByID(PackType type, int id, bool includeAuction = false) => GetSinglePack(type)?.GetCountById(id, includeAuction) ?? 0;
    public int GetEmptyGridCount(PackType type) => GetSinglePack(type)?.GetEmptyGridCount() ?? 0;
}
