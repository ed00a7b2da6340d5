namespace Vexal.UI;

// Red dots for star upgrades. Only one slot has a dot at a time: the one with the fewest stars in the highest set that can be upgraded. The same
// material gives more attributes there.
public partial class EquipStarModel
{
    const int StarFunction = FuncIds.Stars, StarMaterialType = 34;
    const float MinRateForDot = 0.5f;

    readonly LogicUpdate logicUpdate = new(1);
    bool redpointDirty;

    void OnItemCountRefresh(PackType type, int index, int itemId)
    {
        if (type == PackType.Equip && EquipSet.ServerPlaceToClientPlace(index).x >= 1) redpointDirty = true;
        if (type == PackType.Item && (ItemLogicUtility.Instance.IsRealmEquip(itemId) || ItemConfig.Get(itemId)?.Type == StarMaterialType))
            redpointDirty = true;
    }

    void CheckRedpoints()
    {
        if (!redpointDirty || !FuncOpen.Instance.IsFuncOpen(StarFunction)) return;
        redpointDirty = false;
        UpdateStarRedpoint();
    }

    public void UpdateStarRedpoint()
    {
        var best = GetPositions(equipStars.Keys).Where(CanUpgrade).OrderByDescending(static one => one.x).ThenBy(GetStarLevel)
            .FirstOrDefault();
        foreach (var position in GetPositions(equipStars.Keys.Where(Sets.IsLevelUnLocked)))
            equipStars[position.x].UpdateRedpoint(position.y, position == best ? RedPointState.Simple : RedPointState.None);
    }

    static IEnumerable<Int2> GetPositions(IEnumerable<int> levels) =>
        from level in levels from place in EquipModel.realmEquipTypes select new Int2(level, place);

    /// <summary>True if the hero has the additional material and enough spare pieces for a success rate of 50 percent.</summary>
    bool CanUpgrade(Int2 position)
    {
        if (GetStarLevel(position) >= GetEquipPositionMaxStarLevel(position) || GetRow(position, GetStarLevel(position) + 1) is not { } row
            || !HasSpecialMaterial(row)) return false;
        if (row.CostEquipCnt == 0) return true;
        float rate = 0;
        foreach (var item in FindMaterials(row, [position.x]))
        {
            if (ItemLogicUtility.Instance.IsFightUp((int)item.itemId, item.score) == 1) continue;
            rate += GetMaterialSuccessRate(position, item.guid);
            if (rate >= MinRateForDot) return true;
        }
        return false;
    }

    public Int2 GetRecommendEquipPosition() =>
        GetPositions(Sets.GetSortedSets().Where(equipStars.ContainsKey)) is var all && all.FirstOrDefault(HasRedpoint) is { x: > 0 } best ? best
            : all.FirstOrDefault(static one => Sets.GetEquip(one) != "", new(1, 1));

    bool HasRedpoint(Int2 position) => equipStars[position.x].GetRedpointState(position.y) != RedPointState.None;
}
