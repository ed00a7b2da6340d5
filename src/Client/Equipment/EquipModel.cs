using Newtonsoft.Json.Linq;
using Vexal.UI;

/// <summary>What the hero wears, set by set. The server keeps all of it in one pack; which place there is whose says a table.</summary>
public partial class EquipModel : Model, IAfterPlayerDataInitialize, IPlayerLoginOk
{
    const int NoRealm = 9999;

    /// <summary>The places of a set.</summary>
    public static readonly List<int> realmEquipTypes = [.. Enumerable.Range(1, EquipSet.Places)];
    static readonly Dictionary<int, string> equipSetNames = [];

    readonly OrderedDictionary<int, EquipSet> equipSets = [];
    readonly List<int> sortedLevels = [];

    /// <summary>By function, the set with which its lists begin, counted from 1.</summary>
    public Dictionary<int, int> EquipLevelFuncID { get; } = [];
    /// <summary>What the window shows; 0 for nothing yet.</summary>
    public readonly LogicInt selectedLevel = new(), selectedStarLevel = new();
    /// <summary>The window shall open with what suits give.</summary>
    public bool isOpenSuiteAttrRect { get; set; }
    /// <summary>A set was chosen; it was chosen from a row of tabs that other windows have too.</summary>
    public event Action<int>? OnSelectSetEvent, OnSelectFuncSetEvent;

    public static PackModel packModel => PackModel.Instance;
    public static EquipStarModel starModel => EquipStarModel.Instance;
    public static EquipStrengthModel strengthModel => EquipStrengthModel.Instance;
    public static EquipTrainModel trainModel => EquipTrainModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    /// <summary>The level whose opening the player has seen.</summary>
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
        ReadWorn();
    }

    public override void UnInit()
    {
        packModel.refrechPackEvent -= OnItemPackRefresh;
        packModel.refreshItemCountEvent -= OnItemCountRefresh;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
        refreshAllSuitPoint = false;
    }

    /// <summary>A set opens with the lowest realm that any of its places names.</summary>
    void ParseConfig()
    {
        foreach (var places in EquipControlConfig.GetValues().GroupBy(static row => row.level))
            if (places.Min(static row => row.realm) is < NoRealm and var realm) equipSets.Add(places.Key, new(places.Key, realm));
        sortedLevels.AddRange(equipSets.Keys.Order());
        ParseEquipLevelFuncID();
    }

    public void ParseEquipLevelFuncID()
    {
        foreach (var (function, first) in Numbered("EquipPlusByFuncID")) EquipLevelFuncID[function] = Numbers.ReadOr<int>(first);
    }

    /// <summary>What suits of an equipment level are called.</summary>
    public static string GetSuitName(int level)
    {
        if (equipSetNames.Count == 0) foreach (var (number, name) in Numbered("EquipSuitFirstName")) equipSetNames[number] = name;
        return equipSetNames.GetValueOrDefault(level, "");
    }

    static IEnumerable<(int Number, string Text)> Numbered(string tunable) => RecordReading.TryParse(FuncConfigConfig.Get(tunable)?.Numerical1) is JObject members
        ? from member in members.Properties() select (Numbers.ReadOr<int>(member.Name), $"{member.Value}") : [];

    public EquipSet? GetEquipSet(int level) => equipSets.GetValueOrDefault(level);
    public List<int> GetAllEquipSets() => [.. equipSets.Keys];
    /// <summary>As one wants to see them: the set that he shows, then others that he wears, the newest first, then what he has left behind.</summary>
    public IEnumerable<int> GetSetsByUse() => sortedLevels.OrderByDescending(level => level == Hero.suitLevel)
        .ThenByDescending(level => realmEquipTypes.Any(place => GetEquip(new(level, place)) != "")).ThenByDescending(static level => level);
    /// <summary>What is worn there; empty for nothing.</summary>
    /// <param name="position">Level and place.</param>
    public string GetEquip(Int2 position) => GetEquipSet(position.x)?.GetEquip(position.y) ?? "";
    public bool IsLevelUnLocked(int level) => GetEquipSet(level)?.unLocked == true;
    /// <summary>From the lowest up to the first that is locked.</summary>
    public List<int> GetUnLockedEquipSets() => [.. sortedLevels.TakeWhile(IsLevelUnLocked)];
    public List<int> GetUnLockedEquipSetsByFuncID(int funcId) =>
        [.. sortedLevels.Skip(EquipLevelFuncID.GetValueOrDefault(funcId, 1) - 1).TakeWhile(IsLevelUnLocked)];
    /// <summary>The highest that is open.</summary>
    public int GetLastestUnLockEquipSet() => sortedLevels.FindLast(IsLevelUnLocked) is > 0 and var level ? level : 1;
    public static bool IsRealmEquip(int place) => realmEquipTypes.Contains(place);

    /// <summary>Where it would be worn; -1 for what cannot be worn.</summary>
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

    /// <summary>From a row of tabs: only the window of equipment follows at once, others by the event.</summary>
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
