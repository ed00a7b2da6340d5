namespace Vexal.UI;

// Red points of the holes. Only one hole is suggested at a time: first an empty one, then one with a better rune in the pack, then one whose rune
// can be upgraded.
public partial class RuneModel
{
    public const int RUNE_REDPOINT_BASE = 10801;
    const int RootPoint = 108, MainInterface = 1, FirstHoleRedpointId = 1080100;

    public readonly Redpoint baseRedpoint = new(MainInterface, RootPoint), redpoint = new(RootPoint, RUNE_REDPOINT_BASE);
    public readonly Redpoint specialHoleRedpoint = new(RUNE_REDPOINT_BASE, FirstHoleRedpointId);
    readonly RuneHoleRedpoint[] holeRedpoints = [.. Enumerable.Range(0, RUNE_HOLE_COUNT).Select(static hole => new RuneHoleRedpoint(hole))];

    /// <summary>Red points of one hole: for the hole itself, for upgrading and for replacing its rune.</summary>
    public sealed class RuneHoleRedpoint
    {
        const int IdsPerHole = 3;
        public readonly Redpoint redpoint, levelUpRedpoint, replaceRedpoint;

        internal RuneHoleRedpoint(int hole)
        {
            int id = FirstHoleRedpointId + hole * IdsPerHole + 1;
            redpoint = new(RUNE_REDPOINT_BASE, id);
            levelUpRedpoint = new(id, id + 1);
            replaceRedpoint = new(id, id + 2);
        }
    }

    public void RefreshRedpoint()
    {
        int holeToReplace = NoHole, holeToUpgrade = NoHole;
        if (IsFuncOpen && (holeToReplace = ExistEmptyHoleSatisfyInlay()) == NoHole
            && (holeToReplace = FindFirstHole(SatisfyInlayBetterHole)) == NoHole)
            holeToUpgrade = Enumerable.Range(0, RUNE_HOLE_COUNT).Where(SatisfyLevelUpHole).Order(Comparer<int>.Create(CompareLevelUp))
                .FirstOrDefault(NoHole);
        for (int hole = 0; hole < holeRedpoints.Length; hole++)
        {
            holeRedpoints[hole].levelUpRedpoint.IsOn = hole == holeToUpgrade;
            holeRedpoints[hole].replaceRedpoint.IsOn = hole == holeToReplace;
        }
    }

    /// <summary>Sorts by rune level, then by upgrade cost.</summary>
    int CompareLevelUp(int one, int other)
    {
        if (!holeItems.TryGetValue(one, out var a) || !holeItems.TryGetValue(other, out var b)) return one.CompareTo(other);
        return (a.level, GetLevelUpRequireRuneEssence(a.id, a.level), one).CompareTo((b.level, GetLevelUpRequireRuneEssence(b.id, b.level), other));
    }

    /// <summary>Reminds the player once a day that the hole he has bought is still empty. Only within a range of hero levels.</summary>
    public void RefreshSpecialHoleRedpoint()
    {
        int level = PlayerDatas.Instance.baseData.LV;
        int[] levelRange = ConfigParse.GetMultipleStr<int>(FuncConfigConfig.Get("RuneSpecialRedLevel")?.Numerical1) ?? [];
        bool isEmpty = IsOpen(specialHole) && !holeItems.ContainsKey(specialHole);
        specialHoleRedpoint.IsOn = IsFuncOpen && isEmpty && !DayRemind.Instance.GetDayRemind(DayRemind.RUNE_SPECIAL_HOLE)
            && TryGetRuneHoleCondition(specialHole, out var condition) && level >= condition.playerLevel
            && levelRange is [var from, var to, ..] && level >= from && level < to;
    }

    public void SetDayRemind()
    {
        if (specialHoleRedpoint.state != RedPointState.Simple) return;
        DayRemind.Instance.SetDayRemind(DayRemind.RUNE_SPECIAL_HOLE, 1);
        RefreshSpecialHoleRedpoint();
    }
}
