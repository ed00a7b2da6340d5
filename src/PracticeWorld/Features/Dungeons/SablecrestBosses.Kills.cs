using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

// Entry payment and rewards of the Sablecrest bosses.
sealed partial class SablecrestBosses
{
    const int MaxEquipSlot = 12;

    /// <summary>Bosses for which the hero has paid an entry. He can leave and come back until he has had a part in a victory.</summary>
    sealed class PaidBosses { [JsonPropertyName("Seen")] public HashSet<int> BossIds = []; }

    /// <summary>Pays one entry. It is free for helpers, and for a hero who has already paid for this boss.</summary>
    bool TryPayEntry(Hero hero, SablecrestBossConfig row, DungeonConfig dungeon)
    {
        var paidBossIds = hero.Saved<PaidBosses>().BossIds;
        if (paidBossIds.Contains(row.NPCID) || World.Get<BossAssist>().IsHelpingAgainst(hero, row.NPCID)) return true;
        return World.Get<Dungeons>().Pay(hero, dungeon) && paidBossIds.Add(row.NPCID);
    }

    /// <summary>The boss drops nothing, because all heroes in the room get their rewards directly.</summary>
    internal override IEnumerable<int> GetDrops(Hero hero, int kind) => [];

    internal override void OnBossKilled(Hero hero, int kind)
    {
        if (rooms.Values.FirstOrDefault(room => room.Row.NPCID == kind) is not { } room
            || World.Get<Monsters>().FindBoss(kind, room.InstanceId) is not { } boss) return;
        uint[] paid = [.. World.Accounts.Heroes.Where(one => one.Saved<PaidBosses>().BossIds.Contains(kind)).Select(static one => one.ID)];
        room.ClosesAt = Clocks.ExactReal + SecondsAfterFight;
        room.InspireByHero.Clear();
        // Players who paid rank before helpers.
        uint[] ranking = [.. GetDamageRanking(room).OrderByDescending(one => paid.Contains(one.Id)).Select(static one => one.Id)
            .Concat(World.Get<DamageRanks>().GetHelpers(boss)).Distinct()];
        // Players who paid and did damage get their reward even if they have lost their connection.
        foreach (var one in World.Accounts.Heroes.Where(one => IsIn(one, room) || paid.Contains(one.ID) && ranking.Contains(one.ID)).ToArray())
            GiveReward(one, room, Array.IndexOf(ranking, one.ID) + 1);
    }

    /// <param name="rank">Damage rank; 0 for players who did no damage, who get nothing.</param>
    void GiveReward(Hero hero, BossRoom room, int rank)
    {
        var row = room.Row;
        var gifts = rank == 0 ? [] : RollRewards(hero, row, isFirstRank: rank == 1).ToArray();
        if (IsIn(hero, room))
        {
            hero.SendCountdown(DungeonCoolDownType.LeaveMap, SecondsAfterFight);
            hero.SendResult(new()
            {
                ["dataMapID"] = MapIds.SablecrestBoss, ["lineID"] = row.LineID, ["isPass"] = 1, ["rank"] = rank,
                ["itemInfo"] = gifts.Select(static gift => new Dictionary<string, int> { ["ItemID"] = gift.Item, ["Count"] = gift.Count }).ToArray(),
            });
        }
        if (rank > 0)
        {
            hero.Saved<PaidBosses>().BossIds.Remove(row.NPCID);
            World.ReportActivity(hero, HeroActivity.WonDungeon, targetId: MapIds.SablecrestBoss);
        }
        World.Get<Mail>().GiveBossReward(hero, IsIn(hero, room), row.NPCID, gifts);
    }

    /// <summary>
    /// Rewards from the boss's row. The first rank gets everything, with equipment for his job at a chance of 1 in 3. The others get no equipment
    /// and about half of the other items.
    /// </summary>
    static IEnumerable<Gift> RollRewards(Hero hero, SablecrestBossConfig row, bool isFirstRank)
    {
        foreach (var (item, count, _) in row.Drops)
        {
            bool isEquipment = ServerTables<ItemConfig>.Get(item) is { EquipPlace: >= 1 and <= MaxEquipSlot };
            if (isEquipment && (!isFirstRank || ServerTables<ItemConfig>.Get(item)!.JobLimit != hero.Job || Chance.Int(0, 3) > 0)) continue;
            if (isEquipment || isFirstRank || Chance.Int(0, 2) == 0) yield return new(item, count);
        }
    }
}
