namespace Vexal.UI;

// What lies in the pack of the beasts' things: for one place, and all of it as the player filters it.
public partial class DogzModel
{
    /// <summary>What the window of candidates shows, the best first.</summary>
    public List<ItemModel> selectEquipPlacelist { get; private set; } = [];
    /// <summary>0 for all.</summary>
    public int SelectDogzItemQuality { get; set; }
    public int SelectDogzItemStart { get; set; }

    static IEnumerable<ItemModel> Things => Packs.GetSinglePack(PackType.DogzItem)?.GetAllItems().Values.Where(static item => item.config is not null) ?? [];

    /// <summary>Whatever the beast would wear on that place.</summary>
    IEnumerable<ItemModel> Candidates(int dogzId, int index) => DogzConfig.Get(dogzId) is not { } beast ? []
        : Things.Where(item => GetDogzIndexByPlace(item.config!.EquipPlace) == index && beast.Takes(item.config));

    public List<ItemModel> GetDogzItemListByIndex(int dogzId, int index)
    {
        selectEquipPlacelist = [.. Candidates(dogzId, index).Order(Comparer<ItemModel>.Create(CompareByDogzItem))];
        return selectEquipPlacelist;
    }

    static (int, int, int, int) Worth(ItemModel item) =>
        (item.config!.ItemColor, item.config.StarLevel, item.score, item.GetUseDataFirstValue(ItemUseDataKey.dogzEquipPlus));

    /// <summary>The better gift first.</summary>
    public static int CompareByDogzItem(ItemModel a, ItemModel b) => Worth(b).CompareTo(Worth(a));

    public bool IsReachSelectCondi(int itemId) => ItemConfig.Get(itemId) is { } row
        && (SelectDogzItemQuality == 0 || row.ItemColor == SelectDogzItemQuality) && (SelectDogzItemStart == 0 || row.StarLevel == SelectDogzItemStart);

    /// <summary>All that passes the filters: what gifts grow by, then the gifts by place, the better first.</summary>
    public List<ItemModel> GetDogzItemList() =>
    [
        .. Things.Where(item => IsReachSelectCondi((int)item.itemId)).OrderBy(static item => item.config!.EquipPlace)
            .ThenByDescending(static item => (item.config!.ItemColor, item.config.StarLevel, item.score)),
    ];

    /// <summary>How many grids hold no gifts.</summary>
    public int GetDogzPackMatNum() => Things.Count(static item => item.config!.EquipPlace == 0);

    /// <summary>The grids of all that the chosen beast would rather wear than what it has.</summary>
    internal List<int> BestGifts()
    {
        var grids = new List<int>();
        for (int index = 0; index < DogzConfig.Places; index++)
        {
            if (Candidates(presentSelectDogz, index).MaxBy(Worth) is not { } best) continue;
            if (WornAt(presentSelectDogz, index) is not { } worn || CompareByDogzItem(best, worn) < 0) grids.Add(best.gridIndex);
        }
        return grids;
    }
}
