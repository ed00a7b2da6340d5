namespace PracticeWorld.Features;

/// <summary>
/// Ranking races of the server's first days. Each race compares one value of all heroes and has rewards for goals and places. Places are final
/// when a race ends. Unclaimed rewards are sent by mail after the last race.
/// </summary>
sealed class RankRaces : Feature
{
    const byte ForPlace = 1, ForTarget = 2;
    const double LooksEvery = 3;
    /// <summary>Final values of simulated players relative to the last goal: the best one's, the step between two of them, and the lowest.</summary>
    const double Best = 1.12, Less = 0.016, Least = 0.15;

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

    double looked;

    static FuncConfigConfig? Rule => ServerTables<FuncConfigConfig>.Get(OSCbillBoardCondition.Key);
    static IReadOnlyDictionary<int, OSCbillBoardCondition> All => all.Value;
    static readonly Lazy<OrderedDictionary<int, OSCbillBoardCondition>> all = new(static () => OSCbillBoardCondition.Read(Rule?.Numerical1));
    static int YoungFor => Numbers.ReadOr<int>(Rule?.Numerical2);

    int Today => DayOf(Clocks.Device);
    int DayOf(DateTime time) => (time.Date - World.Accounts.Opened.Date).Days;
    /// <summary>True if the race has not begun, or if the hero was created after its end.</summary>
    bool IsOut(Hero hero, int race) => All[race].IsLocked(Today) || All[race].IsMissed(DayOf(hero.Created) + 1);

    static RaceProgress Of(Hero hero, int race) => hero.Saved<HeroData>().Races.TryGetValue(race, out var mine) ? mine : hero.Saved<HeroData>().Races[race] = new();

    /// <summary>The value that counts in this race.</summary>
    int ValueOf(Hero hero, int race) => race switch
    {
        1 => Packs.Of(hero, PackType.Equip).Keys.Sum(place => EquipStrengthening.Of(hero, place).Level),
        2 => Mounts.StepsOf(hero),
        3 => Gems.SetBy(hero).Sum(static gem => ServerTables<ItemConfig>.Get(gem)?.EffectValueB1 ?? 0),
        5 => Realms.Of(hero),
        6 => (int)Math.Min(World.Get<HeroHealth>().AttributesOf(hero).Power, int.MaxValue),
        10 => Pets.All(hero).Select(static pet => pet.Class).DefaultIfEmpty().Max(),
        _ => 0,
    };

    /// <summary>Saves the final ranking of each race that has ended.</summary>
    void Close()
    {
        if (World.Accounts.Heroes.FirstOrDefault() is not { } anybody) return;
        foreach (int race in All.Keys) if (All[race].IsClosed(Today)) Finals(race, anybody);
    }

    public override void OnLogin(Hero hero)
    {
        Close();
        // After the last race nothing is counted any more.
        if (Today >= YoungFor) Settle(hero); else foreach (int race in All.Keys) Look(hero, race);
        Tell(hero, All.Keys);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    public override void OnUpdate(double seconds)
    {
        if ((looked += seconds) < LooksEvery) return;
        looked = 0;
        Close();
        if (Today >= YoungFor) return;
        foreach (var hero in World.Heroes) if (All.Keys.Where(race => Look(hero, race)).ToArray() is [_, ..] moved) Tell(hero, moved);
    }

    /// <summary>Updates the hero's best value and returns true if it has grown. It doesn't fall when he takes off his equipment.</summary>
    bool Look(Hero hero, int race)
    {
        if (IsOut(hero, race) || ValueOf(hero, race) is var value && value <= Of(hero, race).Value) return false;
        Of(hero, race).Value = ValueOf(hero, race);
        return true;
    }

    static void Tell(Hero hero, IEnumerable<int> some) => hero.Send(new HAB17_tagMCOpenServerCampaignAwardList
    {
        OSCAwardList = [.. some.Select(race => (Race: race, Mine: Of(hero, race))).Select(static one =>
            new HAB17_tagMCOpenServerCampaignAwardList.tagMCOpenServerCampaignAward
        {
            CampaignType = (byte)one.Race, BillAwardRecord = (byte)(one.Mine.PlaceTaken ? 1 : 0), RecordData = (uint)one.Mine.Value,
            TagAwardRecord = one.Mine.Targets.Aggregate(0u, static (bits, place) => bits | 1u << place),
        })],
    });

    internal override IEnumerable<RankingEntry>? GetRanking(Hero hero, RankType list)
    {
        foreach (int race in All.Keys)
            if (Vexal.UI.ImpactRankModel.GetRankType(race) == list) return All[race].IsClosed(Today) ? Finals(race, hero) : Field(race, hero);
        return null;
    }

    static List<OSCBillTagAwardConfig> GoalsOf(int race) => OSCBillTagAwardConfig.GetSorted(ServerTables<OSCBillTagAwardConfig>.All, race);

    /// <summary>The current ranking. Simulated players progress like somebody who plays every day.</summary>
    IEnumerable<RankingEntry> Field(int race, Hero seenBy)
    {
        var goals = GoalsOf(race);
        double run = Math.Clamp((Clocks.Device - World.Accounts.Opened.Date).TotalDays / All[race].end, 0.05, 1);
        var neighbours = World.Get<PlayerDirectory>().GetAll(seenBy).Where(static one => one.IsNeighbour).DistinctBy(static one => one.ID)
            .OrderBy(one => (one.ID * 7919 + (uint)race * 104729) % 10007)
            .Select((one, place) => new RankingEntry(one, Worth(goals[^1].Condition, place, run)));
        return World.Accounts.Heroes.Where(one => !IsOut(one, race))
            .Select(one => new RankingEntry(PlayerDirectory.Of(one), Math.Max(Of(one, race).Value, ValueOf(one, race))))
            .Concat(neighbours).Where(static one => one.Worth > 0);
    }

    static long Worth(int goal, int place, double run) => (long)(goal * Math.Max(Least, Best - Less * place) * run);

    IEnumerable<RankingEntry> Finals(int race, Hero seenBy)
    {
        var finals = World.Saved<FinalRankings>().Finals;
        if (!finals.TryGetValue(race, out var places))
            finals[race] = places = [.. Rankings.Sorted(Field(race, seenBy)).Select(static one => new Winner
            {
                Id = one.Who.ID, Name = one.Who.Name, Job = one.Who.Job, Realm = one.Who.Realm, Worth = one.Worth,
            })];
        // Gives earlier places more power, so that equal values keep their order when the list is sorted again.
        return places.Select((one, place) => new RankingEntry(new(one.Id, one.Name, one.Job, 0, one.Realm, (uint)(places.Count - place), true, 0), one.Worth));
    }

    void Answer(Hero hero, CAB11_tagCMOpenServerCampaignAward ask)
    {
        int race = (int)Math.Min(ask.CampaignType, byte.MaxValue);
        if (!All.ContainsKey(race) || Today >= YoungFor || !Functions.IsOpen(hero, FuncIds.RankRace)) return;
        var things = ask.AwardType switch { ForPlace => ForHisPlace(hero, race), ForTarget => ForGoal(hero, race, ask.AwardIndex), _ => null };
        if (things is null) return;
        World.Get<Mail>().GiveOrMail(hero, things);
        Tell(hero, [race]);
    }

    IEnumerable<Gift>? ForHisPlace(Hero hero, int race)
    {
        if (IsOut(hero, race) || !All[race].IsClosed(Today) || Of(hero, race).PlaceTaken) return null;
        int place = Finals(race, hero).Index().Where(one => one.Item.Who.ID == hero.ID).Select(static one => one.Index + 1).FirstOrDefault();
        if (ServerTables<OSCBillRankAwardConfig>.All.FirstOrDefault(row => row.RangListType == race && row.ContainsPlace(place)) is not { } row) return null;
        Of(hero, race).PlaceTaken = true;
        return Gift.Of(row.GiftByJob.GetValueOrDefault(hero.Job));
    }

    IEnumerable<Gift>? ForGoal(Hero hero, int race, int place)
    {
        if (IsOut(hero, race) || GoalsOf(race).ElementAtOrDefault(place) is not { } goal) return null;
        return Of(hero, race).Value >= goal.Condition && Of(hero, race).Targets.Add(place)
            ? Gift.Of(goal.GiftByJob.GetValueOrDefault(hero.Job)) : null;
    }

    void Settle(Hero hero)
    {
        var owned = hero.Saved<HeroData>();
        if (owned.Settled) return;
        owned.Settled = true;
        Gift[] left = [.. All.Keys.SelectMany(race => Enumerable.Range(0, 32).SelectMany(place => ForGoal(hero, race, place) ?? [])
            .Concat(ForHisPlace(hero, race) ?? []))];
        World.Get<Mail>().MailLeftItems(hero, left);
    }
}
