using PracticeWorld.Features;

namespace PracticeWorld.Dungeons;

/// <summary>Defence dungeon in the kiln: the hero places guards beside a lane, then starts each wave of monsters himself.</summary>
sealed class SoulsDungeonPlan : IDungeonPlans
{
    internal const int PotNpcId = 87020, JarNpcId = 87021, MemoryNpcId = 87022;

    /// <summary>The lane that the monsters follow: they appear at the first point and escape at the last one.</summary>
    internal static readonly (int X, int Y)[] Lane = [(120, 182), (120, 152), (96, 136), (96, 108), (120, 92), (120, 62)];
    /// <summary>The places beside the lane where a guard can stand.</summary>
    internal static readonly (int X, int Y)[] GuardPositions = [(134, 156), (108, 126), (84, 122), (110, 106), (134, 88)];

    static MonsterWave CreateWave(params (int, int)[] monsters) => new(Lane[0].X, Lane[0].Y, monsters);

    public IEnumerable<DungeonPlan> Plans =>
    [
        new Kiln([CreateWave((PotNpcId, 6)), CreateWave((PotNpcId, 6), (JarNpcId, 1)), CreateWave((PotNpcId, 9)),
            CreateWave((PotNpcId, 8), (JarNpcId, 2)), CreateWave((MemoryNpcId, 1), (PotNpcId, 5))]) { PlacesTowers = true },
    ];

    sealed record Kiln(MonsterWave[] Waves) : DungeonPlan(MapIds.SoulsDungeon, 0, 420, 8000, Waves)
    {
        /// <summary>Only for sweeps. A hero who plays gets what he has collected.</summary>
        internal override IEnumerable<Gift> GetRewards(PracticeServer world, Hero hero, int grade) =>
            base.GetRewards(world, hero, grade).Concat(Features.Dungeons.RollSouls(hero, this));
    }
}
