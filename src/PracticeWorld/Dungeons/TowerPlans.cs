using PracticeWorld.Features;

namespace PracticeWorld.Dungeons;

/// <summary>The tower that is still going up, and the towers of words.</summary>
sealed class TowerPlans : IDungeonPlans
{
    public IEnumerable<DungeonPlan> Plans => [new SkyTowerFloor(), new RuneTowerFloor()];
}

/// <summary>
/// A tower has one round room for all its floors. Nobody waits there until the hero asks for a floor; then whoever lives on it comes, with his
/// own habits. A floor that he has lost he may call again.
/// </summary>
abstract record TowerFloor : DungeonPlan
{
    const int Lasts = 300, Middle = 28;

    protected TowerFloor(int map) : base(map, 0, Lasts, 0, []) => CostsVisit = RefundsVisit = false;

    /// <summary>0 as long as nobody was called.</summary>
    internal int Floor { get; init; }
    /// <summary>The one that he has to win next; none when it is not his turn, or above the last.</summary>
    protected abstract (int Floor, int Beast)? Above(Hero hero);

    internal override bool NextFightIsHere => true;
    internal override NPCConfig ScaleMonster(NPCConfig row, Hero hero, double heads) => row;
    internal override bool CanEnter(PracticeServer world, Hero hero) => Above(hero) is not null;
    internal override bool IsRequestedBy(CA508_tagCMDoFBAction wish) => wish.ActionType == 0 && wish.ActionInfo == Floor;
    internal override DungeonPlan? GetNextPlan(PracticeServer world, Hero hero, bool won) =>
        Above(hero) is { } next ? this with { Floor = next.Floor, Waves = [new(Middle, Middle, (next.Beast, 1))] } : null;
}

sealed record SkyTowerFloor() : TowerFloor(MapIds.SkyTower)
{
    protected override (int Floor, int Beast)? Above(Hero hero) => SkyTower.NextFloor(hero) is { } floor ? (floor.floorId, floor.bossId) : null;
    /// <summary>The boss of floor N is N levels stronger than its row says. That stops a hero somewhere; his level doesn't.</summary>
    internal override NPCConfig ScaleMonster(NPCConfig row, Hero hero, double heads) => MonsterScaling.ScaleTo(row.NPCLV + Floor, row);
    internal override void OnWon(PracticeServer world, Hero hero, Dictionary<string, object> told) => world.Get<SkyTower>().Win(hero, Floor);
    internal override IEnumerable<Gift> GetRewards(PracticeServer world, Hero hero, int grade) =>
        ServerTables<SkyTowerConfig>.Get(Floor)?.rewards.Select(static gift => new Gift(gift.x, gift.y)) ?? [];
}

sealed record RuneTowerFloor() : TowerFloor(MapIds.RuneTower)
{
    protected override (int Floor, int Beast)? Above(Hero hero) => RuneTower.Next(hero) is { } floor ? (floor.ID, floor.BossId) : null;
    internal override void OnWon(PracticeServer world, Hero hero, Dictionary<string, object> told) => world.Get<RuneTower>().Win(hero, Floor, told);
    internal override IEnumerable<Gift> GetRewards(PracticeServer world, Hero hero, int grade) => RuneTower.ThingsOf(Floor);
}
