using PracticeWorld.Features;

namespace PracticeWorld.Dungeons;

/// <summary>Dungeons with one room and one boss. Which boss it is depends on the hero.</summary>
sealed class SingleBossPlans : IDungeonPlans
{
    internal static MonsterWave[] CreateWave(int npc) => [new(31, 25, (npc, 1))];

    public IEnumerable<DungeonPlan> Plans =>
        [new RealmFightPlan(), .. ((int[])[2, 10, 11, 12, 13]).Select(static line => new TreasureHallPlan(line))];
}

/// <summary>The boss that the hero must defeat to reach the next realm.</summary>
sealed record RealmFightPlan() : DungeonPlan(MapIds.RealmFight, 1, 300, 0, [])
{
    internal override bool CanEnter(PracticeServer world, Hero hero) => Realms.GetBoss(hero) > 0;
    internal override MonsterWave[] GetWaves(PracticeServer world, Hero hero) => SingleBossPlans.CreateWave(Realms.GetBoss(hero));
    internal override void OnWon(PracticeServer world, Hero hero, Dictionary<string, object> dictionary) => world.Get<Realms>().OnBossDefeated(hero);
}

/// <summary>The guardians of a treasure, one after the other. The next one is the first that the hero has not defeated yet.</summary>
sealed record TreasureHallPlan(int Line) : DungeonPlan(MapIds.TreasureHall, Line, 300, 600, [])
{
    internal override bool CanEnter(PracticeServer world, Hero hero) => Treasures.GetNextBoss(hero, Line) > 0;
    internal override MonsterWave[] GetWaves(PracticeServer world, Hero hero) => SingleBossPlans.CreateWave(Treasures.GetNextBoss(hero, Line));
    internal override void OnWon(PracticeServer world, Hero hero, Dictionary<string, object> dictionary) =>
        dictionary["wheel"] = world.Get<Treasures>().CountDefeatedBoss(hero, Line);
    internal override DungeonPlan? GetNextPlan(PracticeServer world, Hero hero, bool won) => won && CanEnter(world, hero) ? this : null;
    internal override bool IsRequestedBy(CA508_tagCMDoFBAction request) => true;
}
