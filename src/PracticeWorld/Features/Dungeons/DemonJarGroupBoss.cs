namespace PracticeWorld.Features;

/// <summary>
/// What many have put away. Whoever lifts the lid finds others there who have the same thing at home, and all strike at it until it is back in
/// its jar.
/// </summary>
sealed class DemonJarGroupBoss : GroupBossFight
{
    const int Function = FuncIds.DemonJar, Company = 4, Higher = 100_000_000;
    const byte Player = 1;
    const double Hungrier = 2.5;

    /// <summary>Who has paid to be there, by line, and for how many times the things. He may come back as long as it lasts.</summary>
    readonly Dictionary<(uint Line, uint Hero), int> paid = [];

    protected override int Map => MapIds.DemonJar;
    protected override int[] BossIds => field ??=
        [.. Enumerable.Range(0, ServerTables<DemonJarConfig>.All.Max(static row => row.LineID) + 1).Select(static line => DemonJar.Of(line)?.NPCID ?? 0)];
    protected override Place BossPosition => new(MapIds.DemonJar, 20, 24);
    protected override bool IsFor(Hero hero) => Functions.IsOpen(hero, Function);
    protected override IEnumerable<PersonInfo> GetNpcGuests(Hero first) => World.Get<PlayerDirectory>().GetAll(first)
        .Where(static one => one is { IsNeighbour: true, IsHere: true }).OrderBy(static _ => Chance.Int(0, 1000)).Take(Company).ToArray();

    protected override bool IsOpen(int line) => DemonJar.Of(line) is { CanEnterTimes: 0 };
    protected override bool HasFallen(int line) => World.Get<WorldBosses>().SleepsOn(BossIds[line]) > 0;
    protected override double Lasts(int line) => Durations.Before + Durations.Lasts;
    /// <summary>It knows how many are coming.</summary>
    protected override NPCConfig ScaleBoss(Instance meeting, NPCConfig kind) => MonsterScaling.ScaleTo(kind.NPCLV, kind, Hungrier);
    // The lists of great beasts say who is awake.
    protected override void Announce(int line) { }
    protected override void SendState(Hero hero) { }

    protected override string? GetClosedReason(Hero hero, int line)
    {
        if (!IsOpen(line) || !IsFor(hero)) return "DungeonNoGO";
        // Nor does anybody pay for one that has just won, while the others still find the door.
        if (HasFallen(line) || instances.GetValueOrDefault((uint)line) is { Over: true }) return "DemonJar_Text1";
        // Who comes to help needs no visit, and who was there has paid.
        if (paid.ContainsKey(((uint)line, hero.ID))) return null;
        if (World.Get<BossAssist>().Answers(hero, BossIds[line]))
        {
            if (instances.TryGetValue((uint)line, out var meeting)) Promise(meeting, hero);
            return null;
        }
        int times = DemonJar.IsTwice(hero, line) ? 2 : 1;
        if (!World.Get<DemonJar>().Admits(hero, line)) return Dungeons.EnoughToday;
        paid[((uint)line, hero.ID)] = times;
        return null;
    }

    /// <summary>Whoever was called strikes for the one who called him, and what he has done stays done when he goes home early.</summary>
    protected override uint GetSide(Instance meeting, uint who) => fights[meeting.Key].AssistedPlayers.GetValueOrDefault(who, who);

    /// <summary>He may also promise it when he is there. Whoever has not paid can't think better of it.</summary>
    void Promise(Instance meeting, Hero hero)
    {
        var promises = fights[meeting.Key].AssistedPlayers;
        if (World.Get<BossAssist>().Caller(hero, BossIds[meeting.Key]) is { } caller && meeting.Visitors.Contains(caller))
            promises[hero.ID] = promises.GetValueOrDefault(caller, caller);
        else if (paid.ContainsKey((meeting.Key, hero.ID))) promises.Remove(hero.ID);
    }

    protected override void OnInstanceUpdate(Instance meeting, double now)
    {
        foreach (var hero in HeroesIn(meeting)) Promise(meeting, hero);
        base.OnInstanceUpdate(meeting, now);
    }

    protected override uint Dearer(Hero hero) => InstanceOf(hero) is { } meeting && paid.GetValueOrDefault((meeting.Key, hero.ID)) == 2 ? 2u : 1;

    /// <summary>The ranking that all clients know.</summary>
    protected override void SendMission(Instance meeting)
    {
        base.SendMission(meeting);
        if (fights[meeting.Key].Boss is not { } beast) return;
        SendToAll(meeting, new HB415_tagMCBossHurtValueRankInfo
        {
            ObjID = beast.ID, HurtValueList = [.. Ranking(meeting).Select(one => new HB415_tagMCBossHurtValueRankInfo.tagHurtValue
            {
                HurtType = Player, HurtID = one.Key, HurtName = GetSideName(meeting, one.Key),
                HurtValue = (uint)(one.Value % Higher), HurtValueEx = (uint)(one.Value / Higher),
            })],
        });
    }

    protected override void OnBossKilled(Instance meeting)
    {
        var (kind, best) = (BossIds[meeting.Key], Ranking(meeting).FirstOrDefault());
        World.Get<WorldBosses>().Write(kind, GetSideName(meeting, best.Key), best.Value, World.Get<DemonJar>().RespawnSeconds);
        World.RunAfter(World.Get<DemonJar>().RespawnSeconds, () => World.Get<WorldBosses>().Woke(kind));
    }

    /// <summary>He has paid at the door. Whoever was cut off before his first blow has had nothing for it.</summary>
    protected override void CountVisit(Instance meeting, Hero hero)
    {
        if (paid.Remove((meeting.Key, hero.ID), out int times) && !fights[meeting.Key].DamageByPlayer.ContainsKey(hero.ID))
            World.Get<Dungeons>().GiveBack(hero, Map, times);
    }

    protected override (Gift[] Own, Gift[] Shared) GetRewards(Instance meeting, Hero hero, int rank)
    {
        // Whoever was let in to help has no visit of his own. Whoever had one and then struck for somebody else still has it.
        if (!paid.TryGetValue((meeting.Key, hero.ID), out int times)) return ([], []);
        if (GetSide(meeting, hero.ID) != hero.ID)
        {
            World.Get<Dungeons>().GiveBack(hero, Map, times);
            return ([], []);
        }
        World.Get<Dungeons>().WonOwn(hero, Map, (int)meeting.Key);
        return (World.Get<DemonJar>().Brings(hero, (int)meeting.Key, rank == 1, times), []);
    }

    protected override Dictionary<string, object> GetResultData(Instance meeting, Hero hero, int rank, bool won, Gift[] own, Gift[] shared)
    {
        var told = base.GetResultData(meeting, hero, rank, won, own, shared);
        bool helped = GetSide(meeting, hero.ID) != hero.ID;
        told["isAssist"] = helped ? 1 : 0;
        if (!helped || !won) return told;
        uint honour = Wallet.Of(hero, Money.Thanks);
        World.Get<BossAssist>().OnNpcKilled(hero, BossIds[meeting.Key]);
        honour = Wallet.Of(hero, Money.Thanks) - honour;
        if (honour > 0) told["money"] = (Dictionary<string, long>[])[new() { ["moneyType"] = (int)Money.Thanks, ["moneyValue"] = honour }];
        return told;
    }
}
