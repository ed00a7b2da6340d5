using PracticeWorld.Features;

namespace PracticeWorld.Dungeons;

/// <summary>The sky tower and the rune towers.</summary>
sealed class TowerPlans : IDungeonPlans
{
    public IEnumerable<DungeonPlan> Plans => [new SkyTowerFloor(), new RuneTowerFloor()];
}

/// <summary>
/// A floor of a tower. All floors use the same round room. The boss appears when the hero asks for the next floor; after a defeat he can ask
/// again.
/// </summary>
abstract record TowerFloor : DungeonPlan
{
    const int TimeLimit = 300, CentreCoordinate = 28;

    protected TowerFloor(int map) : base(map, 0, TimeLimit, 0, []) => CostsVisit = RefundsVisit = false;

    /// <summary>0 until the hero has asked for a floor.</summary>
    internal int Floor { get; init; }
    /// <summary>The next floor that the hero has to win and its boss, or null if he can't enter now or has won all floors.</summary>
    protected abstract (int Floor, int BossId)? GetNextFloor(Hero hero);

    internal override bool NextFightIsHere => true;
    internal override NPCConfig ScaleMonster(NPCConfig row, Hero hero, double teamSize) => row;
    internal override bool CanEnter(PracticeServer world, Hero hero) => GetNextFloor(hero) is not null;
    internal override bool IsRequestedBy(CA508_tagCMDoFBAction request) => request.ActionType == 0 && request.ActionInfo == Floor;
    internal override DungeonPlan? GetNextPlan(PracticeServer world, Hero hero, bool won) =>
        GetNextFloor(hero) is { } next ? this with { Floor = next.Floor, Waves = [new(CentreCoordinate, CentreCoordinate, (next.BossId, 1))] } : null;
}

sealed record SkyTowerFloor() : TowerFloor(MapIds.SkyTower)
{
    protected override (int Floor, int BossId)? GetNextFloor(Hero hero) =>
        SkyTower.GetNextFloor(hero) is { } floor ? (floor.floorId, floor.bossId) : null;
    internal override void OnWon(PracticeServer world, Hero hero, Dictionary<string, object> dictionary) => world.Get<SkyTower>().Win(hero, Floor);
    internal override IEnumerable<Gift> GetRewards(PracticeServer world, Hero hero, int grade) =>
        ServerTables<SkyTowerConfig>.Get(Floor)?.rewards.Select(static gift => new Gift(gift.x, gift.y)) ?? [];
}

sealed record RuneTowerFloor() : TowerFloor(MapIds.RuneTower)
{
    protected override (int Floor, int BossId)? GetNextFloor(Hero hero) =>
        RuneTower.GetNextFloor(hero) is { } floor ? (floor.ID, floor.BossId) : null;
    internal override void OnWon(PracticeServer world, Hero hero, Dictionary<string, object> dictionary) =>
        world.Get<RuneTower>().Win(hero, Floor, dictionary);
    internal override IEnumerable<Gift> GetRewards(PracticeServer world, Hero hero, int grade) => RuneTower.GetItems(Floor);
}
