using PracticeWorld.Features;

namespace PracticeWorld.Dungeons;

/// <summary>Dungeons of three courts in a row, the last of which has a keeper.</summary>
sealed class ThreeCourtPlans : IDungeonPlans
{
    public IEnumerable<DungeonPlan> Plans => [.. Halls, .. Vein];

    static readonly (int X, int Y)[] halls = [(120, 80), (120, 136), (120, 194)], vein = [(120, 76), (104, 132), (128, 192)];

    static DungeonPlan Courts(int map, int line, (int X, int Y)[] courts, int exp, int first, int second, int keeper) => new(map, line, 240, exp,
    [
        new(courts[0].X, courts[0].Y, (first, 4)), new(courts[1].X, courts[1].Y, (first, 2), (second, 2)),
        new(courts[2].X, courts[2].Y, (keeper, 1), (second, 1)),
    ]);

    static IEnumerable<DungeonPlan> Halls => new[]
    {
        Courts(MapIds.KylinHalls, 0, halls, 3200, 10301, 10302, 10304), Courts(MapIds.KylinHalls, 1, halls, 5200, 10401, 10403, 10404),
        Courts(MapIds.KylinHalls, 2, halls, 7800, 13032, 13033, 13034),
    }.Select(static plan => plan with { CountsAs = HeroActivity.WonHalls });

    /// <summary>Line 0 stands for all galleries: it is only swept. There are three stars in place of five grades.</summary>
    static IEnumerable<DungeonPlan> Vein => new[]
    {
        Courts(MapIds.IceVein, 0, vein, 16000, 10601, 10602, 10603), Courts(MapIds.IceVein, 1, vein, 12000, 10601, 10601, 10603),
        Courts(MapIds.IceVein, 2, vein, 13000, 10601, 10602, 10603), new LastGalleryPlan(Courts(MapIds.IceVein, 3, vein, 14000, 10601, 10601, 10604)),
    }.Select(static plan => plan with { Grades = [0.4f, 0.7f], RefundsVisit = false });
}

/// <summary>The last gallery has the boss of a much higher level. He is made weak enough for a hero who has just reached the level of its door.</summary>
sealed record LastGalleryPlan : DungeonPlan
{
    const int LevelsBelowHero = 12;
    const double ShareOfHealth = 0.5;

    internal LastGalleryPlan(DungeonPlan courts) : base(courts) { }

    internal override NPCConfig ScaleMonster(NPCConfig row, Hero hero, double heads) => row.NPCID != Waves[^1].Who[0].Kind ? base.ScaleMonster(row, hero, heads)
        : MonsterScaling.ScaleTo(Math.Min(row.NPCLV, hero.Level - LevelsBelowHero), row, ShareOfHealth);
}
