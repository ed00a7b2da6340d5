namespace Vexal.UI;

/// <summary>The two kinds of items that the player selects for a recipe: required material (unfixed) and optional extras (addons).</summary>
public enum SelectItemType { unfixed = 1, addons = 2 }

/// <summary>Material that the player has selected for the current recipe, and the items he can select.</summary>
public class SelectEquipModel : Model
{
    const int GuardPlace = 14;

    /// <summary>Guids of the selected items. Slots can't be used, because items move in the bag.</summary>
    readonly List<string> unfixed = [], extras = [];
    ComposeExtras? extrasRule;

    public event Action? UpdateSelectItemsEvent;

    /// <summary>The purpose for which <see cref="SelectItemWin"/> lets the player select items.</summary>
    public SelectItemType selectItem { get; set; } = SelectItemType.unfixed;

    static PackModel Packs => PackModel.Instance;
    static ItemCompoundConfig? Recipe => ComposeWinModel.Instance.CurComposeModel;
    static bool IsExpired(ItemModel item) => ItemLogicUtility.Instance.IsOverdue(item.guid);
    static List<ItemModel> FindItems(IEnumerable<string> guids) => [.. guids.Select(Packs.GetItemByGuid).OfType<ItemModel>()];

    public IReadOnlyList<ItemModel> GetHaveUnfixedSelectItem() => FindItems(unfixed);
    public IReadOnlyList<ItemModel> GetHaveAddSelectItem() => FindItems(extras);
    public IReadOnlyList<ItemModel> GetSelected(SelectItemType kind) => FindItems(GetPicks(kind));
    List<string> GetPicks(SelectItemType kind) => kind == SelectItemType.addons ? extras : unfixed;

    /// <summary>How many items of the kind the recipe takes.</summary>
    public static int GetLimit(SelectItemType kind) => (kind == SelectItemType.addons ? Recipe?.addonsCountMax : Recipe?.unfixedItemCount) ?? 0;

    /// <summary>Items that can be selected. Extras come with the lowest quality first.</summary>
    public List<ItemModel> GetCandidates(SelectItemType kind) => kind == SelectItemType.addons ? GetAddItemModel() : GetUnfixedItemModel();

    static IEnumerable<ItemModel> BagItems => Recipe is { } recipe
        && Packs.GetSinglePack(ComposeWinModel.GetPackTypeByMakerId(recipe.makeID)) is { } pack
        ? pack.GetAllItems().Values.Where(static item => !IsExpired(item)) : [];

    List<ItemModel> GetUnfixedItemModel() =>
        [.. BagItems.Where(item => Recipe!.unfixedItemID.Contains((int)item.itemId) && !extras.Contains(item.guid))];

    List<ItemModel> GetAddItemModel()
    {
        extrasRule ??= new(FuncConfigConfig.Get);
        return [.. BagItems.Where(item => item.config is { } row && extrasRule.Accepts(row) && !unfixed.Contains(item.guid))
            .OrderBy(static item => item.config!.ItemColor).ThenBy(static item => item.config!.StarLevel)];
    }

    /// <summary>Replaces the selection of this kind.</summary>
    public void Select(SelectItemType kind, IEnumerable<ItemModel> items)
    {
        var picked = GetPicks(kind);
        picked.Clear();
        picked.AddRange(items.Select(static item => item.guid).Distinct().Take(GetLimit(kind)));
        Signals.RaiseEach(UpdateSelectItemsEvent);
    }

    public void Deselect(ItemModel item) { if (unfixed.Remove(item.guid) || extras.Remove(item.guid)) Signals.RaiseEach(UpdateSelectItemsEvent); }

    public void ClearSelectModel()
    {
        unfixed.Clear();
        extras.Clear();
    }

    /// <summary>Deselects items that are no longer in the bag.</summary>
    public void RemoveMissing()
    {
        foreach (var picked in (List<string>[])[unfixed, extras])
            picked.RemoveAll(static guid => Packs.GetItemByGuid(guid) is not { } item || IsExpired(item));
    }

    /// <summary>
    /// Fills the selection with items that the hero doesn't need: temporary ones with the longest remaining time first, then those with the
    /// lowest score. If the recipe takes only one kind, such as the pair of wings before, the player has nothing to choose and it is always taken.
    /// </summary>
    public void SelectAutomatically()
    {
        var candidates = GetUnfixedItemModel();
        Select(SelectItemType.unfixed, GetHaveUnfixedSelectItem().Concat(candidates
            .Where(static item => !item.isAuction && (Recipe!.unfixedItemID.Length == 1
                || ItemLogicUtility.Instance.IsFightUp((int)item.itemId, item.score) != 1))
            .OrderByDescending(static item => GetSecondsLeft(item) ?? -1).ThenBy(static item => item.score)));
        if (unfixed.Count < GetLimit(SelectItemType.unfixed))
            SysNotifyMgr.Instance.ShowTip(candidates.Count > unfixed.Count ? "BagChoice_TooGood" : "BagChoice_NothingMore");
    }

    /// <summary>Remaining seconds of a temporary guard; null for permanent items.</summary>
    public static int? GetSecondsLeft(ItemModel item) => item.config is not { EquipPlace: GuardPlace, ExpireTime: > 0 and var lifetime } ? null
        : item.GetUseDataFirstValue(ItemUseDataKey.createTime) > 0 ? Math.Max(0, item.overdueSurplusTime) : lifetime;

    /// <summary>Days, hours and minutes as text.</summary>
    public static string SecondsToHM(int seconds) => TimeUtility.SecondsToDHMSCHS(seconds - seconds % 60);
}
