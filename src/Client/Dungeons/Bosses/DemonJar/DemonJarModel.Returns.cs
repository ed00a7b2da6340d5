namespace Vexal.UI;

// Fights against shared bosses that the hero has already paid for. If he leaves, he can come back without another entry.
public partial class DemonJarModel
{
    /// <summary>When each of these fights ends, by boss.</summary>
    readonly Dictionary<int, DateTime> paidFightEnds = [];

    /// <summary>
    /// The server sends a countdown when the hero arrives, and another one when the fight begins. Helpers have paid nothing, so they aren't noted.
    /// </summary>
    void OnCountdown(DungeonCoolDownType type)
    {
        int line = Hero.dungeonLineId, boss = GetBossIdByLine(line);
        if (type is not (DungeonCoolDownType.WaitStart or DungeonCoolDownType.FightStart) || Hero.MapID != DATA_MAPID) return;
        if (DungeonAssistModel.Instance.IsHelpingAgainst(boss)) return;
        int fightSeconds = DungeonConfig.Get(Dungeons.GetDungeonId(DATA_MAPID, line))?.StepSeconds.ElementAtOrDefault(1) ?? 0;
        paidFightEnds[boss] = Dungeons.GetCoolDownEndTime(type).AddSeconds(type == DungeonCoolDownType.WaitStart ? fightSeconds : 0);
    }

    public bool CanReturnTo(int bossId) => paidFightEnds.GetValueOrDefault(bossId) > TimeUtility.ServerNow;
}
