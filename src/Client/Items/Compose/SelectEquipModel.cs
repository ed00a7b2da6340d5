namespace Vexal.UI;

/// <summary>Material that the player has selected for the current recipe, and the items he can select.</summary>
public class SelectEquipModel : Model
{
    const int GuardPlace = 14;

    /// <summary>Guids of the selected items. Slots can't be used, because items move in the bag.</summary>
    readonly List<string> picked = [];

    public event Action? UpdateSelectItemsEvent;

    static PackModel Packs => PackModel.Instance;
    static ItemCompoundConfig? Recipe => ComposeWinModel.Instance.CurComposeModel;

    public IReadOnlyList<ItemModel> GetHaveUnfixedSelectItem() => [.. picked.Select(Packs.GetItemByGuid).OfType<ItemModel>()];
    public static int Needed => Recipe?.unfixedItemCount ?? 0;

    /// <summary>Items that can be selected: those of the recipe that haven't expired.</summary>
    public static List<ItemModel> GetUnfixedItemModel() =>
        Recipe is { } recipe && Packs.GetSinglePack(ComposeWinModel.GetPackTypeByMakerId(recipe.makeID)) is { } pack
        ? [.. pack.GetAllItems().Values
            .Where(item => recipe.unfixedItemID.Contains((int)item.itemId) && !ItemLogicUtility.Instance.IsOverdue(item.guid))] : [];

    public void AddHaveUnfixedSelectItem(IEnumerable<ItemModel> some)
    {
        foreach (var item in some) if (picked.Count < Needed && !picked.Contains(item.guid)) picked.Add(item.guid);
        Signals.RaiseEach(UpdateSelectItemsEvent);
    }

    public void RemoveHaveUnfixedSelectItem(ItemModel item) { if (picked.Remove(item.guid)) Signals.RaiseEach(UpdateSelectItemsEvent); }
    public void ClearSelectModel() => picked.Clear();

    /// <summary>Item types that can be added to a recipe, and their lowest level and quality. No recipe uses this yet.</summary>
    readonly List<int> addonsTypelist = [];
    readonly int[] _addonsQualitylist = [0, 0];

    /// <summary>Items that can be added, lowest quality first.</summary>
    [Spare] public List<ItemModel> GetAddItemModel() =>
        Recipe is { } recipe && Packs.GetSinglePack(ComposeWinModel.GetPackTypeByMakerId(recipe.makeID)) is { } pack
            ? [.. pack.GetAllItems().Values.Where(CanBeAdded).OrderBy(static item => item.config!.ItemColor).ThenBy(static item => item.config!.StarLevel)] : [];

    bool CanBeAdded(ItemModel item) => item.config is { } row && addonsTypelist.Contains(row.Type) && row.LV >= _addonsQualitylist[0]
        && row.ItemColor >= _addonsQualitylist[1] && !ItemLogicUtility.Instance.IsOverdue(item.guid);

    /// <summary>Deselects items that are no longer in the bag.</summary>
    public void RemoveMissing()
    {
        var still = GetUnfixedItemModel().Select(static item => item.guid).ToHashSet();
        picked.RemoveAll(guid => !still.Contains(guid));
    }

    /// <summary>
    /// Fills the selection with items that the hero doesn't need: temporary ones with the longest remaining time first, then those with the
    /// lowest score.
    /// </summary>
    public void SelectAutomatically() => AddHaveUnfixedSelectItem(GetUnfixedItemModel()
        .Where(static item => !item.isAuction && ItemLogicUtility.Instance.IsFightUp((int)item.itemId, item.score) != 1)
        .OrderByDescending(static item => GetSecondsLeft(item) ?? -1).ThenBy(static item => item.score));

    /// <summary>Remaining seconds of a temporary guard; null for permanent items.</summary>
    public static int? GetSecondsLeft(ItemModel item) => item.config is not { EquipPlace: GuardPlace, ExpireTime: > 0 and var life } ? null
        : item.GetUseDataFirstValue(ItemUseDataKey.createTime) > 0 ? Math.Max(0, item.overdueSurplusTime) : life;

    /// <summary>Hours and minutes as text.</summary>
    public static string SecondsToHM(int seconds)
    {
        const int Hour = 3600, Minute = 60;
        return (seconds >= Hour ? seconds / Hour + Language.Get("Hour") : "") + (seconds % Hour >= Minute
            ? seconds % Hour / Minute + Language.Get("Minute") : "");
    }
}
