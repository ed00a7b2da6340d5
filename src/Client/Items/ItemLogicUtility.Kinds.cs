public partial class ItemLogicUtility
{
    const int FirstRealmEquip = 101, LastRealmEquip = 112;

    public bool IsRealmEquip(int itemId) => ItemConfig.Get(itemId) is { Type: >= FirstRealmEquip and <= LastRealmEquip };
    public bool IsSuitEquip(int itemId) => IsRealmEquip(itemId) && ItemConfig.Get(itemId)!.SuiteiD > 0;
    public bool IsWing(int itemId) => ItemConfig.Get(itemId) is { Type: 113 or 39 or 52 };
}
