namespace PracticeWorld.Dungeons;

/// <summary>
/// The tower that is still going up: one round room for all its floors. Nobody waits there until the hero asks for a floor; then whoever lives
/// on it comes, with his own habits.
/// </summary>
static class TowerPlan
{
    const int Seconds = 300;

    internal static readonly DungeonPlan Climb = new(MapIds.SkyTower, 0, Seconds, 0, []);

    internal static DungeonPlan FloorOf(SkyTowerConfig floor) => Climb with { Waves = [new(Middle, Middle, (floor.bossId, 1))] };

    const int Middle = 28;
}
