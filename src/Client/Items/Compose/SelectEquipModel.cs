namespace Vexal.UI;

/// <summary>The pieces that the player has chosen for the recipe on show, and those that he could choose.</summary>
public class SelectEquipModel : Model
{
    const int GuardPlace = 14;

    /// <summary>By guid: what lies at a place of the bag may be something else a moment later.</summary>
    readonly List<string> picked = [];

    public event Action? UpdateSelectItemsEvent;

    static PackModel Packs => PackModel.Instance;
    static ItemCompoundConfig? Recipe => ComposeWinModel.Instance.CurComposeModel;

    public IReadOnlyList<ItemModel> GetHaveUnfixedSelectItem() => [.. picked.Select(Packs.GetItemByGuid).OfType<ItemModel>()];
    public static int Needed => Recipe?.unfixedItemCount ?? 0;

    /// <summary>None that has run out, and none that he wears.</summary>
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

    /// <summary>Kinds of things that may lie beside a recipe, and the least level and quality of them. No recipe takes any yet.</summary>
    readonly List<int> addonsTypelist = [];
    readonly int[] _addonsQualitylist = [0, 0];

    /// <summary>What the player could add, the plainest first.</summary>
    [Spare] public List<ItemModel> GetAddItemModel() =>
        Recipe is { } recipe && Packs.GetSinglePack(ComposeWinModel.GetPackTypeByMakerId(recipe.makeID)) is { } pack
            ? [.. pack.GetAllItems().Values.Where(MayBeAdded).OrderBy(static item => item.config!.ItemColor).ThenBy(static item => item.config!.StarLevel)] : [];

    bool MayBeAdded(ItemModel item) => item.config is { } row && addonsTypelist.Contains(row.Type) && row.LV >= _addonsQualitylist[0]
        && row.ItemColor >= _addonsQualitylist[1] && !ItemLogicUtility.Instance.IsOverdue(item.guid);

    /// <summary>Something that was chosen has gone another way.</summary>
    public void ForgetLost()
    {
        var still = GetUnfixedItemModel().Select(static item => item.guid).ToHashSet();
        picked.RemoveAll(guid => !still.Contains(guid));
    }

    /// <summary>Fills up with what he can spare: what ends some day and still lasts longest, then what is worth least.</summary>
    public void PutInWhatFits() => AddHaveUnfixedSelectItem(GetUnfixedItemModel()
        .Where(static item => !item.isAuction && ItemLogicUtility.Instance.IsFightUp((int)item.itemId, item.score) != 1)
        .OrderByDescending(static item => RemainingOf(item) ?? -1).ThenBy(static item => item.score));

    /// <summary>Seconds that a guard stays; nothing for what stays for good.</summary>
    public static int? RemainingOf(ItemModel item) => item.config is not { EquipPlace: GuardPlace, ExpireTime: > 0 and var life } ? null
        : item.GetUseDataFirstValue(ItemUseDataKey.createTime) > 0 ? Math.Max(0, item.overdueSurplusTime) : life;

    /// <summary>Without seconds.</summary>
    public static string SecondsToHM(int seconds)
    {
        const int Hour = 3600, Minute = 60;
        return (seconds >= Hour ? seconds / Hour + Language.Get("Hour") : "") + (seconds % Hour >= Minute
            ? seconds % Hour / Minute + Language.Get("Minute") : "");
    }
}
