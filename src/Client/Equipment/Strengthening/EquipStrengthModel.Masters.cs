namespace Vexal.UI;

// Masters: a set whose eight places have all come so far gives more.
public partial class EquipStrengthModel
{
    public readonly Dictionary<int, int> PlusMasterDict = [];

    /// <summary>The master that a set has woken; 0 for none.</summary>
    public int GetMasterLV(int level) => PlusMasterDict.GetValueOrDefault(level);

    /// <summary>The least of the eight places; one in which nothing is worn counts as 0.</summary>
    public int GetStrengthMinLV(int level) => Enumerable.Range(1, PlacesOfSuit).Min(place => GetStrengthLevelByColor(level, place));

    public int GetCountActiveMaster(int level, int quality, int masterLevel) => Enumerable.Range(1, PlacesOfSuit).Count(place =>
        Packs.GetItemByGuid(Sets.GetEquip(new(level, place)))?.config?.ItemColor >= quality && GetStrengthLevel(level, place) >= masterLevel);

    /// <summary>The next master, if all eight places have reached it.</summary>
    public ItemPlusMasterConfig? GetReadyMaster(int level) =>
        ItemPlusMasterConfig.TryGetNextMaster(level, GetMasterLV(level)) is { } next && GetStrengthMinLV(level) >= next.MasterPlusLV ? next : null;

    public void ActiveMasterPack(HA3C2_tagMCMasterPlusLVInfo record)
    {
        foreach (var told in record.MasterPlusLVInfoList ?? []) PlusMasterDict[told.ClassLV] = told.MasterPlusLV;
        Signals.RaiseEach(StrengthMasterFresh);
        UpdateRedpoint();
    }
}
