namespace Vexal.UI;

/// <summary>Resolving runes into essence: the gain from each rune, and the player's selection. The selection by quality is saved.</summary>
public class RuneResolveModel : Model
{
    const int RootPoint = 108, ResolveRedpointId = 10802, TemporaryQuality = 4, DefaultQuality = 1;

    public readonly Redpoint redpoint = new(RootPoint, ResolveRedpointId);

    /// <summary>Pack indexes of the runes, in display order.</summary>
    public List<int> itemIndexs { get; private set; } = [];
    /// <summary>Position in the list → whether the rune is selected.</summary>
    public readonly Dictionary<int, bool> resolveSigns = [];
    /// <summary>
    /// Pack index and id of the runes that the player has selected or deselected one by one. They stay so while the window is open, also when
    /// other runes come or go.
    /// </summary>
    readonly Dictionary<(int Index, int Id), bool> chosenSigns = [];
    /// <summary>Visible cells of selected runes.</summary>
    public readonly List<TreeObject> resolveObjs = [];
    /// <summary>Whether the best quality is selected. This isn't saved, and is reset when the hero leaves a dungeon.</summary>
    public bool specialItemColorSign { get; private set; }

    /// <summary>Raised with the row's number when the player selects or deselects a rune.</summary>
    public event Action<int>? onResolveSelect;

    static RuneRules Rules => RuneModel.Instance.Rules;
    static VirtualPackModel Packs => VirtualPackModel.Instance;

    public override void Init()
    {
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        Packs.virtualPackRefresh += OnPackRefresh;
        FuncOpen.Instance.OnFuncStateChangeEvent += function => { if (function == FuncIds.Runes) RefreshRedpoint(); };
    }

    void OnPackRefresh(PackType pack)
    {
        if (pack != PackType.RunePack) return;
        RefreshRedpoint();
        // A new rune of the same kind can get the place of one that is gone.
        foreach (var (index, id) in chosenSigns.Keys.ToArray())
            if (!Packs.TryGetItem(PackType.RunePack, index, out RuneItem? item) || item?.id != id) chosenSigns.Remove((index, id));
    }

    void OnStageLoadFinish() { if (StageLoad.Instance.currentStage is not DungeonStage) specialItemColorSign = false; }

    /// <summary>Lights the red point when the rune pack is full.</summary>
    public void RefreshRedpoint() => redpoint.state =
        FuncOpen.Instance.IsFuncOpen(FuncIds.Runes) && Packs.GetPackRemainCount(PackType.RunePack) == 0 ? RedPointState.Simple : RedPointState.None;

    public float GetRuneResolveGetSplinters(int id, int level, bool fromCompose) => Rules.GetEssence(id, level, fromCompose);
    [PublicApi] public float GetRuneResolveGetSouls(int id) => Rules.GetBaseEssence(id);
    [PublicApi] public bool IsComposeSource(int sourceType) => RuneRules.ReturnsMagicEssence(sourceType);

    static string GetSaveKey(int quality) => $"RuneBreakSelect_{PlayerDatas.Instance.baseData.PlayerID}_{quality}";

    public bool IsQualitySign(int itemColor) =>
        itemColor == TemporaryQuality ? specialItemColorSign : LocalSave.GetBool(GetSaveKey(itemColor), itemColor == DefaultQuality);

    public void SetQualityMark(int itemColor, bool mark)
    {
        if (itemColor == TemporaryQuality) specialItemColorSign = mark;
        else LocalSave.SetBool(GetSaveKey(itemColor), mark);
    }

    public void RefreshResolveSelect(int line) => Signals.RaiseEach(onResolveSelect, line);

    /// <summary>Rune at this position of the list, or null if it is gone.</summary>
    internal RuneItem? GetItemAt(int position) =>
        position < itemIndexs.Count && Packs.TryGetItem(PackType.RunePack, itemIndexs[position], out RuneItem? item) ? item : null;

    internal IEnumerable<RuneItem> SelectedItems => resolveSigns.Where(static one => one.Value).Select(one => GetItemAt(one.Key)).OfType<RuneItem>();

    /// <summary>Sorts runes before essence items, and by quality, level and kind.</summary>
    internal void SortItems() => itemIndexs = [.. RuneModel.PackRunes.OrderBy(static item => item.itemType)
        .ThenByDescending(static item => ItemConfig.Get(item.id)?.ItemColor).ThenByDescending(static item => item.level)
        .ThenByDescending(static item => item.id).Select(static item => item.index)];

    /// <summary>Restores the selection: essence items are always selected, runes by the saved choice for their quality.</summary>
    internal void ResetSigns()
    {
        resolveSigns.Clear();
        for (int i = 0; i < itemIndexs.Count; i++)
            if (GetItemAt(i) is { } item)
                resolveSigns[i] = chosenSigns.TryGetValue((item.index, item.id), out bool chosen) ? chosen
                    : item.itemType == RuneModel.RUNE_CREAMTYPE || IsQualitySign(ItemConfig.Get(item.id)?.ItemColor ?? 0);
    }

    internal void ForgetChosenSigns() => chosenSigns.Clear();

    /// <summary>Selects or deselects the rune at this position of the list.</summary>
    internal void Toggle(int position)
    {
        if (GetItemAt(position) is not { } item || !resolveSigns.TryGetValue(position, out bool on)) return;
        resolveSigns[position] = chosenSigns[(item.index, item.id)] = !on;
    }

    internal void SelectQuality(int quality, bool on)
    {
        SetQualityMark(quality, on);
        for (int i = 0; i < itemIndexs.Count; i++)
            if (GetItemAt(i) is { itemType: RuneModel.RUNE_TYPE } item && ItemConfig.Get(item.id)?.ItemColor == quality)
            {
                resolveSigns[i] = on;
                chosenSigns.Remove((item.index, item.id));
            }
    }
}
