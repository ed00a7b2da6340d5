namespace PracticeWorld.Features;

/// <summary>A demon-jar boss that several players fight together.</summary>
sealed class DemonJarGroupBoss : GroupBossFight
{
    const int Function = FuncIds.DemonJar, MaxNpcHelpers = 4, HighPartUnit = 100_000_000;
    const byte Player = 1;
    const double BossHealthFactor = 2.5;

    /// <summary>
    /// Reward factor (1 or 2) of each hero who has paid for a visit, by line and hero id. He can come back until the fight is over.
    /// </summary>
    readonly Dictionary<(uint Line, uint Hero), int> paidVisits = [];

    /// <summary>
    /// Reward factors that the hero has paid for today, by line, until the fight is over. They are saved with him, because the server may be stopped
    /// before.
    /// </summary>
    sealed class UnfinishedVisits { public Dictionary<int, int> Times = []; }

    protected override int Map => MapIds.DemonJar;
    protected override int[] BossIds => field ??=
        [.. Enumerable.Range(0, ServerTables<DemonJarConfig>.All.Max(static row => row.LineID) + 1).Select(static line => DemonJar.GetRow(line)?.NPCID ?? 0)];
    protected override Place BossPosition => new(MapIds.DemonJar, 20, 24);
    protected override bool CanTakePart(Hero hero) => Functions.IsOpen(hero, Function);
    protected override IEnumerable<PersonInfo> GetNpcGuests(Hero first) => World.Get<PlayerDirectory>().GetAll(first)
        .Where(static one => one is { IsSimulated: true, IsOnline: true }).OrderBy(static _ => Chance.Int(0, 1000)).Take(MaxNpcHelpers).ToArray();

    protected override bool IsOpen(int line) => DemonJar.GetRow(line) is { CanEnterTimes: 0 };
    protected override bool IsBossDead(int line) => World.Get<WorldBosses>().GetSecondsUntilRespawn(BossIds[line]) > 0;
    protected override double GetDuration(int line) => Durations.Before + Durations.Duration;
    /// <summary>The boss has more health because several players fight it.</summary>
    protected override NPCConfig ScaleBoss(Instance instance, NPCConfig kind) => MonsterScaling.ScaleTo(kind.NPCLV, kind, BossHealthFactor);
    // The boss lists already show which bosses are alive, so this fight sends no announcements.
    protected override void AnnounceOpening(int line) { }
    protected override void SendState(Hero hero) { }

    protected override string? AdmitHero(Hero hero, int line)
    {
        if (!IsOpen(line) || !CanTakePart(hero)) return "Dungeon_TooEarly";
        // Checked before the visit is paid: the boss is dead, or the others are still in the room after their victory.
        if (IsBossDead(line) || instances.GetValueOrDefault((uint)line) is { Over: true }) return "DemonJar_Text1";
        // Helpers need no visit, and a hero who comes back has paid already.
        if (paidVisits.ContainsKey(((uint)line, hero.ID))) return null;
        if (World.Get<BossAssist>().IsHelpingAgainst(hero, BossIds[line]))
        {
            if (instances.TryGetValue((uint)line, out var instance)) UpdateAssistedPlayer(instance, hero);
            return null;
        }
        int times = DemonJar.IsDouble(hero, line) ? 2 : 1;
        if (!World.Get<DemonJar>().TryEnter(hero, line)) return Dungeons.NoVisitsLeft;
        paidVisits[((uint)line, hero.ID)] = hero.SavedToday<UnfinishedVisits>().Times[line] = times;
        return null;
    }

    /// <summary>
    /// If the server was stopped during a fight, it can't continue, and the hero gets his visits back. That is possible only once a day, so all
    /// visits to jars are returned in one call, including one to a boss that he fought alone.
    /// </summary>
    public override void OnLogin(Hero hero)
    {
        base.OnLogin(hero);
        var unfinished = hero.SavedToday<UnfinishedVisits>().Times;
        var lost = unfinished.Where(visit => !paidVisits.ContainsKey(((uint)visit.Key, hero.ID))).ToArray();
        if (lost.Length == 0) return;
        foreach (var (line, _) in lost) unfinished.Remove(line);
        int visits = lost.Sum(static visit => visit.Value) + (World.Get<CustomScenes>().TakeLostVisit(hero, Map) ? 1 : 0);
        World.Get<Dungeons>().RefundLostVisit(hero, Map, lost[0].Key, visits);
    }

    /// <summary>A hero who has paid can come back, and so can a helper as long as the player whom he helps needs him.</summary>
    protected override bool CanReturn(Instance instance, Hero hero) =>
        paidVisits.ContainsKey((instance.Key, hero.ID)) || World.Get<BossAssist>().IsHelpingAgainst(hero, BossIds[instance.Key]);

    /// <summary>Damage of a helper counts for the player whom he helps, also after the helper has left.</summary>
    protected override uint GetSide(Instance instance, uint playerId) => fights[instance.Key].AssistedPlayers.GetValueOrDefault(playerId, playerId);

    /// <summary>
    /// Notes whom the hero helps, also if he accepts the request inside the room. A helper who has not paid for a visit can't change to fighting
    /// for himself.
    /// </summary>
    void UpdateAssistedPlayer(Instance instance, Hero hero)
    {
        var assistedPlayers = fights[instance.Key].AssistedPlayers;
        if (World.Get<BossAssist>().GetRequester(hero, BossIds[instance.Key]) is { } caller && instance.Visitors.Contains(caller))
            assistedPlayers[hero.ID] = assistedPlayers.GetValueOrDefault(caller, caller);
        else if (paidVisits.ContainsKey((instance.Key, hero.ID))) assistedPlayers.Remove(hero.ID);
    }

    protected override void OnInstanceUpdate(Instance instance, double now)
    {
        foreach (var hero in GetHeroes(instance)) UpdateAssistedPlayer(instance, hero);
        base.OnInstanceUpdate(instance, now);
    }

    /// <summary>The client shows the price by the hero's present setting. He can change it if he leaves the fight and comes back.</summary>
    protected override uint GetInspirePriceFactor(Hero hero) =>
        GetInstance(hero) is { } instance && DemonJar.IsDouble(hero, (int)instance.Key) ? 2u : 1;

    /// <summary>Also sends the common damage ranking of shared bosses.</summary>
    protected override void SendMission(Instance instance)
    {
        base.SendMission(instance);
        if (fights[instance.Key].Boss is not { } monster) return;
        SendToAll(instance, new HB415_tagMCBossHurtValueRankInfo
        {
            ObjID = monster.ID, HurtValueList = [.. GetDamageRanking(instance).Select(one => new HB415_tagMCBossHurtValueRankInfo.tagHurtValue
            {
                HurtType = Player, HurtID = one.Key, HurtName = GetSideName(instance, one.Key),
                HurtValue = (uint)(one.Value % HighPartUnit), HurtValueEx = (uint)(one.Value / HighPartUnit),
            })],
        });
    }

    protected override void OnBossKilled(Instance instance)
    {
        var (kind, topDamage) = (BossIds[instance.Key], GetDamageRanking(instance).FirstOrDefault());
        World.Get<WorldBosses>().SaveKill(kind, GetSideName(instance, topDamage.Key), topDamage.Value, World.Get<DemonJar>().RespawnSeconds);
        World.RunAfter(World.Get<DemonJar>().RespawnSeconds, () => World.Get<WorldBosses>().OnRespawned(kind));
    }

    /// <summary>The visit was paid on entry. A hero who lost his connection before his first attack gets it back.</summary>
    protected override void CountVisit(Instance instance, Hero hero)
    {
        hero.SavedToday<UnfinishedVisits>().Times.Remove((int)instance.Key);
        if (paidVisits.Remove((instance.Key, hero.ID), out int times) && !fights[instance.Key].DamageByPlayer.ContainsKey(hero.ID))
            World.Get<Dungeons>().ReturnVisits(hero, Map, times);
    }

    protected override (Gift[] Own, Gift[] Shared) GetRewards(Instance instance, Hero hero, int rank)
    {
        // Helpers without a paid visit get no rewards. A hero who paid but then helped another one gets his visit back.
        if (!paidVisits.TryGetValue((instance.Key, hero.ID), out int times)) return ([], []);
        if (GetSide(instance, hero.ID) != hero.ID)
        {
            World.Get<Dungeons>().ReturnVisits(hero, Map, times);
            return ([], []);
        }
        World.Get<Dungeons>().SaveSoloVictory(hero, Map, (int)instance.Key);
        return (World.Get<DemonJar>().GetRewards(hero, (int)instance.Key, rank == 1, times), []);
    }

    protected override Dictionary<string, object> GetResultData(Instance instance, Hero hero, int rank, bool won, Gift[] gifts, Gift[] shared)
    {
        var dictionary = base.GetResultData(instance, hero, rank, won, gifts, shared);
        bool helped = GetSide(instance, hero.ID) != hero.ID;
        dictionary["isAssist"] = helped ? 1 : 0;
        if (!helped || !won) return dictionary;
        uint thanksPoints = Wallet.GetAmount(hero, Money.Thanks);
        World.Get<BossAssist>().OnNpcKilled(hero, BossIds[instance.Key]);
        thanksPoints = Wallet.GetAmount(hero, Money.Thanks) - thanksPoints;
        if (thanksPoints > 0)
            dictionary["money"] = (Dictionary<string, long>[])[new() { ["moneyType"] = (int)Money.Thanks, ["moneyValue"] = thanksPoints }];
        return dictionary;
    }
}
