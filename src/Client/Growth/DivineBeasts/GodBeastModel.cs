using Vexal.UI;

/// <summary>
/// Enhancement of beast equipment by consuming other items. Holds the state that its windows share: the selected equipment, the items to consume
/// and the equipment to enhance next. Only equipment of assisting beasts can be enhanced.
/// </summary>
public partial class GodBeastModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const int Redpoint_key1 = 11202;
    const int Assisting = 1, PremiumQuality = 4;

    /// <summary>Quality → highest enhancement level.</summary>
    [Tunable("DogzAssist", 4)] public Dictionary<int, int> QualityLimit { get; private set; } = [];

    /// <summary>Items to consume: grid index in the pack of beast items → count.</summary>
    public OrderedDictionary<int, int> Absorption_Dic { get; } = [];
    /// <summary>Guids of these items. They show whether another item has taken the place of one.</summary>
    readonly Dictionary<int, string> selectedGuids = [];
    /// <summary>Grid index of the selected equipment, in the pack of worn beast equipment.</summary>
    public int DogZBagIndex { get; set; }
    /// <summary>Grid index of the equipment to select when the window opens, or -1 for none.</summary>
    public int ItemPlace { get; set; } = -1;
    /// <summary>Whether the player pays diamonds for doubled experience.</summary>
    public bool IsToggleBool { get; set; }

    /// <summary>The stack for which the player is choosing a count, and the column in which it is shown.</summary>
    public ItemModel? Crystal_ItemModel { get; set; }
    public int ItemInde => Crystal_ItemModel?.gridIndex ?? 0;
    public int ItemPos { get; set; } = 1;

    public event Action? AbsorbEvent;

    static PackModel Packs => PackModel.Instance;
    static DogzModel Beasts => DogzModel.Instance;
    static ItemModel? GetWornItem(int grid) => Packs.GetItemByIndex(PackType.DogzEquip, grid);
    static ItemModel? GetConsumable(int grid) => Packs.GetItemByIndex(PackType.DogzItem, grid);

    public override void Init()
    {
        TunableReader.Fill(this);
        // DogzModel handles pack changes first, so this model listens to its event and not to the pack.
        Beasts.UpdateAssistDogzEvent += UpdateAssistDogzEvent;
        Packs.refreshItemCountEvent += OnItemChanged;
        DTC0721_tagMakeItemAnswer.MakeItemAnswerEvent += MakeItemAnswerEvent;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChangeEvent;
    }

    /// <summary>The selection stays, because a reconnect also calls this while the window is open.</summary>
    public void OnBeforePlayerDataInitialize() => isServerPrepare = false;

    public void AbsorbEventUpdate()
    {
        selectedGuids.Clear();
        foreach (int grid in Absorption_Dic.Keys) if (GetConsumable(grid) is { } item) selectedGuids[grid] = item.guid;
        Signals.RaiseEach(AbsorbEvent);
    }

    /// <summary>Updates the selection when the pack has changed: selected items may be gone, or there may be fewer of them.</summary>
    internal void DeselectMissing()
    {
        // After a reconnect the server sends one pack after the other.
        if (Packs.GetSinglePack(PackType.DogzItem) is null) return;
        foreach (var (grid, count) in Absorption_Dic.ToArray())
        {
            if (GetConsumable(grid) is { } item && item.guid == selectedGuids.GetValueOrDefault(grid))
                Absorption_Dic[grid] = Math.Min(count, item.count);
            else Absorption_Dic.Remove(grid);
        }
        AbsorbEventUpdate();
    }

    /// <summary>Sets how many items of the grid are consumed. 0 removes the grid from the selection.</summary>
    internal void SelectForConsumption(int grid, int count)
    {
        if (count > 0) Absorption_Dic[grid] = count; else Absorption_Dic.Remove(grid);
        AbsorbEventUpdate();
    }

    public static int GetLV(ItemModel? item) => item?.GetUseDataFirstValue(ItemUseDataKey.dogzEquipPlus) ?? 0;
    public static int GetProficiency(ItemModel? item) => GetExperience(item) ?? 0;
    /// <summary>Enhancement experience of the item, or null if it was never enhanced.</summary>
    static int? GetExperience(ItemModel? item) => item?.GetUseData(ItemUseDataKey.dogzEquipPlus) is [_, var experience, ..] ? experience : null;

    internal int GetMaxLevel(ItemModel? item) => QualityLimit.GetValueOrDefault(item?.config?.ItemColor ?? 0);
    internal static DogzEquipPlusConfig? GetLevelRow(ItemModel item, int level) =>
        DogzEquipPlusConfig.GetEquipplaceAndLevel(item.config?.EquipPlace ?? 0, level);
    /// <summary>Level that the item would reach with the additional experience.</summary>
    internal int ToLv(ItemModel item, int additional) =>
        DogzEquipPlusConfig.GetLevel(GetProficiency(item) + additional, GetMaxLevel(item), level => GetLevelRow(item, level));

    /// <summary>Experience and price for all selected items.</summary>
    internal EnhancementGain SelectedGain
    {
        get
        {
            var sum = default(EnhancementGain);
            foreach (var (grid, count) in Absorption_Dic)
                if (GetConsumable(grid) is { config: { } row } item)
                    sum += EnhancementGain.Calculate(row, count, GetExperience(item));
            return sum;
        }
    }

    internal int GainProficiency => IsToggleBool ? SelectedGain.DoubleProficiency : SelectedGain.SingleProficiency;

    /// <summary>Returns whether the selected items already bring the equipment to its highest level, so that more would be wasted.</summary>
    public bool IsFullLevel() => GetWornItem(DogZBagIndex) is { } piece && Math.Max(GetLV(piece), ToLv(piece, GainProficiency)) >= GetMaxLevel(piece);

    /// <summary>Returns whether a precious item is selected.</summary>
    public bool IsNeedEquipment() => Absorption_Dic.Keys.Any(static grid =>
        GetConsumable(grid)?.config is { EquipPlace: > 0, ItemColor: > PremiumQuality });

    /// <summary>Items that can be consumed: crystals first, then equipment with the most experience.</summary>
    internal static List<ItemModel> GetGodBeastBag() =>
    [
        .. (Packs.GetSinglePack(PackType.DogzItem)?.GetAllItems().Values ?? Enumerable.Empty<ItemModel>())
            .Where(static item => item.config is { ItemColor: <= PremiumQuality } row && EnhancementGain.HasExperience(row))
            .OrderBy(static item => !IsCrystal(item))
            .ThenByDescending(static item => (GetProficiency(item), item.config!.ItemColor, item.config.StarLevel))
            .ThenBy(static item => (item.config!.EquipPlace, item.score)),
    ];

    internal static bool IsCrystal(ItemModel item) => item.config?.Type == CrystalType;
    const int CrystalType = 70;

    /// <summary>Attributes from enhancement for all equipment of a beast.</summary>
    public Dictionary<int, int> AllEnhancedProperties(int GodBeastNumber)
    {
        var sum = new Dictionary<int, int>();
        foreach (var item in Beasts.GetDogzEquips(GodBeastNumber) ?? [])
            foreach (var (type, value) in GetEnhancedAttributes(item)) sum[type] = sum.GetValueOrDefault(type) + value;
        return sum;
    }

    /// <summary>Attributes from enhancement for one piece of equipment.</summary>
    [PublicApi] public Dictionary<int, int> SiteEnhancementAttribute(PackType PackTypeGodBeast, int GodBeastIndex) =>
        Packs.GetItemByIndex(PackTypeGodBeast, GodBeastIndex) is { } item ? GetEnhancedAttributes(item) : [];

    internal static Dictionary<int, int> GetEnhancedAttributes(ItemModel item)
    {
        var gains = new Dictionary<int, int>();
        if (GetLV(item) is > 0 and var level && GetLevelRow(item, level) is { } row)
            foreach (var (type, value) in row.attType.Zip(row.attValue)) gains[type] = value;
        return gains;
    }
}
