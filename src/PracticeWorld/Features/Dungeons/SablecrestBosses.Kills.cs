namespace PracticeWorld.Features;

// A door opens at last: whose it is, and what lies behind it.
sealed partial class SablecrestBosses
{
    const int Gear = 12;

    /// <summary>Whom he has paid to see: whoever steps out for a moment, or loses the line, comes back to the same one.</summary>
    sealed class PaidBosses { public HashSet<int> Seen = []; }

    /// <summary>Who comes to help needs no entry.</summary>
    bool MayPass(Hero hero, SablecrestBossConfig row, DungeonConfig dungeon)
    {
        var seen = hero.Saved<PaidBosses>().Seen;
        if (seen.Contains(row.NPCID) || World.Get<BossAssist>().Answers(hero, row.NPCID)) return true;
        return World.Get<Dungeons>().Pay(hero, dungeon) && seen.Add(row.NPCID);
    }

    /// <summary>Everybody who is there gets his share at once, so that none of it lies about.</summary>
    internal override IEnumerable<int> GetDrops(Hero hero, int kind) => [];

    internal override void OnBossKilled(Hero hero, int kind)
    {
        if (rooms.Values.FirstOrDefault(room => room.Row.NPCID == kind) is not { } room || World.Get<Monsters>().FindBoss(kind, room.Hall) is not { } boss) return;
        uint[] paid = [.. World.Accounts.Heroes.Where(one => one.Saved<PaidBosses>().Seen.Remove(kind)).Select(static one => one.ID)];
        room.Closes = Clocks.ExactReal + Stays;
        // Who was let in to help, and then thought better of it, has no first pick.
        uint[] order = [.. Standing(room).OrderByDescending(one => paid.Contains(one.Id)).Select(static one => one.Id).Concat(World.Get<DamageRanks>().Helpers(boss)).Distinct()];
        // Who has paid and struck, and was cut off, has his part as well.
        foreach (var one in World.Accounts.Heroes.Where(one => IsIn(one, room) || paid.Contains(one.ID) && order.Contains(one.ID)).ToArray())
            Give(one, room, Array.IndexOf(order, one.ID) + 1);
    }

    /// <param name="place">0 for who has only watched: nothing of it is his.</param>
    void Give(Hero hero, BossRoom room, int place)
    {
        var row = room.Row;
        var gifts = place == 0 ? [] : Behind(hero, row, first: place == 1).ToArray();
        if (IsIn(hero, room))
        {
            hero.SendCountdown(DungeonCoolDownType.LeaveMap, Stays);
            hero.SendResult(new()
            {
                ["dataMapID"] = MapIds.SablecrestBoss, ["lineID"] = row.LineID, ["isPass"] = 1, ["rank"] = place,
                ["itemInfo"] = gifts.Select(static gift => new Dictionary<string, int> { ["ItemID"] = gift.Item, ["Count"] = gift.Count }).ToArray(),
            });
        }
        if (place > 0) World.ReportActivity(hero, HeroActivity.WonDungeon, what: MapIds.SablecrestBoss);
        World.Get<Mail>().GiveBossReward(hero, IsIn(hero, room), row.NPCID, gifts);
    }

    /// <summary>All that the window promises, gear for his own hand one time in three. Whoever is not the first gets some of the stones.</summary>
    static IEnumerable<Gift> Behind(Hero hero, SablecrestBossConfig row, bool first)
    {
        foreach (var (item, count, _) in row.Drops)
        {
            bool gear = ServerTables<ItemConfig>.Get(item) is { EquipPlace: >= 1 and <= Gear };
            if (gear && (!first || ServerTables<ItemConfig>.Get(item)!.JobLimit != hero.Job || Chance.Int(0, 3) > 0)) continue;
            if (gear || first || Chance.Int(0, 2) == 0) yield return new(item, count);
        }
    }
}
