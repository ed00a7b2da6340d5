using Newtonsoft.Json.Linq;
using Vexal.UI;

/// <summary>The hero's equipment, organised in sets. The server stores all pieces in one pack; a table maps its slots to sets.</summary>
public partial class EquipModel : Model, IAfterPlayerDataInitialize, IPlayerLoginOk
{
    const int NeverUnlocked = 9999;

    /// <summary>The slots of a set.</summary>
    public static readonly List<int> realmEquipTypes = [.. Enumerable.Range(1, EquipSet.SlotCount)];
    static readonly Dictionary<int, string> equipSetNames = [];

    readonly OrderedDictionary<int, EquipSet> equipSets = [];
    readonly List<int> sortedLevels = [];

    /// <summary>Feature id → number of the first set that the feature's window lists, counted from 1.</summary>
    public Dictionary<int, int> EquipLevelFuncID { get; } = [];
    /// <summary>Selected set and star tier in the window; 0 for none.</summary>
    public readonly LogicInt selectedLevel = new(), selectedStarLevel = new();
    /// <summary>True if the window should open with the list of suit bonuses.</summary>
    public bool isOpenSuiteAttrRect { get; set; }
    /// <summary>Raised when a set is selected: in the equipment window, or in the row of set tabs that several windows share.</summary>
    public event Action<int>? OnSelectSetEvent, OnSelectFuncSetEvent;

    public static PackModel packModel => PackModel.Instance;
    public static EquipStarModel starModel => EquipStarModel.Instance;
    public static EquipStrengthModel strengthModel => EquipStrengthModel.Instance;
    public static EquipTrainModel trainModel => EquipTrainModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    /// <summary>The highest equipment level whose unlock effect the player has seen.</summary>
    public int showedUnLockLevel
    {
        get => LocalSave.GetInt($"{Hero.PlayerID}EquipSetUnLockHasShowed", 1);
        set => LocalSave.SetInt($"{Hero.PlayerID}EquipSetUnLockHasShowed", value);
    }

    public override void Init()
    {
        ParseConfig();
        packModel.refrechPackEvent += OnItemPackRefresh;
        packModel.refreshItemCountEvent += OnItemCountRefresh;
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
        starModel.starLevelRefresh += OnStarLevelRefresh;
        LoadWornItems();
    }

    public override void UnInit()
    {
        packModel.refrechPackEvent -= OnItemPackRefresh;
        packModel.refreshItemCountEvent -= OnItemCountRefresh;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
        starModel.starLevelRefresh -= OnStarLevelRefresh;
        refreshAllSuitPoint = false;
    }

    /// <summary>A set is unlocked by the lowest realm among its slots.</summary>
    void ParseConfig()
    {
        foreach (var rows in EquipControlConfig.GetValues().GroupBy(static row => row.level))
            if (rows.Min(static row => row.realm) is < NeverUnlocked and var realm) equipSets.Add(rows.Key, new(rows.Key, realm));
        sortedLevels.AddRange(equipSets.Keys.Order());
        ParseEquipLevelFuncID();
    }

    public void ParseEquipLevelFuncID()
    {
        foreach (var (function, first) in ReadNumberedTexts("EquipPlusByFuncID")) EquipLevelFuncID[function] = Numbers.ReadOr<int>(first);
    }

    /// <summary>Name of the suits of an equipment level.</summary>
    public static string GetSuitName(int level)
    {
        if (equipSetNames.Count == 0) foreach (var (number, name) in ReadNumberedTexts("EquipSuitFirstName")) equipSetNames[number] = name;
        return equipSetNames.GetValueOrDefault(level, "");
    }

    static IEnumerable<(int Number, string Text)> ReadNumberedTexts(string tunable) =>
        RecordReading.TryParse(FuncConfigConfig.Get(tunable)?.Numerical1) is JObject members
        ? from member in members.Properties() select (Numbers.ReadOr<int>(member.Name), $"{member.Value}") : [];

    public EquipSet? GetEquipSet(int level) => equipSets.GetValueOrDefault(level);
    public List<int> GetAllEquipSets() => [.. equipSets.Keys];
    /// <summary>Sorted for the player: first the set that others see, then sets that he wears, then empty ones; higher levels first.</summary>
    public IEnumerable<int> GetSortedSets() => sortedLevels.OrderByDescending(level => level == Hero.suitLevel)
        .ThenByDescending(level => realmEquipTypes.Any(place => GetEquip(new(level, place)) != "")).ThenByDescending(static level => level);
    /// <summary>Guid of the piece in a slot; empty for none.</summary>
    /// <param name="position">Equipment level and slot.</param>
    public string GetEquip(Int2 position) => GetEquipSet(position.x)?.GetEquip(position.y) ?? "";
    public bool IsLevelUnLocked(int level) => GetEquipSet(level)?.unLocked == true;
    /// <summary>From the lowest set up to the first locked one.</summary>
    public List<int> GetUnLockedEquipSets() => [.. sortedLevels.TakeWhile(IsLevelUnLocked)];
    public List<int> GetUnLockedEquipSetsByFuncID(int funcId) =>
        [.. sortedLevels.Skip(EquipLevelFuncID.GetValueOrDefault(funcId, 1) - 1).TakeWhile(IsLevelUnLocked)];
    /// <summary>The highest unlocked set.</summary>
    public int GetLastestUnLockEquipSet() => sortedLevels.FindLast(IsLevelUnLocked) is > 0 and var level ? level : 1;
    public static bool IsRealmEquip(int place) => realmEquipTypes.Contains(place);

    /// <summary>Slot in the server's pack where the item is worn; -1 if it can't be worn.</summary>
    public int GetItemServerEquipPlace(int itemId)
    {
        if (ItemConfig.Get(itemId) is not { EquipPlace: >= 1 and <= 14 or 16 or 17 } piece) return -1;
        return EquipPlaceMapConfig.TryGetServerPlace(IsRealmEquip(piece.EquipPlace) ? piece.LV : 0, piece.EquipPlace, out int place) ? place : -1;
    }

    public void SelectSet(int level)
    {
        selectedLevel.value = level;
        if (selectedLevel.dirty)
        {
            selectedStarLevel.value = 0;
            selectedStarLevel.dirty = true;
            (appearance.value, fightPoint.value) = (GetAppearance(level), GetFightPoint(level));
            RefreshCandidateEquips(level);
        }
        MarkSelected();
        UpdateSuitPlaces(level, selectedStarLevel.value);
        UpdateSuitProperty(level, selectedStarLevel.value);
        Signals.RaiseEach(OnSelectSetEvent, level);
    }

    /// <summary>Selects a set in the shared row of tabs. The equipment window changes immediately; other windows handle the event.</summary>
    public void SelectFuncSet(int level)
    {
        Signals.RaiseEach(OnSelectFuncSetEvent, level);
        if (WindowCenter.Instance.IsOpen<RealmEquipWin>()) SelectSet(level);
    }

    void MarkSelected()
    {
        foreach (var set in equipSets.Values) set.selected.value = set.level == selectedLevel.value;
        UpdateAppearanceState(selectedLevel.value);
    }
}
