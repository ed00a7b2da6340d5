using PracticeWorld.Features;

namespace PracticeWorld.Dungeons;

/// <summary>The grove that turns round. Where monkeys sleep, nobody walks: there the road goes on.</summary>
sealed class TurningGrovePlan : IDungeonPlans
{
    public IEnumerable<DungeonPlan> Plans =>
    [
        new Grove(
        [
            new(72, 84, (13012, 3)), new(66, 134, (13012, 2), (13013, 2)), new(120, 174, (13015, 3)),
            new(174, 134, (13013, 3), (13015, 1)), new(168, 84, (13014, 3)), new(120, 118, (13016, 1), (13015, 2)),
        ]) { Name = "first", CountsAs = HeroActivity.FoundTheWayOut },
    ];

    /// <summary>Friends of any age go in together: its monkeys have grown with whoever leads them.</summary>
    sealed record Grove(MonsterWave[] Waves) : DungeonPlan(MapIds.FairyLand, 0, 300, 2400, Waves)
    {
        internal override NPCConfig ScaleMonster(NPCConfig row, Hero hero, double heads) => MonsterScaling.ScaleTo(Math.Max(row.NPCLV, hero.Level), row);
    }
}
