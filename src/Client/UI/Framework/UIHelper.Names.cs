/// <summary>Names of items, realms and ranks in the colour of their quality.</summary>
public static partial class UIHelper
{

    /// <summary>A name for the middle of a sentence: "the Hat Collector" for "The Hat Collector".</summary>
    public static string GetNameInSentence(string? name) =>
        name?.StartsWith("The ", StringComparison.Ordinal) == true ? $"t{name[1..]}" : name ?? "";

    /// <param name="_dict">The item's own data. The quality of wings depends on how far they are refined.</param>
    public static int GetItemColor(int _id, Dictionary<int, List<int>>? _dict = null) => ItemConfig.Get(_id) is not { } item ? 0
        : _dict is not null && item.Type == ItemTypes.Wings ? ItemLogicUtility.Instance.GetItemQuality(item.ID, _dict) : item.ItemColor;

    /// <summary>The item's name, with the name of its suit in front if it belongs to one.</summary>
    public static string GetItemName(int itmeId, bool bright = false) =>
        ItemConfig.Get(itmeId) is { } item ? $"{GetEquipSuitName(itmeId, bright)} {item.ItemName}".TrimStart() : "";

    /// <summary>Names and numbers of several items, for a question about them.</summary>
    public static string GetItemNames(IEnumerable<Item> items) =>
        string.Join(", ", items.Select(static item => GetItemName(item.id, true) + (item.count > 1 ? $" ×{item.count}" : "")));

    public static string GetEquipSuitName(int itemId, bool bright = false) => ItemLogicUtility.Instance.IsSuitEquip(itemId)
        ? AppendColor(TextColType.Green, EquipModel.GetSuitName(ItemConfig.Get(itemId)!.LV), bright) : "";

    public static string GetEquipPlaceName(int place) => GeneralDefine.equipPlaceNameDict.GetValueOrDefault(place, "");

    static Tint? GetArenaRankColour(int rankType, bool bright) => rankType switch
    {
        0 => bright ? s_BrightDanLV0 : s_GrayDanLV0,
        1 => bright ? s_BrightDanLV1 : s_GrayDanLV1,
        2 => bright ? s_BrightDanLV2 : s_GrayDanLV2,
        3 => bright ? s_BrightDanLV3 : s_GrayDanLV3,
        4 => bright ? s_BrightDanLV4 : s_GrayDanLV4,
        5 => bright ? s_BrightDanLV5 : s_GrayDanLV5,
        6 => bright ? s_BrightDanLV6 : s_GrayDanLV6,
        _ => null,
    };

    /// <summary>The colour of a rank in the cross-server arena. "Dan" in names means such a rank.</summary>
    public static Tint GetDanLVColor(int danLv, bool bright = false) =>
        GetArenaRankColour(CrossServerArenaConfig.Get(danLv)?.DanType ?? -1, bright) ?? Tint.White;
    public static string AppendDanLVNameColor(int danLv, bool bright = false) => CrossServerArenaConfig.Get(danLv) is not { } rank ? ""
        : GetArenaRankColour(rank.DanType, bright) is { } colour ? Tag(ToHex(colour), rank.Name) : rank.Name;

    /// <param name="needName">True to return a name even for heroes without a realm.</param>
    public static string GetRealmName(int realmLv, bool bright = false, bool needName = false) => GetRealmNameEx(realmLv, "{0}", bright, needName);
    public static string GetRealmNameEx(int realmLv, string strFormat, bool bright = false, bool needName = false) =>
        (realmLv > 0 || needName) && RealmConfig.Get(realmLv) is { } realm
            ? GetRealmColorByLv(realmLv, string.Format(strFormat, realm.Name), bright) : "";

    /// <summary>
    /// "5, Open Heart", for texts that say "hero rank {0}" because they require that rank or mean its gear. A name alone looks like a place.
    /// </summary>
    public static string GetNumberedRealm(int realmLv) => GetNumberedRealm(realmLv, ", ");

    /// <summary>"5. Open Heart", for tabs and labels. Heroes without a realm have only the name.</summary>
    public static string GetRealmTab(int realmLv) => GetNumberedRealm(realmLv, ". ");

    /// <summary>Tab of a gear set: its number, and below it the hero rank that unlocks it.</summary>
    public static string GetGearSetTab(int realmLv) =>
        RealmConfig.Get(realmLv) is not { } realm ? "" : $"{Language.Get("GearSet_Tab", realm.Lv)}\n<size=12>{realm.Name}</size>";

    static string GetNumberedRealm(int realmLv, string separator) =>
        RealmConfig.Get(realmLv) is not { } realm ? "" : realm.Lv > 0 ? $"{realm.Lv}{separator}{realm.Name}" : realm.Name;

    public static string GetRealmColorByLv(int realmLv, string msg, bool bright = false) => RealmConfig.Get(realmLv) is not { } realm ? ""
        : GetArenaRankColour(GetRankOfRealmQuality(realm.Quality), bright) is { } colour ? Tag(ToHex(colour), msg) : msg;

    /// <summary>Realms use the colours of the arena ranks, but in a different order.</summary>
    static int GetRankOfRealmQuality(int quality) => quality switch { 1 => 0, 2 => 3, 3 => 2, 4 => 6, 5 => 4, 6 => 5, _ => -1 };
}
