namespace Vexal.UI;

// Which soul may go where, which ones are the best, and how the pack lies.
public partial class GatheringSoulModel
{
    /// <summary>Places of the pack as it is shown: first those that would make the hero stronger at once.</summary>
    public List<int> packIndexs { get; } = [];
    public List<int> topBestSoulIndexs { get; } = [];

    internal static GatherSoulItem? InPack(int index) => Packs.TryGetItem(PackType.GatherSoul, index, out GatherSoulItem? soul) ? soul : null;

    /// <summary>Whether a soul of the pack may be set into the hole, in the place of one that does the same.</summary>
    public bool SatisfyEquipSoul(GatherSoulItem item, int hole, out int error)
    {
        error = 0;
        if (item.placeType != GatherSoulItem.InPack) return false;
        error = Rules.Refusal(item.id, hole, PlayerDatas.Instance.baseData.LV, WornIn);
        if (error == SoulRules.SharesAttribute && IsSamePropertyCompareHole(hole, item)) error = 0;
        return error == 0;
    }

    public bool SatisfyEquipSoul(GatherSoulItem item, int hole) => SatisfyEquipSoul(item, hole, out _);
    public bool IsSamePropertyCompareHole(int hole, GatherSoulItem item) => TryGetItem(hole, out var worn) && worn.ExistSameProperty(item.id);
    /// <summary>The first other hole whose soul shares an attribute with it; -1 for none.</summary>
    public int IsSamePropertyCompareHoles(int exclude, GatherSoulItem item) => Rules.HoleLike(item.id, exclude, WornIn);

    /// <summary>The hole whose soul it would take the place of.</summary>
    public bool SatisfyReplace(GatherSoulItem item, out int hole)
    {
        var like = Worn.FirstOrDefault(worn => worn.gatherSoulType == item.gatherSoulType && worn.ExistSameProperty(item.id));
        hole = like?.index ?? 0;
        return like is not null;
    }

    /// <summary>Whether it is offered in the place of the soul there.</summary>
    public bool SatisfyReplace(int hole, GatherSoulItem item) => item.itemType != SoulRules.Essence && TryGetItem(hole, out var worn)
        && item.itemType == worn.itemType
        && (IsSamePropertyCompareHoles(hole, item) < 0 || worn.ExistSameProperty(item.id) && CountOf(item) > CountOf(worn));

    int CountOf(GatherSoulItem item) => Rules.AttributesOf(item.id).Length;

    /// <summary>It is offered for an empty hole. For a house those leave their rooms who do the same.</summary>
    bool MayLive(GatherSoulItem item, int hole) =>
        SatisfyEquipSoul(item, hole, out int error) || error == SoulRules.SharesAttribute && hole == coreHole;

    public bool ContainsEquipSoul(int hole) => Pack.Any(soul => MayLive(soul, hole));
    public bool TryGetSatisfyEquipSouls(int hole, List<GatherSoulItem> equipList) => Collect(equipList, soul => MayLive(soul, hole));
    public bool TryGetSatisfyReplaceSouls(int hole, List<GatherSoulItem> replaceList) => Collect(replaceList, soul => SatisfyReplace(hole, soul));

    static bool Collect(List<GatherSoulItem> list, Func<GatherSoulItem, bool> fits)
    {
        list.Clear();
        list.AddRange(Pack.Where(fits));
        return list.Count > 0;
    }

    /// <summary>Nobody who does the same is of a better quality.</summary>
    public bool IsBestSoul(GatherSoulItem item, int excludePlaceType, int excludeIndex) =>
        !Worn.Concat(Pack.Where(static soul => soul.gatherSoulType != GatherSoulType.Essence))
            .Any(other => (other.placeType, other.index) != (excludePlaceType, excludeIndex) && other.itemColor > item.itemColor
                && other.ExistSameProperty(item.id));

    /// <summary>Those that do more first, then the better ones, then what matters to the hero's job.</summary>
    public int CommonSort(GatherSoulItem a, GatherSoulItem b) => (CountOf(b), b.itemColor, RankOf(a)).CompareTo((CountOf(a), a.itemColor, RankOf(b)));

    int RankOf(GatherSoulItem soul) => GetPropertyHighestSort(Rules.AttributesOf(soul.id));

    /// <summary>By kind, and the further ones first at last.</summary>
    public int CommonSort2(GatherSoulItem a, GatherSoulItem b)
    {
        int kinds = a.gatherSoulType.CompareTo(b.gatherSoulType);
        if (kinds != 0) return kinds;
        int common = a.gatherSoulType == GatherSoulType.Essence ? b.itemColor.CompareTo(a.itemColor) : CommonSort(a, b);
        return common != 0 ? common : b.level.CompareTo(a.level);
    }

    /// <summary>Of souls that do the same only the best one stays, and of equal ones the first.</summary>
    public static List<GatherSoulItem> JustSelectBest(IReadOnlyList<GatherSoulItem> souls)
    {
        var dropped = new HashSet<GatherSoulItem>();
        for (int i = 0; i < souls.Count; i++)
            for (int j = i + 1; j < souls.Count && !dropped.Contains(souls[i]); j++)
                if (!dropped.Contains(souls[j]) && souls[i].ExistSameProperty(souls[j].id))
                    dropped.Add(souls[i].Compare(souls[j]) < 0 ? souls[i] : souls[j]);
        return [.. souls.Where(soul => !dropped.Contains(soul))];
    }

    internal static Comparer<GatherSoulItem> By(Comparison<GatherSoulItem> order) => Comparer<GatherSoulItem>.Create(order);

    void RefreshGatherSoulPack()
    {
        var best = JustSelectBest(ForEmptyHoles());
        if (best.Count == 0)
            best = JustSelectBest([.. Pack.Where(soul => SatisfyReplace(soul, out int hole) && soul.Compare(gatherSoulHoleDict[hole]) > 0)]);
        topBestSoulIndexs.Clear();
        topBestSoulIndexs.AddRange(best.Select(static soul => soul.index));
        packIndexs.Clear();
        packIndexs.AddRange(best.Order(By(CommonSort)).Concat(Pack.Except(best).Order(By(CommonSort2))).Select(static soul => soul.index));
        Signals.RaiseEach(gatherSoulPackRefresh);
    }

    /// <summary>One hole of each kind tells what all of them take.</summary>
    List<GatherSoulItem> ForEmptyHoles() =>
        [.. EmptyHoles.DistinctBy(hole => Rules.Holes[hole].Type).SelectMany(hole => Pack.Where(soul => SatisfyEquipSoul(soul, hole))).Distinct()];
}
