namespace Vexal.UI;

// Strengthening bonuses (masters): a set gives a bonus when all eight suit slots have reached a certain level.
public partial class EquipStrengthModel
{
    public readonly Dictionary<int, int> PlusMasterDict = [];

    /// <summary>
    /// Strengthening level that the set's active bonus requires; 0 if no bonus is active. <c>level</c> is the equipment level of the set.
    /// </summary>
    public int GetMasterLV(int level) => PlusMasterDict.GetValueOrDefault(level);

    /// <summary>Lowest strengthening level among the eight suit slots. An empty slot counts as 0.</summary>
    public int GetStrengthMinLV(int level) => Enumerable.Range(1, SuitSlotCount).Min(place => GetStrengthLevelByColor(level, place));

    public int GetCountActiveMaster(int level, int quality, int masterLevel) => Enumerable.Range(1, SuitSlotCount).Count(place =>
        Packs.GetItemByGuid(Sets.GetEquip(new(level, place)))?.config?.ItemColor >= quality && GetStrengthLevel(level, place) >= masterLevel);

    /// <summary>The next bonus, if all eight slots have reached its level; otherwise null.</summary>
    public ItemPlusMasterConfig? GetReadyMaster(int level) =>
        ItemPlusMasterConfig.TryGetNextMaster(level, GetMasterLV(level)) is { } next && GetStrengthMinLV(level) >= next.MasterPlusLV ? next : null;

    public void ActiveMasterPack(HA3C2_tagMCMasterPlusLVInfo record)
    {
        foreach (var info in record.MasterPlusLVInfoList ?? []) PlusMasterDict[info.ClassLV] = info.MasterPlusLV;
        Signals.RaiseEach(StrengthMasterFresh);
        UpdateRedpoint();
    }
}
