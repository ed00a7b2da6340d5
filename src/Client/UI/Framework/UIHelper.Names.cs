/// <summary>Names of items, realms and ranks in the colours of their quality.</summary>
public static partial class UIHelper
{
    const int Wings = 113;

    static readonly Tint[] brightDan = [s_BrightDanLV0, s_BrightDanLV1, s_BrightDanLV2, s_BrightDanLV3, s_BrightDanLV4, s_BrightDanLV5, s_BrightDanLV6];
    static readonly Tint[] darkDan = [s_GrayDanLV0, s_GrayDanLV1, s_GrayDanLV2, s_GrayDanLV3, s_GrayDanLV4, s_GrayDanLV5, s_GrayDanLV6];

    /// <param name="_dict">The item's own data: wings become better while they are refined.</param>
    public static int GetItemColor(int _id, Dictionary<int, List<int>>? _dict = null) => ItemConfig.Get(_id) is not { } item ? 0
        : _dict is not null && item.Type == Wings ? ItemLogicUtility.Instance.GetItemQuality(item.ID, _dict) : item.ItemColor;

    /// <summary>The name of its suit, if it belongs to one, and its own.</summary>
    public static string GetItemName(int itmeId, bool bright = false) => ItemConfig.Get(itmeId) is { } item ? GetEquipSuitName(itmeId, bright) + item.ItemName : "";

    public static string GetEquipSuitName(int itemId, bool bright = false) => ItemLogicUtility.Instance.IsSuitEquip(itemId)
        ? AppendColor(TextColType.Green, EquipModel.GetSuitName(ItemConfig.Get(itemId)!.LV), bright) : "";

    public static string GetEquipPlaceName(int place) => GeneralDefine.equipPlaceNameDict.GetValueOrDefault(place, "");

    static Tint? DanColour(int danType, bool bright) => danType is >= 0 and <= 6 ? (bright ? brightDan : darkDan)[danType] : null;

    public static Tint GetDanLVColor(int danLv, bool bright = false) => CrossServerArenaConfig.Get(danLv) is { } rank ? DanColour(rank.DanType, bright) ?? Tint.White : Tint.White;
    public static string AppendDanLVNameColor(int danLv, bool bright = false) => CrossServerArenaConfig.Get(danLv) is not { } rank ? ""
        : DanColour(rank.DanType, bright) is { } colour ? Tag(Hex(colour), rank.Name) : rank.Name;

    /// <param name="needName">Also for heroes without a realm.</param>
    public static string GetRealmName(int realmLv, bool bright = false, bool needName = false) => GetRealmNameEx(realmLv, "{0}", bright, needName);
    public static string GetRealmNameEx(int realmLv, string strFormat, bool bright = false, bool needName = false) =>
        (realmLv > 0 || needName) && RealmConfig.Get(realmLv) is { } realm ? GetRealmColorByLv(realmLv, string.Format(strFormat, realm.Name), bright) : "";

    // Realms share the colours of ranks, in an order of their own.
    public static string GetRealmColorByLv(int realmLv, string msg, bool bright = false) => RealmConfig.Get(realmLv) is not { } realm ? "" : realm.Quality switch
    {
        1 => Tag(Hex(DanColour(0, bright)!.Value), msg),
        2 => Tag(Hex(DanColour(3, bright)!.Value), msg),
        3 => Tag(Hex(DanColour(2, bright)!.Value), msg),
        4 => Tag(Hex(DanColour(6, bright)!.Value), msg),
        5 => Tag(Hex(DanColour(4, bright)!.Value), msg),
        6 => Tag(Hex(DanColour(5, bright)!.Value), msg),
        _ => msg,
    };
}
