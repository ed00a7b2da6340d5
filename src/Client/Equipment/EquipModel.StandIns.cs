using Vexal.UI;

// Answers from the pack alone, until sets and slots are kept.
public partial class EquipModel
{
    [StandIn("equipment")] public void UpdatePack(HA3B2_tagMCEquipPartSuiteActivateInfo record) { }

    static PackModel Packs => ModelCenter.Instance.GetModel<PackModel>();

    /// <summary>What is worn there; empty for nothing.</summary>
    /// <param name="place">Level and place.</param>
    [StandIn("sets of equipment")] public string GetEquip(Int2 place) =>
        EquipPlaceMapConfig.TryGetServerPlace(place.x, place.y, out int worn) ? Packs.GetItemByIndex(PackType.Equip, worn)?.guid ?? "" : "";
    [StandIn("sets of equipment")] public EquipSet? GetEquipSet(int level) => IsLevelUnLocked(level) ? new EquipSet() : null;
    [StandIn("sets of equipment")] public bool IsLevelUnLocked(int level) => true;

    /// <summary>Where it would be worn; -1 for what cannot be worn.</summary>
    [StandIn("sets of equipment")] public int GetItemServerEquipPlace(int itemId)
    {
        if (ItemConfig.Get(itemId) is not { EquipPlace: >= 1 and <= 14 or 16 or 17 } piece) return -1;
        return EquipPlaceMapConfig.TryGetServerPlace(piece.EquipPlace <= 12 ? piece.LV : 0, piece.EquipPlace, out int place) ? place : -1;
    }

    /// <summary>1 for better than what is worn in its place, -1 for worse.</summary>
    [StandIn("sets of equipment")] public int CompareToCurrent(string guid) => Packs.GetItemByGuid(guid) is { } item
        ? item.score.CompareTo(Packs.GetItemByIndex(PackType.Equip, GetItemServerEquipPlace((int)item.itemId))?.score ?? 0) : 0;
}

public partial class EquipSet
{
    [StandIn("sets of equipment")] public bool IsSlotUnLocked(int place) => true;
    /// <summary>Level and place; (0, 0) for none.</summary>
    [StandIn("sets of equipment")] public static Int2 ServerPlaceToClientPlace(int serverPlace) =>
        EquipPlaceMapConfig.Get(serverPlace) is { } row ? new(row.LV, row.EquipPlace) : default;
}
