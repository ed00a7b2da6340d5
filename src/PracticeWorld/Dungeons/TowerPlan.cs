using PracticeWorld.Features;

namespace PracticeWorld.Dungeons;

/// <summary>
/// The tower that is still going up: one round room for all its floors. Nobody waits there until the hero asks for a floor; then whoever lives
/// on it comes, with his own habits.
/// </summary>
sealed class TowerPlan : IDungeonPlans
{
    public IEnumerable<DungeonPlan> Plans => [new TowerFloor()];
}

/// <summary>A floor that he has lost he may call again.</summary>
sealed record TowerFloor : DungeonPlan
{
    const int Lasts = 300, Middle = 28;

    internal TowerFloor() : base(MapIds.SkyTower, 0, Lasts, 0, []) => TakesVisit = GivesVisitBack = false;

    /// <summary>0 as long as nobody was called.</summary>
    internal int Floor { get; init; }
    internal override bool ComesToHim => true;

    internal override bool Admits(PracticeServer world, Hero hero) => SkyTower.NextFloor(hero) is not null;
    internal override bool IsMeantBy(CA508_tagCMDoFBAction wish) => wish.ActionType == 0 && wish.ActionInfo == Floor;

    internal override DungeonPlan? Next(PracticeServer world, Hero hero, bool won) =>
        SkyTower.NextFloor(hero) is { } floor ? this with { Floor = floor.floorId, Waves = [new(Middle, Middle, (floor.bossId, 1))] } : null;

    internal override void Won(PracticeServer world, Hero hero, Dictionary<string, object> told) => world.Get<SkyTower>().Win(hero, Floor);

    internal override IEnumerable<Gift> Gives(PracticeServer world, Hero hero, int grade) =>
        Rules<SkyTowerConfig>.Get(Floor)?.rewards.Select(static gift => new Gift(gift.x, gift.y)) ?? [];
}
