using Vexal.UI;

// Use limits of items, and the order in which elixirs should be used.
public partial class PackModel
{
    /// <summary>Type of elixirs that are made with alchemy.</summary>
    const int AlchemyType = 2;

    readonly Dictionary<int, int> itemDayUseCntDict = [], itemSumUseCntDict = [];
    /// <summary>Groups of items that share one use limit.</summary>
    [Tunable("ShareUseCntItem")] List<List<int>> sharedUseCountItems { get; set; } = [];
    public List<AttrFruitConfig> makeDruglist { get; private set; } = [];

    public bool TryGetShareNumItem(int itemId, out List<int> ids)
    {
        var group = sharedUseCountItems.Find(one => one.Contains(itemId));
        ids = group ?? [];
        return group is not null;
    }

    public int GetItemUsedTimesToday(int itemId) => GetUses(itemDayUseCntDict, itemId);
    public int GetItemTotalUsedTimes(int itemId) => GetUses(itemSumUseCntDict, itemId);

    int GetUses(Dictionary<int, int> counts, int itemId) =>
        TryGetShareNumItem(itemId, out var ids) ? ids.Sum(id => counts.GetValueOrDefault(id)) : counts.GetValueOrDefault(itemId);

    /// <summary>True if a limit prevents the whole stack from being used now.</summary>
    /// <param name="count">How many can be used.</param>
    public bool IsReachUseLimit(string guid, out ulong count)
    {
        count = 0;
        if (GetItemByGuid(guid) is not { config: { } row } item) return false;
        int usable = Math.Min(item.count, GetUsesLeft(row));
        count = (ulong)usable;
        return usable < item.count;
    }

    /// <summary>Remaining uses within the daily and the lifetime limit; never negative.</summary>
    internal int GetUsesLeft(ItemConfig row)
    {
        int left = row.MaxSkillCnt >= 1 ? row.MaxSkillCnt - GetItemUsedTimesToday(row.ID) : int.MaxValue;
        if (AttrFruitConfig.Get(row.ID) is { } fruit)
        {
            int limit = fruit.FuncID == AlchemyType ? alchemyModel.GetAlchemyDrugUseLimit(row.ID) : fruit.basicUseLimit;
            left = Math.Min(left, limit - GetItemTotalUsedTimes(row.ID));
        }
        return Math.Max(left, 0);
    }

    /// <summary>
    /// How many more of an item the hero can ever use, besides those in his bag. The store doesn't sell what would be left over.
    /// </summary>
    internal int GetLifetimeUsesLeft(ItemConfig row)
    {
        int? left = row.Type switch
        {
            ItemTypes.MountTreat or ItemTypes.PetTreat when AttrFruitConfig.Get(row.ID) is { } boost =>
                boost.basicUseLimit - GetItemTotalUsedTimes(row.ID),
            ItemTypes.MountUnlock => HorseConfig.GetValues()
                .Where(mount => mount.UnlockItemID == row.ID && !MountModel.Instance.IsHorseUnlock(mount.HorseID))
                .Sum(static mount => mount.UnlockItemCnt),
            ItemTypes.PetUnlock => PetInfoConfig.GetValues()
                .Where(pet => pet.UnLockNeedItemID == row.ID && !PetModel.Instance.IsPetUnlock(pet.ID))
                .Sum(static pet => pet.UnLockNeedItemCnt),
            ItemTypes.Recipe => AlchemyConfig.GetValues().Count(recipe => recipe.LearnNeedItemID == row.ID && !alchemyModel.IsGraspRecipe(recipe.ID)),
            _ => null,
        };
        return left is { } uses ? Math.Max(0, uses - GetItemCountByID(PackType.Item, row.ID, true)) : int.MaxValue;
    }

    public bool CheckIsDrugById(int itemId) => makeDruglist.Exists(drug => drug.ID == itemId);

    public bool IsReachMaxUseDrug(AttrFruitConfig? fruit)
    {
        if (fruit is null) return false;
        if (fruit.FuncID == AlchemyType && alchemyModel.TryGetAlchemyUseLimit(fruit.ID, out var limit)) return limit!.IsReachLimit();
        return GetItemTotalUsedTimes(fruit.ID) >= fruit.basicUseLimit;
    }

    bool IsInBag(AttrFruitConfig? fruit) => fruit is not null && GetItemCountByID(PackType.Item, fruit.ID, true) > 0;
    public bool IsHaveDrugUse(AttrFruitConfig? fruit) => !IsReachMaxUseDrug(fruit) && IsInBag(fruit);
    [PublicApi] public bool IsHaveDrugRecycle(AttrFruitConfig? fruit) => IsReachMaxUseDrug(fruit) && IsInBag(fruit);

    /// <summary>All elixirs. Those that the hero can use now come first, in the recommended order.</summary>
    [PublicApi] public List<AttrFruitConfig> GetDrugOrderByCnt() =>
    [
        .. makeDruglist.Where(IsHaveDrugUse).OrderBy(static drug => ItemConfig.Get(drug.ID)?.RealmLimit)
            .ThenBy(static drug => ItemConfig.Get(drug.ID)?.LV),
        .. makeDruglist.Where(drug => !IsHaveDrugUse(drug)).OrderBy(IsInBag).ThenBy(IsReachMaxUseDrug),
    ];
}
