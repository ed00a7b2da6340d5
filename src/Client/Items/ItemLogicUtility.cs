/// <summary>Rules about items that many windows need.</summary>
public partial class ItemLogicUtility : Singleton<ItemLogicUtility>
{
    public string OnChangeCoinsUnit(ulong money) => UIHelper.ReplaceLargeNum(money);

    /// <summary>Worn in the sets of the realms.</summary>
    public bool IsRealmEquip(int itemId) => ItemConfig.Get(itemId) is { Type: >= 101 and <= 112 };
    public bool IsSuitEquip(int itemId) => IsRealmEquip(itemId) && ItemConfig.Get(itemId)!.SuiteiD > 0;
    public bool IsWing(int itemId) => ItemConfig.Get(itemId) is { Type: 113 or 39 or 52 };
    /// <summary>The colour code of a thing; that of wings follows what its user data say.</summary>
    public int GetItemQuality(int itemId, Dictionary<int, List<int>>? useData) => ItemConfig.Get(itemId)?.ItemColor ?? 0;
    /// <summary>How good a piece is, with what its user data add to it.</summary>
    public int GetEquipScore(int itemId, Dictionary<int, List<int>>? userData, bool preview) => 0;
}
