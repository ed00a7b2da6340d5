using Vexal.UI;

// Where the player has something to do.
public partial class EquipModel
{
    bool refreshAllSuitPoint;

    public void OnPlayerLoginOk()
    {
        // Another hero may have come; his points are all dark.
        refreshAllSuitPoint = false;
        UpdateRedpoints();
        UpdateSuitRedPoints();
    }

    public void UpdateRedpoints()
    {
        var levels = GetUnLockedEquipSets();
        var lit = Pool(levels).Where(IsBetter).Select(static item => item.config!.LV).ToHashSet();
        foreach (int level in levels) Light(GetEquipSet(level)!, lit.Contains(level));
    }

    public void UpdateRedpoint(int level) { if (GetEquipSet(level) is { } set) Light(set, set.unLocked && ExistBetterEquip(level)); }

    /// <summary>A better piece waits, or a tier of the suit can be woken.</summary>
    static void Light(EquipSet set, bool hasBetter) =>
        set.redpoint.Lit = hasBetter || set.SuiteBtnRedpoint.state != RedPointState.None;

    public void UpdateSuitRedPoints()
    {
        if (refreshAllSuitPoint) return;
        foreach (int level in GetUnLockedEquipSets()) UpdateSuitRedPoint(level);
        refreshAllSuitPoint = true;
    }

    /// <summary>By tier: reached by so many pieces, and not woken yet.</summary>
    public void UpdateSuitRedPoint(int level)
    {
        if (GetEquipSet(level) is not { } set) return;
        foreach (var tier in Enum.GetValues<EquipSuitType>().SelectMany(type => EquipSuitConfig.GetConfigs(Hero.Job, level, (int)type) ?? []).GroupBy(static row => row.star))
        {
            bool waits = tier.Any(row => !IsWoken(row) && GetSuitLevel(level, (EquipSuitType)row.suiteCnt) >= row.star);
            if (set.suitRepoints.TryGetValue(tier.Key, out var point)) point.Lit = waits;
        }
        // The tiers have just spoken for the whole set.
        UpdateRedpoint(level);
    }

    /// <summary>The first tier that waits, counted from 0; -1 for none.</summary>
    public int GetSuitRepoindStar(int level) =>
        GetEquipSet(level) is { } set ? Array.FindIndex(EquipSet.StarTiers, star => set.suitRepoints[star].state == RedPointState.Simple) : -1;

    /// <summary>With which the window opens.</summary>
    public int GetFirstRedpointEquipSet() =>
        sortedLevels.Find(level => GetEquipSet(level)!.redpoint.state != RedPointState.None) is > 0 and var first ? first : GetLastestUnLockEquipSet();
}
