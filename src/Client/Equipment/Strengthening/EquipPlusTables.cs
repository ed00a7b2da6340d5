/// <summary>How far places of a type can be strengthened in a set.</summary>
public class ItemPlusMaxConfig : TableRow<ItemPlusMaxConfig>, IConfigPostProcess
{
    public int id, EquipType, equipLevel, levelMax;

    static readonly Dictionary<Int2, ItemPlusMaxConfig> caps = [];

    public void OnConfigParseCompleted() => caps[new(EquipType, equipLevel)] = this;
    public static ItemPlusMaxConfig? GetStrengthMaxLV(int type, int equipLevel) => caps.GetValueOrDefault(new(type, equipLevel));
}

/// <summary>What a set gives once all eight places of its suit have reached a level of strengthening.</summary>
public class ItemPlusMasterConfig : TableRow<ItemPlusMasterConfig>, IConfigPostProcess
{
    public int ID, ClassLV, MasterPlusLV;
    public int[] MasterPlusAttrID = [], MasterPlusAttrValue = [];
    /// <summary>The light around the hero; in windows so large, in percent, and so high, in hundredths.</summary>
    public int effect, uiScale, offsetY;

    static readonly Dictionary<int, SortedDictionary<int, ItemPlusMasterConfig>> sets = [];

    public void OnConfigParseCompleted()
    {
        if (!sets.TryGetValue(ClassLV, out var masters)) sets[ClassLV] = masters = [];
        masters[MasterPlusLV] = this;
    }

    /// <summary>In the order of their levels; none for a set without masters.</summary>
    public static SortedDictionary<int, ItemPlusMasterConfig>? GetMasters(int classLV) => sets.GetValueOrDefault(classLV);
    public static ItemPlusMasterConfig? TryGetMasterInfo(int classLV, int masterPlusLV) => GetMasters(classLV)?.GetValueOrDefault(masterPlusLV);

    /// <summary>The one after the present one; the first when there is no present one.</summary>
    public static ItemPlusMasterConfig? TryGetNextMaster(int classLV, int masterPlusLV)
    {
        if (GetMasters(classLV) is not { } masters) return null;
        return masters.ContainsKey(masterPlusLV) ? masters.Values.FirstOrDefault(row => row.MasterPlusLV > masterPlusLV) : masters.Values.First();
    }
}

/// <summary>What all strengthening together gives. Only the server reads it.</summary>
public class ItemPlusSumAttrConfig : TableRow<ItemPlusSumAttrConfig>
{
    public int countNeed;
    public int[] attType = [], attValue = [];
}

/// <summary>At some levels a place must be woken before it can be strengthened on.</summary>
public class EquipPlusEvolveConfig : TableRow<EquipPlusEvolveConfig>, IConfigPostProcess
{
    public int ID, EquipPlace, EvolveLV, NeedPlusLV;
    /// <summary>Pairs with "_" between thing and count, "|" between pairs.</summary>
    public string CostItem = "", Attr = "";

    static readonly Dictionary<Int2, EquipPlusEvolveConfig> steps = [];

    public void OnConfigParseCompleted() => steps.TryAdd(new(EquipPlace, EvolveLV), this);
    public static EquipPlusEvolveConfig? GetEquipPlaceAndEvolveLV(int place, int evolveLevel) => steps.GetValueOrDefault(new(place, evolveLevel));
}
