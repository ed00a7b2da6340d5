using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// Additional rewards: copper, and loot that is dropped on the ground. Also remembers the hero's best times.
sealed partial class Dungeons
{
    const double PickUpSeconds = 45;
    const int DropRolls = 3, BossLootRank = 2;

    /// <summary>The hero's best times in seconds, by map and line.</summary>
    sealed class BestTimes { public Dictionary<int, double> Best = []; }

    /// <summary>By how many percent the hero beat his best time; 0 for the first victory.</summary>
    static int UpdateBestTime(Hero hero, DungeonPlan plan, double took)
    {
        var (best, key) = (hero.Saved<BestTimes>().Best, plan.Map * 10 + plan.Line);
        double before = best.GetValueOrDefault(key, took);
        best[key] = Math.Min(before, took);
        return (int)Math.Max(0, (before - took) / before * 100);
    }

    /// <summary>Gives as much copper as a boss of the hero's level drops, for each victory.</summary>
    void GiveCopper(Hero hero, Dictionary<string, object> dictionary, int times)
    {
        uint coins = HeroHealth.PowerAtLevel(hero.Level) / 5 * (uint)times;
        World.Get<Wallet>().Add(hero, Money.Copper, coins);
        var found = dictionary.GetValueOrDefault("money") as Dictionary<string, long>[] ?? [];
        dictionary["money"] = (Dictionary<string, long>[])[.. found, new() { ["moneyType"] = (int)Money.Copper, ["moneyValue"] = coins }];
    }

    /// <summary>
    /// Drops the rewards on the ground, separately for each team member. The heroes have some time to pick them up and to look at the result.
    /// </summary>
    void DropRewards(Run run, Hero[] heroes, double now)
    {
        run.EndsAt = now + PickUpSeconds;
        var middle = PlaceAt(run, run.Plan.Waves[^1].X, run.Plan.Waves[^1].Y);
        foreach (var hero in heroes)
        {
            if (run.Heroes.Contains(hero)) hero.SendCountdown(DungeonCoolDownType.LeaveMap, PickUpSeconds);
            var loot = Enumerable.Range(0, DropRolls).SelectMany(_ => Loot.Roll(hero, BossLootRank, 0, hero.Saved<ReturnPosition>().Map));
            foreach (var (item, count) in RollListedRewards(run.Plan.Map, run.Plan.Line).Concat(loot))
                World.Get<GroundItems>().Drop(hero, item, count, middle.RandomNear(9), isBossLoot: true);
            World.Get<Experience>().AddExp(hero, (uint)(run.Plan.Exp * (hero.Level + 5) / 20));
        }
    }
}
