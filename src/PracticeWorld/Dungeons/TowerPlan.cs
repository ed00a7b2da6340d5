namespace PracticeWorld.Dungeons;

/// <summary>
/// Towers that are climbed: one round room for all their floors. Nobody waits there until the hero asks for a floor; then whoever lives on it
/// comes, with his own habits.
/// </summary>
static class TowerPlan
{
    const int Seconds = 300, Middle = 28;

    internal static readonly DungeonPlan[] Climbs = [new(MapIds.SkyTower, 0, Seconds, 0, []), new(MapIds.RuneTower, 0, Seconds, 0, [])];

    internal static DungeonPlan With(DungeonPlan tower, int beast) => tower with { Waves = [new(Middle, Middle, (beast, 1))] };
}
