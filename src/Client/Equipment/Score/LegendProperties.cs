/// <summary>The colour in which a rare attribute is shown.</summary>
public class LegendPropertyConfig : TableRow<LegendPropertyConfig> { public int id, quality; }

/// <summary>Rare attributes that pieces of a type can have, and how many of them one piece gets.</summary>
public class LegendPropertyValueConfig : TableRow<LegendPropertyValueConfig>, IConfigPostProcess
{
    public int id, ItemType, ItemClassLV, ItemColor, IsSuit, ItemStarLevel;
    public Int2[] previewValue = [];
    public int propertyCount;

    static readonly Dictionary<(int, int, int, bool, int), LegendPropertyValueConfig> previewConfigs = [];

    public void OnConfigParseCompleted() => previewConfigs[(ItemType, ItemClassLV, ItemColor, IsSuit == 1, ItemStarLevel)] = this;

    public static LegendPropertyValueConfig? Get(int itemType, int level, int quality, bool suit, int starLevel) =>
        previewConfigs.GetValueOrDefault((itemType, level, quality, suit, starLevel));
}

/// <summary>Fixed rare attributes of certain unique pieces. Shen, Xian and Ji are the three grades of divine attributes.</summary>
public class EquipShenAttrConfig : TableRow<EquipShenAttrConfig>
{
    public int ID;
    public int[] ShenAttrID = [], ShenAttrValue = [], XianAttrID = [], XianAttrValue = [], JiAttrID = [], JiAttrValue = [], LegendAttrID = [],
        LegendAttrValue = [];
}

/// <summary>The rare attributes of equipment, as pairs of attribute and value.</summary>
public static class LegendPropertyUtility
{
    public static void Init() { }

    /// <summary>Fixed attributes of a unique piece; null for all others.</summary>
    public static List<Int2>? GetLegendProFromEquipShen(int itemId) => EquipShenAttrConfig.Get(itemId) is { } row
        ? [.. row.LegendAttrID.Zip(row.LegendAttrValue, static (id, value) => new Int2(id, value))] : null;

    /// <summary>All rare attributes that such a piece can have.</summary>
    public static List<Int2>? GetEquipProperties(int itemId) => GetRow(itemId) is { } kind ? [.. kind.previewValue] : null;
    /// <summary>How many rare attributes one piece gets.</summary>
    public static int GetEquipPropertyCount(int itemId) => GetRow(itemId)?.propertyCount ?? 0;

    static LegendPropertyValueConfig? GetRow(int itemId) => ItemConfig.Get(itemId) is { } item
        ? LegendPropertyValueConfig.Get(item.Type, item.LV, item.ItemColor, item.SuiteiD > 0, item.StarLevel) : null;
}

/// <summary>Divine attributes of unique pieces: attribute, value and grade.</summary>
public static class ShenPropertyUtility
{
    public static void Init() { }

    public static List<Int3>? GetEquipShenProperties(int itemId) => EquipShenAttrConfig.Get(itemId) is { } row
        ? [.. CombineWithGrade(row.ShenAttrID, row.ShenAttrValue, 1), .. CombineWithGrade(row.XianAttrID, row.XianAttrValue, 2),
            .. CombineWithGrade(row.JiAttrID, row.JiAttrValue, 3)] : null;

    static IEnumerable<Int3> CombineWithGrade(int[] ids, int[] values, int grade) => ids.Zip(values, (id, value) => new Int3(id, value, grade));
}

/// <summary>Evolution of unique pieces. Only the server uses this table.</summary>
public class EquipShenEvolveConfig : TableRow<EquipShenEvolveConfig>
{
    public int ID, EvolveID;
    public int[] EvolveNeedItemIDInfo = [];
    public int EvolveNeedSuitCount, EvolveNeedEquipID;
}
