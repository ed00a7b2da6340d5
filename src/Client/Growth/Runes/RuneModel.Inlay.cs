using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

// Placing runes into holes.
public partial class RuneModel
{
    const int NoHole = 100;

    Dictionary<int, int> RuneIdsByHole => holeItems.ToDictionary(static one => one.Key, static one => one.Value.id);
    static bool IsFuncOpen => FuncOpen.Instance.IsFuncOpen(Function);

    [PublicApi] public int GetSamePropertyHoleCount(int property, int hole) => Rules.CountWithAttribute(RuneIdsByHole, property, hole);
    public int GetMaxSamePropertyHoleCount(int id, int hole) => Rules.GetMaxSameCount(RuneIdsByHole, id, hole);
    public int GetMultiPropertyHoleCount() => Rules.CountMultiRunes(RuneIdsByHole);
    /// <summary>Number of multi-attribute runes that the tower floor allows. 0 stands for the floor that the player has passed.</summary>
    public int GetMultiPropertyInlayCount(int tower) => Rules.GetMaxMultiRunes(tower == 0 ? passRuneTowerFloor : tower);

    /// <param name="tower">Next floor that allows more, or 0 if there is none.</param>
    public bool IsUnlockAllMultiPropertyInlay(out int tower) => (tower = Rules.GetNextMultiFloor(passRuneTowerFloor)) == 0;

    public bool SatisfyInlayHole(RuneItem item, int hole) =>
        item.itemType != RUNE_CREAMTYPE && GetMaxSamePropertyHoleCount(item.id, hole) < samePropertyHoleLimit
        && (!IsMultiPropertyRune(item.id) || GetMultiPropertyHoleCount() < GetMultiPropertyInlayCount(0));

    /// <summary>Returns whether the hole is open and empty, and the pack holds a rune that fits.</summary>
    public bool SatisfyInlayHole(int hole) =>
        IsFuncOpen && IsOpen(hole) && !holeItems.ContainsKey(hole) && PackRunes.Any(item => SatisfyInlayHole(item, hole));

    public bool IsSameWithRuneHole(int id, int hole) => holeItems.TryGetValue(hole, out var current) && current.IsExistSameProperty(id);

    /// <summary>
    /// Returns whether the rune shares an attribute with the one in the hole and has a higher quality. Levels aren't compared, because they can
    /// be raised.
    /// </summary>
    public bool IsBetterRuneWithHole(int id, int hole) => ItemConfig.Get(id) is { Type: not RUNE_CREAMTYPE } row && IsSameWithRuneHole(id, hole)
        && (ItemConfig.Get(holeItems[hole].id)?.ItemColor ?? 0) < row.ItemColor;

    /// <summary>
    /// Returns whether a rune of higher quality also gives more at its present level. A weaker one gets no red point: a player who follows it
    /// would lose attributes.
    /// </summary>
    public bool IsImprovement(RuneItem item, int hole) => IsBetterRuneWithHole(item.id, hole) && holeItems[hole] is var current
        && Rules.GetAttributes(item.id).Intersect(Rules.GetAttributes(current.id))
            .All(type => GetPropertyValue(item.id, item.level, type) > GetPropertyValue(current.id, current.level, type));

    public bool SatisfyInlayBetterHole(int hole)
    {
        if (!IsFuncOpen || !IsOpen(hole) || !holeItems.TryGetValue(hole, out var current)) return false;
        bool allowsMulti = GetMultiPropertyHoleCount() < GetMultiPropertyInlayCount(0) || IsMultiPropertyRune(current.id);
        return PackRunes.Any(item => IsImprovement(item, hole) && (allowsMulti || !IsMultiPropertyRune(item.id)));
    }

    public bool SatisfyLevelUpHole(int hole) =>
        IsFuncOpen && holeItems.TryGetValue(hole, out var current) && !IsRuneMaxLevel(current.id, current.level)
        && MoneyData.runeEssence >= GetLevelUpRequireRuneEssence(current.id, current.level);

    /// <summary>Finds the first hole without a rune, whether it is open or not.</summary>
    public bool ExistEmptyHole(out int hole)
    {
        for (hole = 0; hole < RUNE_HOLE_COUNT; hole++) if (!holeItems.ContainsKey(hole)) return true;
        return false;
    }

    /// <summary>First empty hole for which the pack holds a fitting rune, or 100 for none.</summary>
    public int ExistEmptyHoleSatisfyInlay() => FindFirstHole(SatisfyInlayHole);

    static int FindFirstHole(Func<int, bool> fits)
    {
        for (int hole = 0; hole < RUNE_HOLE_COUNT; hole++) if (fits(hole)) return hole;
        return NoHole;
    }

    /// <summary>Finds the first empty hole, and returns whether the pack holds a fitting rune of at least this quality.</summary>
    public bool TryEquipRuneByColor(int itemColor, out int hole)
    {
        if (!ExistEmptyHole(out hole)) return false;
        int empty = hole;
        return PackRunes.Any(item => ItemConfig.Get(item.id)?.ItemColor >= itemColor && SatisfyInlayHole(item, empty));
    }

    /// <summary>Says in a few words why the hero can't equip the rune, or returns an empty text if he can.</summary>
    public string GetObstacle(int id, int hole)
    {
        if (Rules.CheckFit(RuneIdsByHole, id, hole, passRuneTowerFloor, out _) == RuneFit.TooManyMultiRunes)
            return IsUnlockAllMultiPropertyInlay(out int floor) ? Language.Get("Rune_MultiFull", GetMultiPropertyInlayCount(0))
                : Language.Get("Rune_MultiLocked", RuneTowerFloorConfig.Get(floor)?.Number ?? 0);
        return GetFullAttribute(id, hole) is { } attribute ? Language.Get("Rune_Enough", samePropertyHoleLimit, attribute) : "";
    }

    /// <summary>The name of the rune's attribute of which the other holes already hold the highest allowed number.</summary>
    string? GetFullAttribute(int id, int hole) =>
        Rules.GetAttributes(id).Where(type => Rules.CountWithAttribute(RuneIdsByHole, type, hole) >= samePropertyHoleLimit)
            .Select(static type => PlayerPropertyConfig.Get(type)?.Name).FirstOrDefault();

    public void SelectRunePackItem(RuneItem item, int hole)
    {
        switch (Rules.CheckFit(RuneIdsByHole, item.id, hole, passRuneTowerFloor, out int holeToEmpty))
        {
            case RuneFit.TooManyMultiRunes:
                if (IsUnlockAllMultiPropertyInlay(out int floor)) SysNotifyMgr.Instance.ShowTip("RuneGridFull", GetMultiPropertyInlayCount(0));
                else SysNotifyMgr.Instance.ShowTip("RuneGridUnEnough", GetMultiPropertyInlayCount(0), RuneTowerConfig.GetFloorInSentence(floor),
                    GetMultiPropertyInlayCount(floor));
                break;
            case RuneFit.TooManySameAttribute:
                ServerTipDetails.DisplayNormalTip(Language.Get("L1078", samePropertyHoleLimit, GetFullAttribute(item.id, hole)));
                break;
            case RuneFit.NeedsRemoval:
                int packIndex = item.index;
                ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("SwitchDoublePropertyRune"), ok =>
                {
                    if (!ok) return;
                    SwitchRune(PackType.InterimPack, holeToEmpty, PackType.RunePack, 0);
                    PlaceRune(packIndex, hole);
                });
                break;
            default:
                PlaceRune(item.index, hole);
                break;
        }
    }

    /// <summary>The rune that the player wants to equip when the rune window opens; 0 for none.</summary>
    internal int runeToEquip { get; private set; }

    internal bool IsInPack(int id) => IsFuncOpen && PackRunes.Any(item => item.id == id);

    /// <summary>Takes the player from a tip to the list in which he can equip this rune.</summary>
    internal void GoToEquip(int id)
    {
        runeToEquip = id;
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.RuneFunc1);
    }

    /// <summary>Selects the slot into which the wanted rune fits best: an empty one, or else one with a weaker rune.</summary>
    internal int TakeRuneToEquip()
    {
        int id = runeToEquip;
        runeToEquip = 0;
        int[] open = [.. Enumerable.Range(0, RUNE_HOLE_COUNT).Where(hole => IsOpen(hole) && GetObstacle(id, hole) == "")];
        if (id != 0 && open.Length > 0)
            selectHole = open.OrderBy(holeItems.ContainsKey).ThenBy(hole => !IsBetterRuneWithHole(id, hole)).First();
        return id;
    }

    static void PlaceRune(int packIndex, int hole)
    {
        SwitchRune(PackType.RunePack, packIndex, PackType.InterimPack, hole);
        WindowCenter.Instance.Close<RunePackWin>();
    }

    /// <summary>Moves a rune between the rune pack and a hole. Requests treat the holes as grids of <see cref="PackType.InterimPack"/>.</summary>
    public static void SwitchRune(PackType from, int fromIndex, PackType to, int toIndex) =>
        GameNetSystem.Instance.SendInfo(new C073D_tagCPackItemExchange
    {
        SrcBackpack = (byte)from, SrcIndex = (ushort)fromIndex, DesBackPack = (byte)to, DestIndex = (ushort)toIndex,
    });

    public bool TryGetRedpoint(int hole, [NotNullWhen(true)] out RuneHoleRedpoint? redpoints) =>
        (redpoints = holeRedpoints.ElementAtOrDefault(hole)) is not null;
}
