using Vexal.UI;

// Compares the item with what the hero wears.
public partial class CommonItemBaisc
{
    protected const int Better = 1, Same = 0, Worse = -1, Forbidden = 99;

    public int Compare(PackType type, int itemId, int score, string guid)
    {
        var rules = ItemLogicUtility.Instance;
        if (type is PackType.Equip or PackType.DogzEquip) return Same;
        if (!rules.IsJobCompatibleItem(itemId)) return Forbidden;
        if (ItemConfig.Get(itemId) is not { EquipPlace: not 0 and var place }) return Same;
        if (guid != "" && rules.IsOverdue(guid)) return Forbidden;
        if (rules.IsDogzEquip(itemId)) return score.CompareTo(GetDogzEquipScore(place));
        if (rules.IsSpiritWeapon(itemId)) return score.CompareTo(GetSpiritWeaponScore(place));
        return rules.IsRealmEquip(itemId) ? equipModel.CompareToCurrent(guid) : Same;
    }

    /// <summary>Score of the item that the selected divine beast wears in the slot.</summary>
    public int GetDogzEquipScore(int equipPlace)
    {
        var beasts = DogzModel.Instance;
        return beasts.TryGetDogzEquip(beasts.presentSelectDogz, equipPlace, out var equipped) ? equipped!.score : 0;
    }

    public int GetSpiritWeaponScore(int equipPlace) =>
        packModel.GetItemByGuid(SpiritWeaponModel.Instance.GetSpiritWeapon(equipPlace))?.score ?? 0;
}
