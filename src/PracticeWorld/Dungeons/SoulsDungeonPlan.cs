namespace PracticeWorld.Dungeons;

/// <summary>Defence dungeon in the kiln: the hero places guards beside a lane, then starts each wave of monsters himself.</summary>
sealed class SoulsDungeonPlan : IDungeonPlans
{
    internal const int Pot = 87020, Jar = 87021, Memory = 87022;

    /// <summary>The lane that the monsters follow: they appear at the first point and escape at the last one.</summary>
    internal static readonly (int X, int Y)[] Lane = [(120, 182), (120, 152), (96, 136), (96, 108), (120, 92), (120, 62)];
    /// <summary>The places beside the lane where a guard can stand.</summary>
    internal static readonly (int X, int Y)[] Stones = [(134, 156), (108, 126), (84, 122), (110, 106), (134, 88)];

    static MonsterWave CreateWave(params (int, int)[] who) => new(Lane[0].X, Lane[0].Y, who);

    public IEnumerable<DungeonPlan> Plans =>
    [
        new(MapIds.SoulsDungeon, 0, 420, 8000,
            [CreateWave((Pot, 6)), CreateWave((Pot, 6), (Jar, 1)), CreateWave((Pot, 9)), CreateWave((Pot, 8), (Jar, 2)),
                CreateWave((Memory, 1), (Pot, 5))]) { PlacesGuards = true },
    ];
}
