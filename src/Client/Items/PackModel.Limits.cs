using Vexal.UI;

// How often things can be used, and which elixirs the hero should drink next.
public partial class PackModel
{
    /// <summary>Elixirs that are made in a stove.</summary>
    const int Alchemised = 2;

    readonly Dictionary<int, int> itemDayUseCntDict = [], itemSumUseCntDict = [];
    /// <summary>Things that share one count of uses.</summary>
    [Tunable("ShareUseCntItem")] List<List<int>> sharedUseCountItems { get; set; } = [];
    public List<AttrFruitConfig> makeDruglist { get; private set; } = [];

    public bool TryGetShareNumItem(int itemId, out List<int> ids)
    {
        var group = sharedUseCountItems.Find(one => one.Contains(itemId));
        ids = group ?? [];
        return group is not null;
    }

    public int GetItemUsedTimesToday(int itemId) => Uses(itemDayUseCntDict, itemId);
    public int GetItemTotalUsedTimes(int itemId) => Uses(itemSumUseCntDict, itemId);

    int Uses(Dictionary<int, int> counts, int itemId) =>
        TryGetShareNumItem(itemId, out var ids) ? ids.Sum(id => counts.GetValueOrDefault(id)) : counts.GetValueOrDefault(itemId);

    /// <summary>Whether a limit keeps part of the stack from being used now.</summary>
    /// <param name="count">How many can be used.</param>
    public bool IsReachUseLimit(string guid, out ulong count)
    {
        count = 0;
        if (GetItemByGuid(guid) is not { config: { } row } item) return false;
        int left = item.count, id = (int)item.itemId;
        if (row.MaxSkillCnt >= 1) left = Math.Min(left, row.MaxSkillCnt - GetItemUsedTimesToday(id));
        if (AttrFruitConfig.Get(id) is { } fruit) left = Math.Min(left, UseLimit(fruit) - GetItemTotalUsedTimes(id));
        left = Math.Max(left, 0);
        count = (ulong)left;
        return left < item.count;
    }

    /// <summary>In the whole life of the hero.</summary>
    internal int UseLimit(AttrFruitConfig fruit) => fruit.FuncID == Alchemised ? alchemyModel.GetAlchemyDrugUseLimit(fruit.ID) : fruit.basicUseLimit;

    public bool CheckIsDrugById(int itemId) => makeDruglist.Exists(drug => drug.ID == itemId);

    public bool IsReachMaxUseDrug(AttrFruitConfig? fruit)
    {
        if (fruit is null) return false;
        if (fruit.FuncID == Alchemised && alchemyModel.TryGetAlchemyUseLimit(fruit.ID, out var limit)) return limit!.IsReachLimit();
        return GetItemTotalUsedTimes(fruit.ID) >= fruit.basicUseLimit;
    }

    bool IsHeld(AttrFruitConfig? fruit) => fruit is not null && GetItemCountByID(PackType.Item, fruit.ID, true) > 0;
    public bool IsHaveDrugUse(AttrFruitConfig? fruit) => !IsReachMaxUseDrug(fruit) && IsHeld(fruit);
    public bool IsHaveDrugRecycle(AttrFruitConfig? fruit) => IsReachMaxUseDrug(fruit) && IsHeld(fruit);

    /// <summary>All elixirs: first those that the hero can drink now, in the order in which he should; then those that he lacks.</summary>
    public List<AttrFruitConfig> GetDrugOrderByCnt() =>
    [
        .. makeDruglist.Where(IsHaveDrugUse).OrderBy(static drug => ItemConfig.Get(drug.ID)?.RealmLimit).ThenBy(static drug => ItemConfig.Get(drug.ID)?.LV),
        .. makeDruglist.Where(drug => !IsHaveDrugUse(drug)).OrderBy(IsHeld).ThenBy(IsReachMaxUseDrug),
    ];
}
