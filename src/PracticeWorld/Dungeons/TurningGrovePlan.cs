using PracticeWorld.Features;

namespace PracticeWorld.Dungeons;

/// <summary>The turning grove. Groups of monkeys mark the way through the maze.</summary>
sealed class TurningGrovePlan : IDungeonPlans
{
    public IEnumerable<DungeonPlan> Plans =>
    [
        new Grove(
        [
            new(72, 84, (13012, 3)), new(66, 134, (13012, 2), (13013, 2)), new(120, 174, (13015, 3)),
            new(174, 134, (13013, 3), (13015, 1)), new(168, 84, (13014, 3)), new(120, 118, (13016, 1), (13015, 2)),
        ]) { Name = "first", CountsAs = HeroActivity.FoundTheWayOut, ClockWaitsAtEntrance = true },
    ];

    /// <summary>Players of any level can go in together: the monkeys have at least the level of the team's leader.</summary>
    sealed record Grove(MonsterWave[] Waves) : DungeonPlan(MapIds.FairyLand, 0, 300, 2400, Waves)
    {
        internal override NPCConfig ScaleMonster(NPCConfig row, Hero hero, double teamSize) =>
            MonsterScaling.ScaleTo(Math.Max(row.NPCLV, hero.Level), row);
    }
}
