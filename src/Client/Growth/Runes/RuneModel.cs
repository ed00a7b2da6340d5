using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>
/// The hero's runes and the holes that hold them. Other runes are in the rune pack. The rune tower unlocks holes and kinds of runes.
/// </summary>
public partial class RuneModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const int RUNE_TYPE = RuneRules.RUNE_TYPE, RUNE_CREAMTYPE = RuneRules.RUNE_CREAMTYPE, RUNE_HOLE_COUNT = RuneRules.RUNE_HOLE_COUNT;
    const int Function = FuncIds.Runes;

    readonly Dictionary<int, RuneItem> holeItems = [];
    int m_SelectHole;

    public uint holeState { get; private set; }
    /// <summary>True after login. Holes that open from then on are shown as news.</summary>
    public bool serverInited { get; private set; }
    public int specialHole => RuneRules.SpecialHole;
    /// <summary>Highest floor of the rune tower that the player has passed.</summary>
    public int passRuneTowerFloor { get; private set; }
    public int samePropertyHoleLimit => Rules.SamePropertyHoleLimit;
    /// <summary>True during the animation that opens the purchasable hole. The hole is still drawn as locked meanwhile.</summary>
    public bool unlockingSpecialHole { get; set; }

    public event Action? onRuneHoleRefresh, onSelectHoleRefresh, onRuneTowerRefresh, onJumpToCompose;
    /// <summary>Raised with the hole's number when it opens.</summary>
    public event Action<int>? onOpenNewHole;

    public int selectHole
    {
        get => m_SelectHole;
        set => Signals.Change(ref m_SelectHole, value, onSelectHoleRefresh);
    }

    public RuneRules Rules { get; private set; } = new(static _ => null, [], static _ => null);

    static PlayerExtersionData MoneyData => PlayerDatas.Instance.extersion;
    static VirtualPackModel Packs => VirtualPackModel.Instance;

    public override void Init()
    {
        var rules = Rules = new(FuncConfigConfig.Get, RuneConfig.GetValues(), ItemConfig.Get);
        Background.Run(rules.Precalculate);
        Packs.virtualPackRefresh += OnPackRefresh;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunctionChange;
        TimeMgr.Instance.OnDayEvent += RefreshSpecialHoleRedpoint;
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
    }

    void OnPackRefresh(PackType pack) { if (pack == PackType.RunePack) RefreshRedpoint(); }
    void OnFunctionChange(int function) { if (function == Function) RefreshRedpoint(); }

    void OnPlayerDataRefresh(PlayerDataType type)
    {
        if (type == PlayerDataType.LV) RefreshSpecialHoleRedpoint();
        else if (type == PlayerDataType.RuneSplinters) RefreshRedpoint();
    }

    public void OnBeforePlayerDataInitialize()
    {
        holeItems.Clear();
        serverInited = false;
    }

    public void OnPlayerLoginOk()
    {
        serverInited = true;
        RefreshRedpoint();
        RefreshSpecialHoleRedpoint();
    }

    public void ReceivePackage(HA31F_tagMCRuneInfo record)
    {
        uint before = holeState;
        holeState = record.RuneHoleOpenState;
        var runeData = record.RuneDataList ?? [];
        for (int hole = 0; hole < runeData.Length; hole++)
        {
            if (runeData[hole] == 0) { holeItems.Remove(hole); continue; }
            if (!holeItems.TryGetValue(hole, out var item)) holeItems[hole] = item = new();
            item.ParseHoleItem(hole, runeData[hole]);
        }
        for (int hole = 0; serverInited && hole < RUNE_HOLE_COUNT; hole++)
            if (IsRuneHoleOpen(hole, holeState) && !IsRuneHoleOpen(hole, before)) Signals.RaiseEach(onOpenNewHole, hole);
        Signals.RaiseEach(onRuneHoleRefresh);
        RefreshRedpoint();
        RefreshSpecialHoleRedpoint();
    }

    public void ReceivePackage(HA3BA_tagMCTrialTowerInfo record)
    {
        passRuneTowerFloor = (int)record.PassLV;
        Signals.RaiseEach(onRuneTowerRefresh);
    }

    /// <summary>Switches the open rune window to its composing page.</summary>
    public void JumpToCompose() => Signals.RaiseEach(onJumpToCompose);

    public bool IsRuneHoleOpen(int hole, uint state) =>
        hole is >= 0 and < 32 ? (state >> hole & 1) == 1 : throw new ArgumentOutOfRangeException(nameof(hole));
    internal bool IsOpen(int hole) => IsRuneHoleOpen(hole, holeState);

    public bool TryGetRuneHoleItem(int hole, [NotNullWhen(true)] out RuneItem? item) => holeItems.TryGetValue(hole, out item);

    public bool TryGetRuneHoleCondition(int hole, out RuneHoleCondition condition)
    {
        bool known = hole is >= 0 and < RUNE_HOLE_COUNT;
        condition = known ? Rules.Conditions[hole] : default;
        return known;
    }

    /// <summary>All runes in the rune pack, in its order.</summary>
    internal static IEnumerable<RuneItem> PackRunes
    {
        get
        {
            Packs.TryGetItems(PackType.RunePack, out var indexes);
            foreach (int index in indexes) if (Packs.TryGetItem(PackType.RunePack, index, out RuneItem? item) && item is not null) yield return item;
        }
    }

    public int GetRuneInlayCount() => holeItems.Count;
    public int GetRuneTotalLevel() => holeItems.Values.Sum(static item => item.level);
    /// <summary>Number of items of this type in the rune pack. 0 counts all types.</summary>
    public int GetRuneTotalCount(int itemType) => PackRunes.Count(item => itemType == 0 || item.itemType == itemType);
}
