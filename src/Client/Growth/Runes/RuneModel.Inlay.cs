using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

// Which rune may go where, and the player's choice.
public partial class RuneModel
{
    const int NoHole = 100;

    Dictionary<int, int> Set => holeItems.ToDictionary(static one => one.Key, static one => one.Value.id);
    static bool Works => FuncOpen.Instance.IsFuncOpen(Function);

    [Spare] public int GetSamePropertyHoleCount(int property, int hole) => Rules.CountSame(Set, property, hole);
    public int GetMaxSamePropertyHoleCount(int id, int hole) => Rules.MostSame(Set, id, hole);
    public int GetMultiPropertyHoleCount() => Rules.CountMulti(Set);
    /// <summary>How many runes of several attributes a floor allows; with 0 as many as he may set now.</summary>
    public int GetMultiPropertyInlayCount(int tower) => Rules.MultiAllowed(tower == 0 ? passRuneTowerFloor : tower);

    /// <param name="tower">The next floor that allows more.</param>
    public bool IsUnlockAllMultiPropertyInlay(out int tower) => (tower = Rules.NextMultiFloor(passRuneTowerFloor)) == 0;

    public bool SatisfyInlayHole(RuneItem item, int hole) => item.itemType != RUNE_CREAMTYPE && GetMaxSamePropertyHoleCount(item.id, hole) < samePropertyHoleLimit
        && (!IsMultiPropertyRune(item.id) || GetMultiPropertyHoleCount() < GetMultiPropertyInlayCount(0));

    /// <summary>It waits, and there is something for it.</summary>
    public bool SatisfyInlayHole(int hole) => Works && IsOpen(hole) && !holeItems.ContainsKey(hole) && Pack.Any(item => SatisfyInlayHole(item, hole));

    public bool IsSameWithRuneHole(int id, int hole) => holeItems.TryGetValue(hole, out var there) && there.IsExistSameProperty(id);

    /// <summary>Levels do not count: they can be raised.</summary>
    public bool IsBetterRuneWithHole(int id, int hole) => ItemConfig.Get(id) is { Type: not RUNE_CREAMTYPE } row && IsSameWithRuneHole(id, hole)
        && (ItemConfig.Get(holeItems[hole].id)?.ItemColor ?? 0) < row.ItemColor;

    public bool SatisfyInlayBetterHole(int hole)
    {
        if (!Works || !IsOpen(hole) || !holeItems.TryGetValue(hole, out var there)) return false;
        bool anyKind = GetMultiPropertyHoleCount() < GetMultiPropertyInlayCount(0) || IsMultiPropertyRune(there.id);
        return Pack.Any(item => IsBetterRuneWithHole(item.id, hole) && (anyKind || !IsMultiPropertyRune(item.id)));
    }

    public bool SatisfyLevelUpHole(int hole) => Works && holeItems.TryGetValue(hole, out var there) && !IsRuneMaxLevel(there.id, there.level)
        && Purse.runeEssence >= GetLevelUpRequireRuneEssence(there.id, there.level);

    /// <summary>The lowest one without a rune, open or not.</summary>
    public bool ExistEmptyHole(out int hole)
    {
        for (hole = 0; hole < RUNE_HOLE_COUNT; hole++) if (!holeItems.ContainsKey(hole)) return true;
        return false;
    }

    /// <summary>The lowest hole that waits for something he has; 100 for none.</summary>
    public int ExistEmptyHoleSatisfyInlay() => FirstHole(SatisfyInlayHole);

    static int FirstHole(Func<int, bool> fits)
    {
        for (int hole = 0; hole < RUNE_HOLE_COUNT; hole++) if (fits(hole)) return hole;
        return NoHole;
    }

    /// <summary>He has one at least that good for the lowest empty hole.</summary>
    public bool TryEquipRuneByColor(int itemColor, out int hole)
    {
        if (!ExistEmptyHole(out hole)) return false;
        int empty = hole;
        return Pack.Any(item => ItemConfig.Get(item.id)?.ItemColor >= itemColor && SatisfyInlayHole(item, empty));
    }

    public void SelectRunePackItem(RuneItem item, int hole)
    {
        switch (Rules.FitOf(Set, item.id, hole, passRuneTowerFloor, out int leaves))
        {
            case RuneFit.TooManyDoubles:
                SysNotifyMgr.Instance.ShowTip("RuneGridUnEnough", GetMultiPropertyInlayCount(0));
                break;
            case RuneFit.TooManyAlike:
                ServerTipDetails.DisplayNormalTip(Language.Get("L1078", samePropertyHoleLimit));
                break;
            case RuneFit.OneLeaves:
                int place = item.index;
                ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("SwitchDoublePropertyRune"), ok =>
                {
                    if (!ok) return;
                    SwitchRune(PackType.InterimPack, leaves, PackType.RunePack, 0);
                    SetIn(place, hole);
                });
                break;
            default:
                SetIn(item.index, hole);
                break;
        }
    }

    static void SetIn(int place, int hole)
    {
        SwitchRune(PackType.RunePack, place, PackType.InterimPack, hole);
        WindowCenter.Instance.Close<RunePackWin>();
    }

    /// <summary>Holes are the places of a pack of their own.</summary>
    public static void SwitchRune(PackType from, int place, PackType to, int goal) => GameNetSystem.Instance.SendInfo(new C073D_tagCPackItemExchange
    {
        SrcBackpack = (byte)from, SrcIndex = (ushort)place, DesBackPack = (byte)to, DestIndex = (ushort)goal,
    });

    public bool TryGetRedpoint(int hole, [NotNullWhen(true)] out RuneHoleRedpoint? redpoints) =>
        (redpoints = holeRedpoints.ElementAtOrDefault(hole)) is not null;
}
