namespace PracticeWorld.Features;

/// <summary>
/// Ranking races of the server's first days. Each race compares one value of all heroes and has rewards for goals and places. Places are final
/// when a race ends. Unclaimed rewards are sent by mail after the last race.
/// </summary>
sealed class RankRaces : Feature
{
    const byte PlaceAward = 1, GoalAward = 2;
    const int RealmRace = 5, PowerRace = 6;
    const double CheckSeconds = 3;
    /// <summary>Final values of simulated players relative to the last goal: the best one's, the step between two of them, and the lowest.</summary>
    const double BestNpcValue = 1.12, NpcValueStep = 0.016, MinNpcValue = 0.15;

    sealed class RaceProgress
    {
        public int Value;
        public bool PlaceTaken;
        public HashSet<int> Targets = [];
    }

    sealed class HeroData { public Dictionary<int, RaceProgress> Races = []; public bool Settled; }

    /// <summary>An entry of a final ranking.</summary>
    sealed class Winner { public uint Id; public string Name = ""; public byte Job; public int Realm; public long Worth; }
    sealed class FinalRankings { public Dictionary<int, List<Winner>> Finals = []; }

    double secondsSinceCheck;

    static FuncConfigConfig? Rule => ServerTables<FuncConfigConfig>.Get(OSCbillBoardCondition.Key);
    static IReadOnlyDictionary<int, OSCbillBoardCondition> Races => races.Value;
    static readonly Lazy<OrderedDictionary<int, OSCbillBoardCondition>> races = new(static () => OSCbillBoardCondition.Read(Rule?.Numerical1));
    static int DurationDays => Numbers.ReadOr<int>(Rule?.Numerical2);

    int Today => GetServerDay(Clocks.Now);
    int GetServerDay(DateTime time) => (time.Date - World.Accounts.Opened.Date).Days;
    /// <summary>True if the race has not begun, or if the hero was created after its end.</summary>
    bool IsExcluded(Hero hero, int race) => Races[race].IsLocked(Today) || Races[race].IsMissed(GetServerDay(hero.Created) + 1);

    static RaceProgress GetProgress(Hero hero, int race) =>
        hero.Saved<HeroData>().Races.TryGetValue(race, out var progress) ? progress : hero.Saved<HeroData>().Races[race] = new();

    /// <summary>The value that counts in this race.</summary>
    int GetValue(Hero hero, int race) => race switch
    {
        1 => Packs.GetPack(hero, PackType.Equip).Keys.Sum(place => EquipStrengthening.GetSlot(hero, place).Level),
        2 => Mounts.GetLevel(hero),
        3 => Gems.GetAllGems(hero).Sum(static gem => ServerTables<ItemConfig>.Get(gem)?.EffectValueB1 ?? 0),
        RealmRace => Realms.GetRealm(hero),
        PowerRace => (int)Math.Min(World.Get<HeroHealth>().GetAttributes(hero).Power, int.MaxValue),
        10 => Pets.GetPets(hero).Select(static pet => pet.Class).DefaultIfEmpty().Max(),
        _ => 0,
    };

    /// <summary>Saves the final ranking of each race that has ended.</summary>
    void SaveFinalRankings()
    {
        if (World.Accounts.Heroes.FirstOrDefault() is not { } viewer) return;
        foreach (int race in Races.Keys) if (Races[race].IsClosed(Today)) GetFinalRanking(race, viewer);
    }

    public override void OnLogin(Hero hero)
    {
        SaveFinalRankings();
        // After the last race nothing is counted any more.
        if (Today >= DurationDays) MailUnclaimedRewards(hero); else foreach (int race in Races.Keys) UpdateValue(hero, race);
        SendProgress(hero, Races.Keys);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    public override void OnUpdate(double seconds)
    {
        if ((secondsSinceCheck += seconds) < CheckSeconds) return;
        secondsSinceCheck = 0;
        SaveFinalRankings();
        if (Today >= DurationDays) return;
        foreach (var hero in World.Heroes)
            if (Races.Keys.Where(race => UpdateValue(hero, race)).ToArray() is [_, ..] changedRaces) SendProgress(hero, changedRaces);
    }

    /// <summary>Updates the hero's best value and returns true if it has grown. It doesn't fall when he takes off his equipment.</summary>
    bool UpdateValue(Hero hero, int race)
    {
        if (IsExcluded(hero, race) || GetValue(hero, race) is var value && value <= GetProgress(hero, race).Value) return false;
        GetProgress(hero, race).Value = GetValue(hero, race);
        return true;
    }

    static void SendProgress(Hero hero, IEnumerable<int> races) => hero.Send(new HAB17_tagMCOpenServerCampaignAwardList
    {
        OSCAwardList = [.. races.Select(race => (Race: race, Mine: GetProgress(hero, race))).Select(static one =>
            new HAB17_tagMCOpenServerCampaignAwardList.tagMCOpenServerCampaignAward
        {
            CampaignType = (byte)one.Race, BillAwardRecord = (byte)(one.Mine.PlaceTaken ? 1 : 0), RecordData = (uint)one.Mine.Value,
            TagAwardRecord = one.Mine.Targets.Aggregate(0u, static (bits, place) => bits | 1u << place),
        })],
    });

    internal override IEnumerable<RankingEntry>? GetRanking(Hero hero, RankType list)
    {
        foreach (int race in Races.Keys)
            if (Vexal.UI.ImpactRankModel.GetRankType(race) == list) return Races[race].IsClosed(Today) ? GetFinalRanking(race, hero)
                : GetCurrentRanking(race, hero);
        return null;
    }

    static List<OSCBillTagAwardConfig> GetGoals(int race) => OSCBillTagAwardConfig.GetSorted(ServerTables<OSCBillTagAwardConfig>.All, race);

    /// <summary>
    /// The current ranking. Simulated players have the power and the hero rank that others see. In the other races they progress like somebody who
    /// plays every day.
    /// </summary>
    IEnumerable<RankingEntry> GetCurrentRanking(int race, Hero viewer)
    {
        var goals = GetGoals(race);
        double passedShare = Math.Clamp((Clocks.Now - World.Accounts.Opened.Date).TotalDays / Races[race].end, 0.05, 1);
        var simulated = World.Get<PlayerDirectory>().GetAll(viewer).Where(static one => one.IsSimulated).DistinctBy(static one => one.ID)
            .OrderBy(one => (one.ID * 7919 + (uint)race * 104729) % 10007)
            .Select((one, place) => new RankingEntry(one, race switch
            {
                RealmRace => one.Realm, PowerRace => one.Power, _ => GetNpcValue(goals[^1].Condition, place, passedShare),
            }));
        return World.Accounts.Heroes.Where(one => !IsExcluded(one, race))
            .Select(one => new RankingEntry(PlayerDirectory.ToPersonInfo(one), Math.Max(GetProgress(one, race).Value, GetValue(one, race))))
            .Concat(simulated).Where(static one => one.Value > 0);
    }

    static long GetNpcValue(int goal, int npcIndex, double passedShare) =>
        (long)(goal * Math.Max(MinNpcValue, BestNpcValue - NpcValueStep * npcIndex) * passedShare);

    IEnumerable<RankingEntry> GetFinalRanking(int race, Hero viewer)
    {
        var rankings = World.Saved<FinalRankings>().Finals;
        if (!rankings.TryGetValue(race, out var places))
            rankings[race] = places = [.. World.Get<Rankings>().SortEntries(GetCurrentRanking(race, viewer)).Select(static one => new Winner
            {
                Id = one.Person.ID, Name = one.Person.Name, Job = one.Person.Job, Realm = one.Person.Realm, Worth = one.Value,
            })];
        // Gives earlier places more power, so that equal values keep their order when the list is sorted again.
        return places.Select((one, place) =>
            new RankingEntry(new(one.Id, one.Name, one.Job, 0, one.Realm, (uint)(places.Count - place), true, 0), one.Worth));
    }

    void Answer(Hero hero, CAB11_tagCMOpenServerCampaignAward request)
    {
        int race = (int)Math.Min(request.CampaignType, byte.MaxValue);
        if (!Races.ContainsKey(race) || Today >= DurationDays || !Functions.IsOpen(hero, FuncIds.RankRace)) return;
        var rewards = request.AwardType switch { PlaceAward => ClaimPlaceReward(hero, race), GoalAward =>
            ClaimGoalReward(hero, race, request.AwardIndex), _ => null };
        if (rewards is null) return;
        World.Get<Mail>().GiveOrMail(hero, rewards);
        SendProgress(hero, [race]);
    }

    IEnumerable<Gift>? ClaimPlaceReward(Hero hero, int race)
    {
        if (IsExcluded(hero, race) || !Races[race].IsClosed(Today) || GetProgress(hero, race).PlaceTaken) return null;
        int rank = GetFinalRanking(race, hero).Index().Where(one => one.Item.Person.ID == hero.ID).Select(static one => one.Index + 1)
            .FirstOrDefault();
        if (ServerTables<OSCBillRankAwardConfig>.All.FirstOrDefault(row => row.RangListType == race && row.ContainsPlace(rank)) is not { } row)
            return null;
        GetProgress(hero, race).PlaceTaken = true;
        return Gift.FromItems(row.GiftByJob.GetValueOrDefault(hero.Job));
    }

    IEnumerable<Gift>? ClaimGoalReward(Hero hero, int race, int goalIndex)
    {
        if (IsExcluded(hero, race) || GetGoals(race).ElementAtOrDefault(goalIndex) is not { } goal) return null;
        return GetProgress(hero, race).Value >= goal.Condition && GetProgress(hero, race).Targets.Add(goalIndex)
            ? Gift.FromItems(goal.GiftByJob.GetValueOrDefault(hero.Job)) : null;
    }

    void MailUnclaimedRewards(Hero hero)
    {
        var data = hero.Saved<HeroData>();
        if (data.Settled) return;
        data.Settled = true;
        Gift[] unclaimed = [.. Races.Keys.SelectMany(race =>
            Enumerable.Range(0, 32).SelectMany(goalIndex => ClaimGoalReward(hero, race, goalIndex) ?? [])
            .Concat(ClaimPlaceReward(hero, race) ?? []))];
        World.Get<Mail>().MailLeftItems(hero, unclaimed);
    }
}
