using Vexal.UI;

// Red dots of the equipment sets.
public partial class EquipModel
{
    bool refreshAllSuitPoint;

    public void OnPlayerLoginOk()
    {
        // The player may have switched to another hero, whose dots haven't been calculated.
        refreshAllSuitPoint = false;
        UpdateRedpoints();
        UpdateSuitRedPoints();
    }

    public void UpdateRedpoints()
    {
        var levels = GetUnLockedEquipSets();
        var levelsWithBetterPiece = FindInBag(levels).Where(IsBetter).Select(static item => item.config!.LV).ToHashSet();
        foreach (int level in levels) UpdateSetRedpoint(GetEquipSet(level)!, levelsWithBetterPiece.Contains(level));
    }

    public void UpdateRedpoint(int level) { if (GetEquipSet(level) is { } set) UpdateSetRedpoint(set, set.unLocked && ExistBetterEquip(level)); }

    /// <summary>The set has a dot if the bag has a better piece, or if a suit bonus can be activated.</summary>
    static void UpdateSetRedpoint(EquipSet set, bool hasBetter) =>
        set.redpoint.IsOn = hasBetter || set.SuiteBtnRedpoint.state != RedPointState.None;

    public void UpdateSuitRedPoints()
    {
        if (refreshAllSuitPoint) return;
        foreach (int level in GetUnLockedEquipSets()) UpdateSuitRedPoint(level);
        refreshAllSuitPoint = true;
    }

    void OnStarLevelRefresh() { foreach (int level in GetUnLockedEquipSets()) UpdateSuitRedPoint(level); }

    /// <summary>A star tier has a dot if enough pieces have reached it and its bonus isn't activated yet.</summary>
    public void UpdateSuitRedPoint(int level)
    {
        if (GetEquipSet(level) is not { } set) return;
        foreach (var tier in Enum.GetValues<EquipSuitType>().SelectMany(type => EquipSuitConfig.GetConfigs(Hero.Job, level, (int)type) ?? [])
            .GroupBy(static row => row.star))
        {
            bool canActivate = tier.Any(row => !IsActivated(row) && GetSuitLevel(level, (EquipSuitType)row.suiteCnt) >= row.star);
            if (set.suitRepoints.TryGetValue(tier.Key, out var point)) point.IsOn = canActivate;
        }
        // The set's dot depends on the dots of its tiers, so it is updated last.
        UpdateRedpoint(level);
    }

    /// <summary>Index of the first star tier with a dot; -1 for none.</summary>
    public int GetSuitRepoindStar(int level) =>
        GetEquipSet(level) is { } set ? Array.FindIndex(EquipSet.StarTiers, star => set.suitRepoints[star].state == RedPointState.Simple) : -1;

    /// <summary>The set that is selected when the window opens: the first with a dot, otherwise the highest unlocked one.</summary>
    public int GetFirstRedpointEquipSet() =>
        sortedLevels.Find(level => GetEquipSet(level)!.redpoint.state != RedPointState.None) is > 0 and var first ? first
            : GetLastestUnLockEquipSet();
}
