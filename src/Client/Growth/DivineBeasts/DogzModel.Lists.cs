namespace Vexal.UI;

// Lists of beast items in the pack: candidates for one slot, and all items that pass the player's filters.
public partial class DogzModel
{
    /// <summary>Items that fit the chosen slot, best first. Shown by <see cref="SelectDogzItemWin"/>.</summary>
    public List<ItemModel> selectEquipPlacelist { get; private set; } = [];
    /// <summary>Lowest quality to show. 0 shows all.</summary>
    public int SelectDogzItemQuality { get; set; }
    public int SelectDogzItemStart { get; set; }

    static IEnumerable<ItemModel> BeastItems =>
        Packs.GetSinglePack(PackType.DogzItem)?.GetAllItems().Values.Where(static item => item.config is not null) ?? [];

    /// <summary>Items that the beast can wear in this slot.</summary>
    IEnumerable<ItemModel> FindCandidates(int dogzId, int index) => DogzConfig.Get(dogzId) is not { } beast ? []
        : BeastItems.Where(item => GetDogzIndexByPlace(item.config!.EquipPlace) == index && beast.CanWear(item.config));

    public List<ItemModel> GetDogzItemListByIndex(int dogzId, int index)
    {
        selectEquipPlacelist = [.. FindCandidates(dogzId, index).Order(Comparer<ItemModel>.Create(CompareByDogzItem))];
        return selectEquipPlacelist;
    }

    static (int, int, int, int) GetSortKey(ItemModel item) =>
        (item.config!.ItemColor, item.config.StarLevel, item.score, item.GetUseDataFirstValue(ItemUseDataKey.dogzEquipPlus));

    /// <summary>Sorts better equipment first.</summary>
    public static int CompareByDogzItem(ItemModel a, ItemModel b) => GetSortKey(b).CompareTo(GetSortKey(a));

    public bool IsReachSelectCondi(int itemId) => ItemConfig.Get(itemId) is { } row
        && (SelectDogzItemQuality == 0 || row.ItemColor == SelectDogzItemQuality)
        && (SelectDogzItemStart == 0 || row.StarLevel == SelectDogzItemStart);

    /// <summary>All items that pass the filters: enhancement materials first, then equipment by slot, best first.</summary>
    public List<ItemModel> GetDogzItemList() =>
    [
        .. BeastItems.Where(item => IsReachSelectCondi((int)item.itemId)).OrderBy(static item => item.config!.EquipPlace)
            .ThenByDescending(static item => (item.config!.ItemColor, item.config.StarLevel, item.score)),
    ];

    /// <summary>Number of stacks in the pack that are materials, not equipment.</summary>
    public int GetDogzPackMatNum() => BeastItems.Count(static item => item.config!.EquipPlace == 0);

    /// <summary>Grid indexes of the best items that would improve the selected beast's equipment.</summary>
    internal List<int> FindBetterEquipment()
    {
        var grids = new List<int>();
        for (int index = 0; index < DogzConfig.SlotCount; index++)
        {
            if (FindCandidates(presentSelectDogz, index).MaxBy(GetSortKey) is not { } best) continue;
            if (GetEquipAt(presentSelectDogz, index) is not { } worn || CompareByDogzItem(best, worn) < 0) grids.Add(best.gridIndex);
        }
        return grids;
    }
}
