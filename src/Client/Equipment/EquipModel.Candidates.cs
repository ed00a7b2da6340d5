using Vexal.UI;

/// <summary>A piece in the bag that the hero could wear.</summary>
public class CandidateEquip(string guid)
{
    public readonly string guid = guid;
    /// <summary>True for the best piece for the selected slot.</summary>
    public readonly LogicBool selected = new();
}

// Pieces in the bag that fit into the sets.
public partial class EquipModel
{
    public readonly LogicList<CandidateEquip> candidateEquips = new();

    static List<ItemModel> FindInBag(IEnumerable<int>? levels, List<int>? places = null) =>
        packModel.GetItems(PackType.Item, new() { levels = levels?.ToList(), equipTypes = places ?? realmEquipTypes, jobs = [0, Hero.Job] }) ?? [];

    /// <summary>1 if the piece is better than the one worn in its slot, -1 if it is worse.</summary>
    public int CompareToCurrent(string guid) =>
        packModel.GetItemByGuid(guid) is { config: { } row } item ? GetEquipSet(row.LV)?.CompareToCurrent(row.EquipPlace, item.score) ?? 0 : 0;

    /// <summary>
    /// Lists pieces for this level, and those for sets that are still locked. The recommended piece stays at the top when the hero finds others.
    /// </summary>
    public void RefreshCandidateEquips(int level)
    {
        var recommended = candidateEquips.Fetch().Find(static piece => piece.selected.value);
        candidateEquips.Clear();
        var levels = equipSets.Values.Where(static set => !set.unLocked).Select(static set => set.level).Prepend(level).Distinct();
        candidateEquips.AddRange(FindInBag(levels).Select(item => item.guid == recommended?.guid ? recommended : new CandidateEquip(item.guid))
            .OrderByDescending(piece => piece == recommended));
    }

    IEnumerable<(CandidateEquip Candidate, ItemModel Item)> CandidatesFor(Int2 position)
    {
        for (int i = 0; i < candidateEquips.Count; i++)
            if (packModel.GetItemByGuid(candidateEquips[i].guid) is { config: { } row } item && row.LV == position.x && row.EquipPlace == position.y)
                yield return (candidateEquips[i], item);
    }

    public bool HasSamePlaceCandidateEquip(Int2 position) => CandidatesFor(position).Any();

    /// <summary>Sorts the best piece for the slot to the top and marks it.</summary>
    public void RecommendCandidateEquip(Int2 position)
    {
        var best = CandidatesFor(position).Where(static one => one.Item.score > 0).OrderByDescending(static one => one.Item.score)
            .FirstOrDefault().Candidate;
        if (best is not null)
        {
            var order = new Dictionary<CandidateEquip, (bool, int, int)>();
            for (int i = 0; i < candidateEquips.Count; i++) order[candidateEquips[i]] = Rank(candidateEquips[i]);
            candidateEquips.Sort((one, other) => order[other].CompareTo(order[one]));
        }
        for (int i = 0; i < candidateEquips.Count; i++) candidateEquips[i].selected.value = candidateEquips[i] == best;
        // The player has asked again, even if the same piece is still the best.
        best?.selected.dirty = true;

        (bool, int, int) Rank(CandidateEquip equip) => (equip == best, CompareToCurrent(equip.guid), packModel.GetItemByGuid(equip.guid)?.score ?? 0);
    }

    public void ClearRecommendCandidateEquip() { for (int i = 0; i < candidateEquips.Count; i++) candidateEquips[i].selected.value = false; }

    public bool ExistBetterEquip(int level, List<int>? places) => GetEquipSet(level) is not null && FindInBag([level], places ?? []).Exists(IsBetter);
    public bool ExistBetterEquip(int level) => ExistBetterEquip(level, realmEquipTypes);
    bool IsBetter(ItemModel item) => CompareToCurrent(item.guid) > 0;

    /// <summary>Puts on the best piece for each slot.</summary>
    /// <param name="level">Equipment level; 0 for the best piece of all levels, one for each slot.</param>
    public void OneKeyPutOn(int level)
    {
        var best = FindInBag(level == 0 ? null : [level]).OrderByDescending(static item => item.score).Where(IsBetter)
            .DistinctBy(static item => item.config!.EquipPlace).ToList();
        foreach (var item in best) ItemOperateUtility.Instance.PutOnItem(item.guid);
        if (best.Count == 0) SysNotifyMgr.Instance.ShowTip("WearRealmEquip");
    }

    /// <summary>Number of suit slots whose piece has at least this quality.</summary>
    [PublicApi] public int GetEquipCountByCond(int level, int quality, bool isSuit) => SuitPlaces.Count(place =>
        packModel.GetItemByGuid(GetEquip(new(level, place)))?.config is { } row && row.ItemColor >= quality && (!isSuit || row.SuiteiD != 0));

    /// <summary>Exists only for scripts; no condition counts whole sets yet.</summary>
    [PublicApi] public int GetEquipSetCountByCond(int level, int star, int strengthLevel, int trainLevel) => 0;
}
