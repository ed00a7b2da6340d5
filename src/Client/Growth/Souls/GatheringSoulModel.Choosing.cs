namespace Vexal.UI;

// Which souls fit into which hole, the best souls, and the order of the pack.
public partial class GatheringSoulModel
{
    /// <summary>Pack indexes in display order. Souls that would make the hero stronger now come first, and are also in topBestSoulIndexs.</summary>
    public List<int> packIndexs { get; } = [];
    public List<int> topBestSoulIndexs { get; } = [];

    internal static GatherSoulItem? GetPackSoul(int index) => Packs.TryGetItem(PackType.GatherSoul, index, out GatherSoulItem? soul) ? soul : null;

    /// <summary>
    /// Returns whether a soul from the pack can be placed in the hole. It may share attributes with the soul that it replaces there.
    /// </summary>
    public bool SatisfyEquipSoul(GatherSoulItem item, int hole, out int error)
    {
        error = 0;
        if (item.placeType != GatherSoulItem.InPack) return false;
        error = Rules.GetError(item.id, hole, PlayerDatas.Instance.baseData.LV, GetEquippedId);
        if (error == SoulRules.DuplicateAttribute && IsSamePropertyCompareHole(hole, item)) error = 0;
        return error == 0;
    }

    public bool SatisfyEquipSoul(GatherSoulItem item, int hole) => SatisfyEquipSoul(item, hole, out _);
    public bool IsSamePropertyCompareHole(int hole, GatherSoulItem item) => TryGetItem(hole, out var worn) && worn.ExistSameProperty(item.id);
    /// <summary>First other hole whose soul shares an attribute with this one, or -1 for none.</summary>
    public int IsSamePropertyCompareHoles(int exclude, GatherSoulItem item) => Rules.FindSimilarHole(item.id, exclude, GetEquippedId);

    /// <summary>Finds the hole whose soul shares an attribute with this one and would be replaced.</summary>
    public bool SatisfyReplace(GatherSoulItem item, out int hole)
    {
        var similar = EquippedSouls.FirstOrDefault(worn => worn.gatherSoulType == item.gatherSoulType && worn.ExistSameProperty(item.id));
        hole = similar?.index ?? 0;
        return similar is not null;
    }

    /// <summary>Returns whether the soul is listed as a replacement for the one in the hole.</summary>
    public bool SatisfyReplace(int hole, GatherSoulItem item) => item.itemType != SoulRules.Essence && TryGetItem(hole, out var worn)
        && item.itemType == worn.itemType
        && (IsSamePropertyCompareHoles(hole, item) < 0 || worn.ExistSameProperty(item.id) && CountAttributes(item) > CountAttributes(worn));

    int CountAttributes(GatherSoulItem item) => Rules.GetAttributes(item.id).Length;

    /// <summary>
    /// Returns whether the soul is listed for an empty hole. For the core hole, other souls with the same attribute are removed first.
    /// </summary>
    bool CanPlace(GatherSoulItem item, int hole) =>
        SatisfyEquipSoul(item, hole, out int error) || error == SoulRules.DuplicateAttribute && hole == coreHole;

    public bool ContainsEquipSoul(int hole) => PackSouls.Any(soul => CanPlace(soul, hole));
    public bool TryGetSatisfyEquipSouls(int hole, List<GatherSoulItem> equipList) => Collect(equipList, soul => CanPlace(soul, hole));
    public bool TryGetSatisfyReplaceSouls(int hole, List<GatherSoulItem> replaceList) => Collect(replaceList, soul => SatisfyReplace(hole, soul));

    static bool Collect(List<GatherSoulItem> list, Func<GatherSoulItem, bool> fits)
    {
        list.Clear();
        list.AddRange(PackSouls.Where(fits));
        return list.Count > 0;
    }

    /// <summary>Returns whether no other soul with the same attribute has a higher quality.</summary>
    public bool IsBestSoul(GatherSoulItem item, int excludePlaceType, int excludeIndex) =>
        !EquippedSouls.Concat(PackSouls.Where(static soul => soul.gatherSoulType != GatherSoulType.Essence))
            .Any(other => (other.placeType, other.index) != (excludePlaceType, excludeIndex) && other.itemColor > item.itemColor
                && other.ExistSameProperty(item.id));

    /// <summary>Sorts by number of attributes, then quality, then importance for the hero's job.</summary>
    public int CommonSort(GatherSoulItem a, GatherSoulItem b) =>
        (CountAttributes(b), b.itemColor, GetSortRank(a)).CompareTo((CountAttributes(a), a.itemColor, GetSortRank(b)));

    int GetSortRank(GatherSoulItem soul) => GetPropertyHighestSort(Rules.GetAttributes(soul.id));

    /// <summary>Sorts by kind, then like <see cref="CommonSort"/>, then by level.</summary>
    public int CommonSort2(GatherSoulItem a, GatherSoulItem b)
    {
        int typeOrder = a.gatherSoulType.CompareTo(b.gatherSoulType);
        if (typeOrder != 0) return typeOrder;
        int common = a.gatherSoulType == GatherSoulType.Essence ? b.itemColor.CompareTo(a.itemColor) : CommonSort(a, b);
        return common != 0 ? common : b.level.CompareTo(a.level);
    }

    /// <summary>Keeps only the best of those souls that share an attribute. Of equal souls, the first stays.</summary>
    public static List<GatherSoulItem> JustSelectBest(IReadOnlyList<GatherSoulItem> souls)
    {
        var dropped = new HashSet<GatherSoulItem>();
        for (int i = 0; i < souls.Count; i++)
            for (int j = i + 1; j < souls.Count && !dropped.Contains(souls[i]); j++)
                if (!dropped.Contains(souls[j]) && souls[i].ExistSameProperty(souls[j].id))
                    dropped.Add(souls[i].Compare(souls[j]) < 0 ? souls[i] : souls[j]);
        return [.. souls.Where(soul => !dropped.Contains(soul))];
    }

    internal static Comparer<GatherSoulItem> CreateComparer(Comparison<GatherSoulItem> order) => Comparer<GatherSoulItem>.Create(order);

    void RefreshGatherSoulPack()
    {
        var best = JustSelectBest(FindSoulsForEmptyHoles());
        if (best.Count == 0)
            best = JustSelectBest([.. PackSouls.Where(soul => SatisfyReplace(soul, out int hole) && soul.Compare(gatherSoulHoleDict[hole]) > 0)]);
        topBestSoulIndexs.Clear();
        topBestSoulIndexs.AddRange(best.Select(static soul => soul.index));
        packIndexs.Clear();
        packIndexs.AddRange(best.Order(CreateComparer(CommonSort)).Concat(PackSouls.Except(best).Order(CreateComparer(CommonSort2)))
            .Select(static soul => soul.index));
        Signals.RaiseEach(gatherSoulPackRefresh);
    }

    /// <summary>Souls that fit into an empty hole. Holes of the same type accept the same souls, so only one of each type is checked.</summary>
    List<GatherSoulItem> FindSoulsForEmptyHoles() =>
        [.. EmptyHoles.DistinctBy(hole => Rules.Holes[hole].Type).SelectMany(hole => PackSouls.Where(soul => SatisfyEquipSoul(soul, hole))).Distinct()];
}
