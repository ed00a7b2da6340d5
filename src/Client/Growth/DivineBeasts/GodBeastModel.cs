using Vexal.UI;

/// <summary>
/// Gifts grow by what is spent on them: other gifts, brushes, a good long scratch. Here is what the windows share about it: the gift in
/// hand, what the player would spend, and which gift wants care next. Only what beasts wear who help takes part.
/// </summary>
public partial class GodBeastModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const int Redpoint_key1 = 11202;
    const int Helping = 1, PremiumQuality = 4;

    /// <summary>By quality, the highest level of a gift.</summary>
    [Tunable("DogzAssist", 4)] public Dictionary<int, int> QualityLimit { get; private set; } = [];

    /// <summary>What would be spent: grids in the pack of the beasts' things, and how much from each.</summary>
    public OrderedDictionary<int, int> Absorption_Dic { get; } = [];
    /// <summary>The grid of the gift in hand, in the pack of what beasts wear.</summary>
    public int DogZBagIndex { get; set; }
    /// <summary>The grid with which the window shall open; -1 for none.</summary>
    public int ItemPlace { get; set; } = -1;
    /// <summary>The player pays for twice as much.</summary>
    public bool IsToggleBool { get; set; }

    /// <summary>The stack of which the player chooses how much, and in which column of the list it lies.</summary>
    public ItemModel? Crystal_ItemModel { get; set; }
    public int ItemInde => Crystal_ItemModel?.gridIndex ?? 0;
    public int ItemPos { get; set; } = 1;

    public event Action? AbsorbEvent;

    static PackModel Packs => PackModel.Instance;
    static DogzModel Beasts => DogzModel.Instance;
    static ItemModel? Worn(int grid) => Packs.GetItemByIndex(PackType.DogzEquip, grid);

    public override void Init()
    {
        TunableReader.Fill(this);
        // The beasts hear of a pack before this does.
        Beasts.UpdateAssistDogzEvent += UpdateAssistDogzEvent;
        Packs.refreshItemCountEvent += OnItem;
        DTC0721_tagMakeItemAnswer.MakeItemAnswerEvent += MakeItemAnswerEvent;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChangeEvent;
    }

    /// <summary>What the player has in hand stays: the line may have broken while he looked at it, and windows begin anew by themselves.</summary>
    public void OnBeforePlayerDataInitialize() => isServerPrepare = false;

    public void AbsorbEventUpdate() => Signals.RaiseEach(AbsorbEvent);

    /// <summary>So much of it; 0 leaves it out.</summary>
    internal void Determine(int grid, int count)
    {
        if (count > 0) Absorption_Dic[grid] = count; else Absorption_Dic.Remove(grid);
        AbsorbEventUpdate();
    }

    public static int GetLV(ItemModel? item) => item?.GetUseDataFirstValue(ItemUseDataKey.dogzEquipPlus) ?? 0;
    public static int GetProficiency(ItemModel? item) => CareFor(item) ?? 0;
    /// <summary>None for a gift that nobody has cared for yet.</summary>
    static int? CareFor(ItemModel? item) => item?.GetUseData(ItemUseDataKey.dogzEquipPlus) is [_, var care, ..] ? care : null;

    internal int MostOf(ItemModel? item) => QualityLimit.GetValueOrDefault(item?.config?.ItemColor ?? 0);
    internal static DogzEquipPlusConfig? RowOf(ItemModel item, int level) => DogzEquipPlusConfig.GetEquipplaceAndLevel(item.config?.EquipPlace ?? 0, level);
    /// <summary>The level that it would have with so much more.</summary>
    internal int ToLv(ItemModel item, int more) =>
        DogzEquipPlusConfig.LevelAfter(GetProficiency(item) + more, MostOf(item), level => RowOf(item, level));

    /// <summary>What all that is chosen brings.</summary>
    internal Care Chosen
    {
        get
        {
            var sum = default(Care);
            foreach (var (grid, count) in Absorption_Dic)
                if (Packs.GetItemByIndex(PackType.DogzItem, grid) is { config: { } row } item) sum += Care.Of(row, count, CareFor(item));
            return sum;
        }
    }

    internal int GainProficiency => IsToggleBool ? Chosen.DoubleProficiency : Chosen.SingleProficiency;

    /// <summary>More would be spent for nothing: it has got all that its highest level takes.</summary>
    public bool IsFullLevel()
    {
        if (Worn(DogZBagIndex) is not { } gift) return false;
        int most = MostOf(gift);
        return GetLV(gift) >= most || RowOf(gift, most) is { } last && GetProficiency(gift) + GainProficiency >= last.upExpTotal;
    }

    /// <summary>Something precious would be spent.</summary>
    public bool IsNeedEquipment() => Absorption_Dic.Keys.Any(static grid =>
        Packs.GetItemByIndex(PackType.DogzItem, grid)?.config is { EquipPlace: > 0, ItemColor: > PremiumQuality });

    /// <summary>What can be spent, as the player sees it: crystals first, then gifts that bring much care along.</summary>
    internal static List<ItemModel> GetGodBeastBag() =>
    [
        .. (Packs.GetSinglePack(PackType.DogzItem)?.GetAllItems().Values ?? Enumerable.Empty<ItemModel>())
            .Where(static item => item.config is { ItemColor: <= PremiumQuality } row && Care.IsIn(row))
            .OrderBy(static item => !IsCrystal(item)).ThenByDescending(static item => (GetProficiency(item), item.config!.ItemColor, item.config.StarLevel))
            .ThenBy(static item => (item.config!.EquipPlace, item.score)),
    ];

    internal static bool IsCrystal(ItemModel item) => item.config?.Type == CrystalType;
    const int CrystalType = 70;

    /// <summary>What the care for all that it wears gives a beast.</summary>
    public Dictionary<int, int> AllEnhancedProperties(int GodBeastNumber)
    {
        var sum = new Dictionary<int, int>();
        foreach (var item in Beasts.GetDogzEquips(GodBeastNumber) ?? [])
            foreach (var (type, value) in GainsOf(item)) sum[type] = sum.GetValueOrDefault(type) + value;
        return sum;
    }

    /// <summary>The same for a single gift.</summary>
    [Spare] public Dictionary<int, int> SiteEnhancementAttribute(PackType PackTypeGodBeast, int GodBeastIndex)
    {
        var gains = new Dictionary<int, int>();
        if (Packs.GetItemByIndex(PackTypeGodBeast, GodBeastIndex) is { } item) foreach (var (type, value) in GainsOf(item)) gains[type] = value;
        return gains;
    }

    static IEnumerable<(int Type, int Value)> GainsOf(ItemModel item) =>
        GetLV(item) is > 0 and var level && RowOf(item, level) is { } row ? row.attType.Zip(row.attValue) : [];
}
