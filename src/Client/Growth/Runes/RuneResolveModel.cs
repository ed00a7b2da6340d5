namespace Vexal.UI;

/// <summary>Runes that become essence again: what each gives, and which the player has marked. Marks by quality are remembered.</summary>
public class RuneResolveModel : Model
{
    const int RootPoint = 108, OwnPoint = 10802, RememberedUntilHome = 4, MarkedAtFirst = 1;

    public readonly Redpoint redpoint = new(RootPoint, OwnPoint);

    /// <summary>Places of the pack, in the order in which they are shown.</summary>
    public List<int> itemIndexs { get; private set; } = [];
    /// <summary>By their place in that order.</summary>
    public readonly Dictionary<int, bool> resolveSigns = [];
    /// <summary>Of those that are seen and marked.</summary>
    public readonly List<TreeObject> resolveObjs = [];
    /// <summary>The best ones are marked only until he leaves the world.</summary>
    public bool specialItemColorSign { get; private set; }

    /// <summary>He has marked one in that row.</summary>
    public event Action<int>? onResolveSelect;

    static RuneRules Rules => RuneModel.Instance.Rules;
    static VirtualPackModel Packs => VirtualPackModel.Instance;

    public override void Init()
    {
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        Packs.virtualPackRefresh += pack => { if (pack == PackType.RunePack) RefreshRedpoint(); };
        FuncOpen.Instance.OnFuncStateChangeEvent += function => { if (function == FuncIds.Runes) RefreshRedpoint(); };
    }

    void OnStageLoadFinish() { if (StageLoad.Instance.currentStage is not DungeonStage) specialItemColorSign = false; }

    /// <summary>There is no room for another rune.</summary>
    public void RefreshRedpoint() => redpoint.state =
        FuncOpen.Instance.IsFuncOpen(FuncIds.Runes) && Packs.GetPackRemainCount(PackType.RunePack) == 0 ? RedPointState.Simple : RedPointState.None;

    public float GetRuneResolveGetSplinters(int id, int level, bool fromCompose) => Rules.EssenceIn(id, level, fromCompose);
    [Spare] public float GetRuneResolveGetSouls(int id) => Rules.BaseEssence(id);
    [Spare] public bool IsComposeSource(int sourceType) => RuneRules.GivesMagicBack(sourceType);

    static string KeyOf(int quality) => $"RuneBreakSelect_{PlayerDatas.Instance.baseData.PlayerID}_{quality}";

    public bool IsQualitySign(int itemColor) =>
        itemColor == RememberedUntilHome ? specialItemColorSign : LocalSave.GetBool(KeyOf(itemColor), itemColor == MarkedAtFirst);

    public void SetQualityMark(int itemColor, bool mark)
    {
        if (itemColor == RememberedUntilHome) specialItemColorSign = mark;
        else LocalSave.SetBool(KeyOf(itemColor), mark);
    }

    public void RefreshResolveSelect(int line) => Signals.RaiseEach(onResolveSelect, line);

    /// <summary>None when nothing lies there any more.</summary>
    internal RuneItem? ItemAt(int position) =>
        position < itemIndexs.Count && Packs.TryGetItem(PackType.RunePack, itemIndexs[position], out RuneItem? item) ? item : null;

    internal IEnumerable<RuneItem> Marked => resolveSigns.Where(static one => one.Value).Select(one => ItemAt(one.Key)).OfType<RuneItem>();

    /// <summary>Runes before essence, the better first.</summary>
    internal void SortItems() => itemIndexs = [.. RuneModel.Pack.OrderBy(static item => item.itemType)
        .ThenByDescending(static item => ItemConfig.Get(item.id)?.ItemColor).ThenByDescending(static item => item.level)
        .ThenByDescending(static item => item.id).Select(static item => item.index)];

    /// <summary>Essence is always marked; runes follow their quality.</summary>
    internal void ResetSigns()
    {
        resolveSigns.Clear();
        for (int i = 0; i < itemIndexs.Count; i++)
            if (ItemAt(i) is { } item)
                resolveSigns[i] = item.itemType == RuneModel.RUNE_CREAMTYPE || IsQualitySign(ItemConfig.Get(item.id)?.ItemColor ?? 0);
    }

    internal void Mark(int quality, bool on)
    {
        SetQualityMark(quality, on);
        for (int i = 0; i < itemIndexs.Count; i++)
            if (ItemAt(i) is { itemType: RuneModel.RUNE_TYPE } item && ItemConfig.Get(item.id)?.ItemColor == quality) resolveSigns[i] = on;
    }
}
