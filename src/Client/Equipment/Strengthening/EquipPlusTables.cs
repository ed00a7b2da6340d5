/// <summary>Highest strengthening level by slot type and equipment level.</summary>
public class ItemPlusMaxConfig : TableRow<ItemPlusMaxConfig>, IConfigPostProcess
{
    public int id, EquipType, equipLevel, levelMax;

    static readonly Dictionary<Int2, ItemPlusMaxConfig> caps = [];

    public void OnConfigParseCompleted() => caps[new(EquipType, equipLevel)] = this;
    public static ItemPlusMaxConfig? GetStrengthMaxLV(int type, int equipLevel) => caps.GetValueOrDefault(new(type, equipLevel));
}

/// <summary>Bonus of a set when all eight suit slots have reached a strengthening level.</summary>
public class ItemPlusMasterConfig : TableRow<ItemPlusMasterConfig>, IConfigPostProcess
{
    public int ID, ClassLV, MasterPlusLV;
    public int[] MasterPlusAttrID = [], MasterPlusAttrValue = [];
    /// <summary>Effect around the hero's model. In windows, uiScale is its size in percent and offsetY its height in hundredths.</summary>
    public int effect, uiScale, offsetY;

    static readonly Dictionary<int, SortedDictionary<int, ItemPlusMasterConfig>> mastersByEquipLevel = [];

    public void OnConfigParseCompleted()
    {
        if (!mastersByEquipLevel.TryGetValue(ClassLV, out var masters)) mastersByEquipLevel[ClassLV] = masters = [];
        masters[MasterPlusLV] = this;
    }

    /// <summary>By required level, ascending; null for a set without such bonuses.</summary>
    public static SortedDictionary<int, ItemPlusMasterConfig>? GetMasters(int classLV) => mastersByEquipLevel.GetValueOrDefault(classLV);
    public static ItemPlusMasterConfig? TryGetMasterInfo(int classLV, int masterPlusLV) => GetMasters(classLV)?.GetValueOrDefault(masterPlusLV);

    /// <summary>The bonus after the given one, or the first if the given one doesn't exist.</summary>
    public static ItemPlusMasterConfig? TryGetNextMaster(int classLV, int masterPlusLV)
    {
        if (GetMasters(classLV) is not { } masters) return null;
        return masters.ContainsKey(masterPlusLV) ? masters.Values.FirstOrDefault(row => row.MasterPlusLV > masterPlusLV) : masters.Values.First();
    }
}

/// <summary>Bonus for the total strengthening of all slots. Only the server uses this table.</summary>
public class ItemPlusSumAttrConfig : TableRow<ItemPlusSumAttrConfig>
{
    public int countNeed;
    public int[] attType = [], attValue = [];
}

/// <summary>At certain strengthening levels, a slot must be evolved before it can be strengthened further.</summary>
public class EquipPlusEvolveConfig : TableRow<EquipPlusEvolveConfig>, IConfigPostProcess
{
    public int ID, EquipPlace, EvolveLV, NeedPlusLV;
    /// <summary>Pairs of id and value: "_" separates id and value, "|" separates pairs.</summary>
    public string CostItem = "", Attr = "";
    public Dictionary<int, int> Costs => field ??= ConfigParse.GetDic<int, int>(CostItem) ?? [];
    public Dictionary<int, double> Attributes => field ??= ConfigParse.GetDic<int, double>(Attr) ?? [];

    static readonly Dictionary<Int2, EquipPlusEvolveConfig> steps = [];

    public void OnConfigParseCompleted() => steps.TryAdd(new(EquipPlace, EvolveLV), this);
    public static EquipPlusEvolveConfig? GetEquipPlaceAndEvolveLV(int place, int evolveLevel) => steps.GetValueOrDefault(new(place, evolveLevel));
}
