/// <summary>Material for the next star of a slot, and the attributes that its stars give.</summary>
public partial class EquipStarConfig : TableRow<EquipStarConfig>, IConfigPostProcess
{
    public int ID, Level, EquipPlace, Star;
    public int[] CostEquipPlace;
    public int IsJobLimit;
    public int[] CostEquipColor;
    public int CostEquipCnt, UnSuitRate, SuitRate;
    public Int2 CostItemDict;
    public Int2[] StarAttrInfo, BaseAttrInfo;

    static readonly Dictionary<Int2, List<EquipStarConfig>> rowsBySlot = [];

    public void OnConfigParseCompleted()
    {
        if (!rowsBySlot.TryGetValue(new(Level, EquipPlace), out var rows)) rowsBySlot[new(Level, EquipPlace)] = rows = [];
        rows.Add(this);
    }

    /// <summary>All stars of a slot, in the order of the table.</summary>
    public static List<EquipStarConfig>? GetConfigs(int level, int equipPlace) => rowsBySlot.GetValueOrDefault(new(level, equipPlace));
    public static EquipStarConfig? Get(int level, int equipPlace, int star) => GetConfigs(level, equipPlace)?.Find(row => row.Star == star);
}
