namespace Vexal.UI;

// Bosses that the hero has already paid for. If he leaves, he can come back without another entry.
public partial class SablecrestBossModel
{
    /// <summary>The last death of each of these bosses before the hero came.</summary>
    readonly Dictionary<int, DateTime> paidBosses = [];

    static DateTime GetLastDeath(int bossId) =>
        Bosses.GetBossKillRecords(bossId) is { Count: > 0 } kills ? kills.Max(static one => one.killTime) : default;

    /// <summary>Notes the boss when the hero arrives. Helpers have paid nothing, so they aren't noted.</summary>
    public void OnMapInitOk()
    {
        if (MapUtility.GetDataMapId() != SABLECREST_MAP) return;
        int boss = sablecrestBosses.Find(static one => one.lineId == Hero.dungeonLineId).bossNpcId;
        if (Bosses.IsBossAlive(boss) && !DungeonAssistModel.Instance.IsHelpingAgainst(boss)) paidBosses[boss] = GetLastDeath(boss);
    }

    public void OnSwitchAccount() => paidBosses.Clear();

    /// <summary>True if the hero has paid for this boss and nobody has defeated it since.</summary>
    public bool CanReturnTo(int bossId) => paidBosses.TryGetValue(bossId, out var lastDeath) && lastDeath == GetLastDeath(bossId);
}
