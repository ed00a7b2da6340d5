namespace Vexal.UI;

/// <summary>One piece of clothes: who wears which thing for it, and what each star costs and gives.</summary>
public class FashionDress
{
    public readonly int id, requireLevelUpItem, maxLevel, equipPlace, fashionDressType;
    /// <summary>By job, from 1 on.</summary>
    public readonly List<int> equipItems;
    /// <summary>For each star from the one before it.</summary>
    public readonly List<int> requireLevelUpCounts;
    public readonly Dictionary<int, Dictionary<int, int>> propertys;

    public FashionDress(FashionDressConfig row)
    {
        (id, requireLevelUpItem, maxLevel, fashionDressType) = (row.CoatID, row.UnlockItemID, row.MaxLV, row.type);
        (equipItems, requireLevelUpCounts) = ([.. row.EquipItemID], [.. row.CostItemCnt]);
        equipPlace = ItemConfig.Get(equipItems.FirstOrDefault())?.EquipPlace ?? 0;
        propertys = row.AttributesByStar;
    }

    /// <param name="job">0 is the hero's own.</param>
    public int GetEquipItemId(int job) => equipItems.ElementAtOrDefault((job == 0 ? PlayerDatas.Instance.baseData.Job : job) - 1);
    public int GetLevelUpRequireCount(int level) => requireLevelUpCounts.ElementAtOrDefault(level);

    public bool TryGetProperty(int level, out Dictionary<int, int> map)
    {
        bool any = propertys.TryGetValue(level, out var found);
        map = found ?? [];
        return any;
    }
}
