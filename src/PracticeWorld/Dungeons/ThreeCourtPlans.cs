using PracticeWorld.Features;

namespace PracticeWorld.Dungeons;

/// <summary>Dungeons that consist of three courtyards. The boss is in the last one.</summary>
sealed class ThreeCourtPlans : IDungeonPlans
{
    public IEnumerable<DungeonPlan> Plans => [.. Halls, .. Vein];

    static readonly (int X, int Y)[] halls = [(120, 80), (120, 136), (120, 194)], vein = [(120, 76), (104, 132), (128, 192)];

    static ThreeCourtPlan CreatePlan(
        int map, int line, int maxMonsterLevel, (int X, int Y)[] courts, int exp, int monsterId, int strongMonsterId, int bossId) =>
        new(map, line, exp,
    [
        new(courts[0].X, courts[0].Y, (monsterId, 4)), new(courts[1].X, courts[1].Y, (monsterId, 2), (strongMonsterId, 2)),
        new(courts[2].X, courts[2].Y, (bossId, 1), (strongMonsterId, 1)),
    ]) { MaxMonsterLevel = maxMonsterLevel };

    // Two heroes strike twice as hard and share the monsters' attacks, so twice the health would not make up for a friend.
    static IEnumerable<DungeonPlan> Halls => new[]
    {
        CreatePlan(MapIds.KylinHalls, 0, 28, halls, 3200, 10301, 10302, 10304),
        CreatePlan(MapIds.KylinHalls, 1, 39, halls, 5200, 10401, 10403, 10404),
        CreatePlan(MapIds.KylinHalls, 2, 65, halls, 7800, 13032, 13033, 13034),
    }.Select(static plan => plan with { CountsAs = HeroActivity.WonThreeCourts, HealthPerExtraHero = 3 });

    /// <summary>Line 0 stands for all galleries together and can only be swept. The ice vein has three stars instead of five grades.</summary>
    static IEnumerable<DungeonPlan> Vein => new[]
    {
        CreatePlan(MapIds.IceVein, 0, 100, vein, 16000, 10601, 10602, 10603) with { IsSweepOnly = true },
        CreatePlan(MapIds.IceVein, 1, 100, vein, 12000, 10601, 10601, 10603),
        CreatePlan(MapIds.IceVein, 2, 100, vein, 13000, 10601, 10602, 10603),
        // This boss has several times the health of the others, but the time limit is the same.
        CreatePlan(MapIds.IceVein, 3, 90, vein, 14000, 10601, 10602, 10604) with { BossHealthFactor = 0.5 },
    }.Select(static plan => plan with { Grades = [0.4f, 0.7f] });
}

/// <summary>
/// A dungeon with monsters of the open world, scaled to about the level that the dungeon requires. A hero who has just reached that level may
/// lose and wins some levels later.
/// </summary>
sealed record ThreeCourtPlan(int Map, int Line, int Exp, MonsterWave[] Waves) : DungeonPlan(Map, Line, 240, Exp, Waves)
{
    internal int MaxMonsterLevel { get; init; }
    /// <summary>Factor for the boss's health at its level.</summary>
    internal double BossHealthFactor { get; init; } = 1;
    /// <summary>True if heroes can't enter the line, because it only has the rewards of a sweep.</summary>
    internal bool IsSweepOnly { get; init; }

    internal override bool CanEnter(PracticeServer world, Hero hero) => !IsSweepOnly;

    internal override NPCConfig ScaleMonster(NPCConfig row, Hero hero, double teamSize)
    {
        bool isBoss = row.NPCID == Waves[^1].Monsters[0].Kind;
        return MonsterScaling.ScaleTo(Math.Min(row.NPCLV, MaxMonsterLevel), row, isBoss ? BossHealthFactor : 1);
    }
}
