namespace Vexal.UI;

// Red dots for gems. Only one socket has a dot at a time: an empty one that a gem in the bag fits, otherwise the lowest gem that can be upgraded.
public partial class EquipGemModel
{
    internal const int RootRedpointId = 10602;

    /// <summary>The dots of an equipment slot and its sockets.</summary>
    public class EquipGemRedpoint
    {
        public readonly Redpoint repoint;
        readonly Redpoint[] holeRedpooints, holeInlayRedpoints, holeComposeRedpoints;

        public EquipGemRedpoint(int baseId)
        {
            repoint = CreateRedpoint(baseId);
            (holeRedpooints, holeInlayRedpoints, holeComposeRedpoints) =
                (new Redpoint[EQUIPGEM_HOLE_COUNT], new Redpoint[EQUIPGEM_HOLE_COUNT], new Redpoint[EQUIPGEM_HOLE_COUNT]);
            for (int hole = 0; hole < EQUIPGEM_HOLE_COUNT; hole++)
            {
                holeRedpooints[hole] = CreateRedpoint(repoint.id);
                holeInlayRedpoints[hole] = CreateRedpoint(holeRedpooints[hole].id);
                holeComposeRedpoints[hole] = CreateRedpoint(holeRedpooints[hole].id);
            }
        }

        public void SetInlayRedpoint(int hole, bool inlayable) => Set(GetInlayRedpoint(hole), inlayable);
        public void SetComposeRedpoint(int hole, bool composeAble) => Set(GetComposeRedpoint(hole), composeAble);
        static void Set(Redpoint? point, bool on) { if (point is not null) point.IsOn = on; }
        public Redpoint? GetInlayRedpoint(int hole) => holeInlayRedpoints.ElementAtOrDefault(hole);
        public Redpoint? GetComposeRedpoint(int hole) => holeComposeRedpoints.ElementAtOrDefault(hole);
        public Redpoint? GetHoleRedpoint(int hole) => holeRedpooints.ElementAtOrDefault(hole);
    }

    static int REDPOINTBASE = 106020000;
    public Redpoint redpoint { get; } = new(MainRedDot.RedPoint_key1, RootRedpointId);
    readonly Dictionary<int, EquipGemRedpoint> m_EquipGemRedpoints = [];
    readonly Dictionary<int, Redpoint> m_EquipSetRedpoints = [];
    readonly LogicUpdate logicUpdate = new(1);
    /// <summary>
    /// True if the bag, the equipment or its stars have changed. The red points are then updated within a second, because checking all sockets takes
    /// too long for each gem that the hero finds.
    /// </summary>
    bool redpointDirty;

    static Redpoint CreateRedpoint(int parent) => new(parent, REDPOINTBASE++);

    void CreateRedpoints()
    {
        foreach (int level in EquipControlConfig.GetValues().Select(static row => row.level).Distinct())
        {
            var set = m_EquipSetRedpoints[level] = CreateRedpoint(RootRedpointId);
            foreach (int place in GetMosaicEquipPlaces())
            {
                int serverPlace = EquipPlaceMapConfig.GetServerPlace(level, place);
                if (!m_EquipGemRedpoints.ContainsKey(serverPlace)) m_EquipGemRedpoints[serverPlace] = new(set.id);
            }
        }
    }

    public bool TryGetRedpoint(int level, int place, out EquipGemRedpoint? points) =>
        m_EquipGemRedpoints.TryGetValue(EquipPlaceMapConfig.GetServerPlace(level, place), out points);
    public bool TryGetRedpoint(int level, out Redpoint? point) => m_EquipSetRedpoints.TryGetValue(level, out point);

    void OnFuncStateChange(int function) { if (function == GemFunction) RefreshRedpoint(); }
    void OnPlayerDataRefresh(PlayerDataType type) { if (type == PlayerDataType.VIPLv) RefreshRedpoint(); }
    void OnItemCountRefresh(PackType type, int index, int itemId)
    {
        bool isGem = type == PackType.Item && ItemConfig.Get(itemId) is { } item && TryGetGemType(item.EffectValueA1, out var gemType)
            && gemType.itemType == item.Type;
        if (isGem || type == PackType.Equip) redpointDirty = true;
    }
    void OnStarLevelRefresh() => redpointDirty = true;

    void UpdateDirtyRedpoint()
    {
        if (!redpointDirty) return;
        redpointDirty = false;
        RefreshRedpoint();
    }

    public void RefreshRedpoint()
    {
        if (!FuncOpen.Instance.IsFuncOpen(GemFunction)) return;
        var places = m_EquipGemTypes.OrderByDescending(static one => one.Value[0]).ThenBy(static one => one.Key).Select(static one => one.Key);
        // Most sets are empty, so only sockets of worn pieces are checked.
        var all = (from level in cacheEquipSets from place in places where Sets.GetEquip(
            new(level, place)) != "" from hole in AllHoles select new Int3(level, place, hole)).ToList();
        // The bag is searched once for each gem type, not for each socket.
        var typesInBag = m_GemTypes.Keys.Where(type => GetBetterGemCount(type, 0) > 0).ToHashSet();
        var best = all.Find(one => m_EquipGemTypes[one.y].Exists(typesInBag.Contains) && SatisfyInlayBetterGem(one.x, one.y, one.z));
        if (best != default) { SetRedpoint(new(best.x, best.y), best.z, 1); return; }
        best = all.Where(one => SatisfyComposeGem(one.x, one.y, one.z))
            .OrderBy(one => TryGetEquipGem(one.x, one.y, one.z, out int gem) ? GetGemLevel(gem) : 0).FirstOrDefault();
        SetRedpoint(new(best.x, best.y), best.z, best == default ? 0 : 2);
    }

    public bool SatisfyInlayBetterGem(int level, int place, int hole) => FuncOpen.Instance.IsFuncOpen(GemFunction) && IsEmptyHole(level, place, hole)
        && TryGetGemTypes(place, out var types) && types!.Exists(type => GetBetterGemCount(type, 0) > 0);

    /// <summary>True if the gem can be upgraded with spare gems. Gems that would fit into an empty socket aren't counted.</summary>
    public bool SatisfyComposeGem(int level, int place, int hole)
    {
        if (!FuncOpen.Instance.IsFuncOpen(GemFunction) || !IsEquipGemHoleOpen(level, place, hole) || !TryGetEquipGem(level, place, hole, out int id)
            || IsEquipGemMaxLevel(id)) return false;
        var gem = ItemConfig.Get(id)!;
        TryGetGemType(gem.EffectValueA1, out var gemType);
        int owned = GetSameLevelGemCount(gem.EffectValueA1, gem.EffectValueB1), needed = gemType.composeCount - 1;
        return owned >= needed && owned - GetSameTypeEmptyUnlockHole(cacheEquipSets, gem.EffectValueA1) >= needed
            && (!gemType.composeItems.TryGetValue(gem.EffectValueB1 + 1, out var extra)
                || Packs.GetItemCountByID(PackType.Item, extra.id, true) >= extra.count);
    }

    /// <param name="type">1: a gem can be inserted. 2: the gem can be upgraded. 0: no dot anywhere.</param>
    public void SetRedpoint(Int2 position, int hole, int type)
    {
        foreach (int level in cacheEquipSets)
            foreach (int place in GetMosaicEquipPlaces())
                foreach (int currentHole in AllHoles)
                {
                    if (!TryGetRedpoint(level, place, out var points)) continue;
                    bool isHere = position == new Int2(level, place) && currentHole == hole;
                    points!.SetInlayRedpoint(currentHole, isHere && type == 1);
                    points.SetComposeRedpoint(currentHole, isHere && type == 2);
                }
    }
}
