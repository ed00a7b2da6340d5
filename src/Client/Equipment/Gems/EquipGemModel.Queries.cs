namespace Vexal.UI;

// Queries about gems and sockets for other classes.
public partial class EquipGemModel
{
    public bool IsEquipGemHoleOpen(int level, int place, int hole) => Packs.GetItemByGuid(Sets.GetEquip(new(level, place))) is not null
        && IsGemHoleOpen(hole, EquipModel.starModel.GetEquipStarLevel(new(level, place)), PlayerDatas.Instance.baseData.VIPLv);

    public bool IsEquipGemHoleOpen(int packIndex, int hole) =>
        EquipPlaceMapConfig.Get(packIndex) is { } row && IsEquipGemHoleOpen(row.LV, row.EquipPlace, hole);
    /// <summary>Without a VIP level, only the stars are checked.</summary>
    public bool IsGemHoleOpen(int hole, int starLevel, int vipLevel = int.MaxValue) =>
        !TryGetGemHoleCondition(hole, out var condition) || condition.IsMet(starLevel, vipLevel);
    public bool TryGetGemHoleCondition(int hole, out GemHoleCondition condition) => m_GemHoleConditions.TryGetValue(hole, out condition);
    public bool TryGetEquipGems(int packIndex, out int[]? gems) => m_EquipGems.TryGetValue(packIndex, out gems);
    public bool TryGetEquipGems(int level, int place, out int[]? gems) => TryGetEquipGems(EquipPlaceMapConfig.GetServerPlace(level, place), out gems);
    public bool TryGetEquipGem(int level, int place, int hole, out int equipGem) =>
        (equipGem = TryGetEquipGems(level, place, out var gems) ? gems!.ElementAtOrDefault(hole) : 0) != 0;

    public bool TryGetGemTypes(int place, out List<int>? types) => m_EquipGemTypes.TryGetValue(place, out types);
    public bool TryGetGemType(int type, out GemType gemType) => m_GemTypes.TryGetValue(type, out gemType);
    /// <summary>Equipment slots that can hold gems.</summary>
    public ICollection<int> GetMosaicEquipPlaces() => m_EquipGemTypes.Keys;

    public int GetGemLevel(int itemId) => ItemConfig.Get(itemId)?.EffectValueB1 ?? 0;
    public int GetAllGemsLevel() => m_EquipGems.Values.Sum(gems => gems.Sum(GetGemLevel));
    public bool IsEquipGemMaxLevel(int id) =>
        ItemConfig.Get(id) is not { } gem || !TryGetGemType(gem.EffectValueA1, out var type) || gem.EffectValueB1 >= type.maxLevel;
    public ItemConfig? GetNextLevelConfig(int id) =>
        IsEquipGemMaxLevel(id) ? null : ItemConfig.GetGemDataByLevelAndType(GetGemLevel(id) + 1, ItemConfig.Get(id)!.EffectValueA1);

    static IEnumerable<int> AllHoles => Enumerable.Range(0, EQUIPGEM_HOLE_COUNT);
    bool IsEmptyHole(int level, int place, int hole) => IsEquipGemHoleOpen(level, place, hole) && !TryGetEquipGem(level, place, hole, out _);
    public int GetEmptyGemHoleCount(int level, int place) => AllHoles.Count(hole => IsEmptyHole(level, place, hole));
    [PublicApi]
    public int GetUnlockEquipSlotCount(int level) =>
        Sets.GetEquipSet(level) is { unLocked: true } set ? GetMosaicEquipPlaces().Count(set.IsSlotUnLocked) : 0;

    IEnumerable<ItemModel> FindInBag(int type) =>
        TryGetGemType(type, out var gemType)
            ? (Packs.GetItems(PackType.Item, gemType.filterParams) ?? []).Where(item => item.config?.EffectValueA1 == type) : [];

    /// <summary>Guids of the gems in the bag that fit into the slot; null if the slot takes no gems.</summary>
    public List<string>? GetSatisfyEquipGemGuids(int place) =>
        TryGetGemTypes(place, out var types) ? [.. types!.SelectMany(FindInBag).Select(static item => item.guid)] : null;
    public int GetGemCount(int type, int level) => FindInBag(type).Where(item => item.config!.EffectValueB1 == level).Sum(static item => item.count);
    public int GetSameLevelGemCount(int type, int level) => GetGemCount(type, level);
    public int GetBetterGemCount(int type, int level) =>
        FindInBag(type).Where(item => item.config!.EffectValueB1 > level).Sum(static item => item.count);

    /// <summary>All sockets that accept the gem type, set by set.</summary>
    IEnumerable<Int3> GetHolesForType(int type, IEnumerable<int> sets) => from level in sets
        from place in m_EquipGemTypes.Where(one => one.Value.Contains(type))
            .Select(static one => one.Key) from hole in AllHoles select new Int3(level, place, hole);

    public int GetSameTypeEmptyUnlockHole(List<int> equipSets, int type) =>
        GetHolesForType(type, equipSets).Count(one => IsEmptyHole(one.x, one.y, one.z));

    /// <summary>True if the first open socket for this gem type is empty or holds a weaker gem. Other sockets don't count.</summary>
    public bool IsBetterGem(int itemId)
    {
        if (ItemConfig.Get(itemId) is not { } gem) return false;
        foreach (var hole in GetHolesForType(gem.EffectValueA1, cacheEquipSets))
            if (IsEquipGemHoleOpen(hole.x, hole.y, hole.z)) return !TryGetEquipGem(hole.x, hole.y, hole.z, out int currentGem)
                || gem.EffectValueB1 > GetGemLevel(currentGem);
        return false;
    }

    /// <summary>Equipment level and slot where the gem should be used; (0, 0) for none.</summary>
    public Int2 TryGotoUseGem(int itemId)
    {
        if (ItemConfig.Get(itemId) is not { } gem) return default;
        var open = GetHolesForType(gem.EffectValueA1, cacheEquipSets).Where(one => IsEquipGemHoleOpen(one.x, one.y, one.z)).ToList();
        var best = open.Find(one => !TryGetEquipGem(one.x, one.y, one.z, out int currentGem) || GetGemLevel(currentGem) < gem.EffectValueB1);
        if (best == default) best = open.FirstOrDefault();
        return new(best.x, best.y);
    }

    static int GetStorePrice(int item) => StoreConfig.GetStoreCfg(item, 1, 0)?.MoneyNumber ?? 0;

    public int GetGemComposeCost(int type, int level) => !TryGetGemType(type, out var gemType) ? 0
        : level >= 2 ? gemType.composeCount * GetGemComposeCost(type, level - 1) : gemType.shopItemId == 0 ? 0 : GetStorePrice(gemType.shopItemId);

    /// <summary>Price in diamonds if all material is bought.</summary>
    [PublicApi] public int GetGemLevelUpCost(int type, int level)
    {
        if (!TryGetGemType(type, out var gemType)) return 0;
        int cost = GetGemComposeCost(type, level);
        for (int i = 1; i < level; i++) cost += GetExtraCost(i + 1) << level - 1 - i;
        return cost + GetExtraCost(level + 1);

        int GetExtraCost(int targetLevel) => gemType.composeItems.TryGetValue(targetLevel, out var item) ? GetStorePrice(item.id) * item.count : 0;
    }

    /// <summary>Price in diamonds; 0 if the item can't be bought. Gems that no store sells cost as much as the small gems they are made of.</summary>
    public int GetPrice(int item) =>
        ItemConfig.Get(item) is { } row && TryGetGemType(row.EffectValueA1, out var gemType) && gemType.itemType == row.Type
        ? GetGemComposeCost(row.EffectValueA1, row.EffectValueB1) : GetStorePrice(item);

    /// <summary>Price in diamonds of the missing material.</summary>
    public int GetMissingPrice(Dictionary<int, int[]> needs) => needs.Sum(one => Math.Max(0, one.Value[1] - one.Value[0]) * GetPrice(one.Key));

    /// <summary>Material for the next gem level, down to the smallest gems. By item id: how many the hero has, and how many are needed.</summary>
    /// <param name="makeSrcID">The gem after the upgrade; 0 for none.</param>
    /// <param name="itemID">The gem in the socket.</param>
    public Dictionary<int, int[]> GetComposeNeedGemList(int makeSrcID, int itemID)
    {
        if (ItemConfig.Get(makeSrcID) is not { } next || !TryGetGemType(next.EffectValueA1, out var gemType)) return [];
        static int Owned(int item) => Packs.GetItemCountByID(PackType.Item, item, true);
        return GemItemConfig.GetUpgradeCosts(next.EffectValueB1 - 1, gemType.composeCount,
            level => ItemConfig.GetGemDataByLevelAndType(level, next.EffectValueA1)?.ID ?? 0,
            level => gemType.composeItems.GetValueOrDefault(level), Owned)
            .ToDictionary(static one => one.Key, static one => (int[])[Owned(one.Key), one.Value]);
    }

    /// <summary>Sorts better gems first.</summary>
    public int Compare(string guid, string otherGuid) =>
        Packs.GetItemByGuid(guid)?.config is not { } first || Packs.GetItemByGuid(otherGuid)?.config is not { } second ? 0
        : (second.EffectValueB1, first.ID).CompareTo((first.EffectValueB1, second.ID));
}
