namespace Vexal.UI;

// Fights against shared bosses that the hero has already paid for. If he leaves, he can come back without another entry.
public partial class DemonJarModel
{
    /// <summary>When each of these fights is over at the latest, by boss.</summary>
    readonly Dictionary<int, float> paidFightEnds = [];

    /// <summary>Called when the hero arrives at a boss.</summary>
    internal void OnFightEntered()
    {
        int line = Hero.dungeonLineId, duration = DungeonConfig.Get(Dungeons.GetDungeonId(DATA_MAPID, line))?.StepSeconds.Sum() ?? 0;
        paidFightEnds[GetBossIdByLine(line)] = Clocks.Real + duration;
    }

    public bool CanReturnTo(int bossId) => !IsPersonalBoss(bossId) && paidFightEnds.GetValueOrDefault(bossId) > Clocks.Real;
}
