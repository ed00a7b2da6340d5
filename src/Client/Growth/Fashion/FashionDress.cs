namespace Vexal.UI;

/// <summary>A piece of fashion with the item that each job wears, and the cost and attributes of each star.</summary>
public class FashionDress
{
    public readonly int id, requireLevelUpItem, maxLevel, equipPlace, fashionDressType;
    /// <summary>Item ids by job, starting with job 1.</summary>
    public readonly List<int> equipItems;
    /// <summary>Material needed for each star, counted from the previous star.</summary>
    public readonly List<int> requireLevelUpCounts;
    public readonly Dictionary<int, Dictionary<int, int>> propertys;

    public FashionDress(FashionDressConfig row)
    {
        id = row.CoatID;
        requireLevelUpItem = row.UnlockItemID;
        maxLevel = row.MaxLV;
        fashionDressType = row.type;
        (equipItems, requireLevelUpCounts) = ([.. row.EquipItemID], [.. row.CostItemCnt]);
        equipPlace = ItemConfig.Get(equipItems.FirstOrDefault())?.EquipPlace ?? 0;
        propertys = row.AttributesByStar;
    }

    /// <param name="job">Job number, or 0 for the hero's own job.</param>
    public int GetEquipItemId(int job) => equipItems.ElementAtOrDefault((job == 0 ? PlayerDatas.Instance.baseData.Job : job) - 1);
    public int GetLevelUpRequireCount(int level) => requireLevelUpCounts.ElementAtOrDefault(level);

    public bool TryGetProperty(int level, out Dictionary<int, int> map)
    {
        bool exists = propertys.TryGetValue(level, out var found);
        map = found ?? [];
        return exists;
    }
}
