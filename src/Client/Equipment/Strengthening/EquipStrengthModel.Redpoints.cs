namespace Vexal.UI;

// Red dots for strengthening. Only one slot has a dot at a time: one that can be evolved, otherwise the one with the lowest level, because that
// costs least.
public partial class EquipStrengthModel
{
    const int EntryRedpointId = 10601, MasterRedpointOffset = 5000, LevelsPerStep = 10;

    public class EquipStrengthRedpoint(Redpoint redpoint, Redpoint strengthRedpoint, Redpoint advanceRedpoint)
    {
        public readonly Redpoint redpoint = redpoint, strengthRedpoint = strengthRedpoint, advanceRedpoint = advanceRedpoint;
    }

    static int REDPOINTBASE = 106010000;
    readonly Redpoint redpoint = new(MainRedDot.RedPoint_key1, EntryRedpointId);
    readonly Dictionary<int, Redpoint> m_EquipSetRedpoints = [];
    readonly Dictionary<int, EquipStrengthRedpoint> m_EquipStrengthRedpoints = [];
    public readonly Dictionary<int, Redpoint> m_EquipSetMasterRedpoints = [];
    readonly LogicUpdate logicUpdate = new(1);
    /// <summary>
    /// True if the bag, the money or the hero's level have changed. The red points are then updated within a second, because a hero who hunts or
    /// sells his bag causes many changes at once.
    /// </summary>
    bool redpointDirty;

    void CreateRedpoints()
    {
        foreach (int level in EquipControlConfig.GetValues().Select(static row => row.level).Distinct())
        {
            var set = m_EquipSetRedpoints[level] = new(EntryRedpointId, REDPOINTBASE++);
            foreach (int place in places)
            {
                int serverPlace = EquipSet.ClientPlaceToServerPlace(new(level, place));
                if (m_EquipStrengthRedpoints.ContainsKey(serverPlace)) continue;
                var slotPoint = new Redpoint(set.id, REDPOINTBASE++);
                m_EquipStrengthRedpoints[serverPlace] = new(slotPoint, new(slotPoint.id, REDPOINTBASE++), new(slotPoint.id, REDPOINTBASE++));
            }
            m_EquipSetMasterRedpoints[level] = new(set.id, set.id + MasterRedpointOffset);
        }
    }

    public Redpoint? TryGetRedpoint(int level) => m_EquipSetRedpoints.GetValueOrDefault(level);
    public EquipStrengthRedpoint? TryGetRedpoint(int level, int place) =>
        m_EquipStrengthRedpoints.GetValueOrDefault(EquipSet.ClientPlaceToServerPlace(new(level, place)));

    void OnItemCountRefresh(PackType type, int index, int itemId) { if (type == PackType.Item) redpointDirty = true; }
    void OnFuncStateChange(int function) { if (isServerPrepare && function == StrengthFunction) UpdateRedpoint(); }
    void OnPlayerDataRefresh(PlayerDataType type) { if (type is PlayerDataType.Silver or PlayerDataType.LV) redpointDirty = true; }

    void UpdateDirtyRedpoint()
    {
        if (!redpointDirty || !isServerPrepare) return;
        redpointDirty = false;
        UpdateRedpoint();
    }

    IEnumerable<Int2> GetPositions(IEnumerable<int> levels) => from level in levels from place in places select new Int2(level, place);
    IEnumerable<Int2> GetWornPositions(IEnumerable<int> levels) => GetPositions(levels).Where(IsWorn);
    /// <summary>The jewellery slots of the first set never have a dot.</summary>
    static bool CanHaveRedpoint(Int2 position) => position.x != 1 || position.y <= SuitSlotCount;
    bool CanStrengthen(Int2 position) => GetState(position) == State.Open && HasEnoughMoney(position);

    public void UpdateRedpoint()
    {
        if (!FuncOpen.Instance.IsFuncOpen(StrengthFunction)) { SetSlotRedpoints(null, null); return; }
        foreach (int level in Sets.GetUnLockedEquipSets())
            if (m_EquipSetMasterRedpoints.TryGetValue(level, out var master))
                master.state = GetReadyMaster(level) is null ? RedPointState.None : RedPointState.Simple;
        var evolvable = GetWornPositions(Sets.GetAllEquipSets()).Where(CanHaveRedpoint).FirstOrDefault(SatisfyEquipAdvance);
        if (evolvable.x > 0) { SetSlotRedpoints(null, evolvable); return; }
        var lowest = FindLowest(default);
        SetSlotRedpoints(lowest.x > 0 ? lowest : null, null);
    }

    /// <summary>The slot that costs least, apart from one; (0, 0) for none.</summary>
    Int2 FindLowest(Int2 ignored) => GetWornPositions(Sets.GetAllEquipSets())
        .Where(position => position != ignored && CanHaveRedpoint(position) && CanStrengthen(position)).OrderBy(GetStep).FirstOrDefault();

    int GetStep(Int2 position) => GetStrengthLevel(position.x, position.y) / LevelsPerStep;

    /// <summary>The level at which the red dot leaves a slot for another one of the same set. Automatic strengthening ends there.</summary>
    int GetRedpointLimit(Int2 position)
    {
        if (TryGetRedpoint(position.x, position.y)?.strengthRedpoint.state != RedPointState.Simple) return int.MaxValue;
        var next = FindLowest(position);
        if (next.x != position.x) return int.MaxValue;
        return (GetStep(next) + (places.IndexOf(position.y) < places.IndexOf(next.y) ? 1 : 0)) * LevelsPerStep;
    }

    void SetSlotRedpoints(Int2? strengthen, Int2? advance)
    {
        foreach (var position in GetPositions(Sets.GetAllEquipSets()))
        {
            if (TryGetRedpoint(position.x, position.y) is not { } points) continue;
            points.strengthRedpoint.IsOn = position == strengthen;
            points.advanceRedpoint.IsOn = position == advance;
        }
    }

    public void SetDayRemind()
    {
        if (redpoint.state != RedPointState.Simple) return;
        DayRemind.Instance.SetDayRemind("EquipStrength_Redpoint", 1);
        UpdateRedpoint();
    }

    public bool ExistAnySatisfyStrengh() => GetWornPositions(Sets.GetUnLockedEquipSets()).Any(CanStrengthen);
}
