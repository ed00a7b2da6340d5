namespace PracticeWorld.Features;

/// <summary>
/// Ranking races of the server's first days. Each race compares one value of all heroes and has rewards for goals and places. Places are final
/// when a race ends. Unclaimed rewards are sent by mail after the last race.
/// </summary>
sealed class RankRaces : Feature
{
    const byte PlaceAward = 1, GoalAward = 2;
    const double CheckSeconds = 3;
    /// <summary>Final values of simulated players relative to the last goal: the best one's, the step between two of them, and the lowest.</summary>
    const double Best = 1.12, NpcValueStep = 0.016, MinNpcValue = 0.15;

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
    static IReadOnlyDictionary<int, OSCbillBoardCondition> All => all.Value;
    static readonly Lazy<OrderedDictionary<int, OSCbillBoardCondition>> all = new(static () => OSCbillBoardCondition.Read(Rule?.Numerical1));
    static int DurationDays => Numbers.ReadOr<int>(Rule?.Numerical2);

    int Today => GetServerDay(Clocks.Device);
    int GetServerDay(DateTime time) => (time.Date - World.Accounts.Opened.Date).Days;
    /// <summary>True if the race has not begun, or if the hero was created after its end.</summary>
    bool IsExcluded(Hero hero, int race) => All[race].IsLocked(Today) || All[race].IsMissed(GetServerDay(hero.Created) + 1);

    static RaceProgress GetProgress(Hero hero, int race) =>
        hero.Saved<HeroData>().Races.TryGetValue(race, out var mine) ? mine : hero.Saved<HeroData>().Races[race] = new();

    /// <summary>The value that counts in this race.</summary>
    int GetValue(Hero hero, int race) => race switch
    {
        1 => Packs.GetPack(hero, PackType.Equip).Keys.Sum(place => EquipStrengthening.GetSlot(hero, place).Level),
        2 => Mounts.GetLevel(hero),
        3 => Gems.GetAllGems(hero).Sum(static gem => ServerTables<ItemConfig>.Get(gem)?.EffectValueB1 ?? 0),
        5 => Realms.GetRealm(hero),
        6 => (int)Math.Min(World.Get<HeroHealth>().GetAttributes(hero).Power, int.MaxValue),
        10 => Pets.All(hero).Select(static pet => pet.Class).DefaultIfEmpty().Max(),
        _ => 0,
    };

    /// <summary>Saves the final ranking of each race that has ended.</summary>
    void Close()
    {
        if (World.Accounts.Heroes.FirstOrDefault() is not { } anybody) return;
        foreach (int race in All.Keys) if (All[race].IsClosed(Today)) GetFinalRanking(race, anybody);
    }

    public override void OnLogin(Hero hero)
    {
        Close();
        // After the last race nothing is counted any more.
        if (Today >= DurationDays) MailUnclaimedRewards(hero); else foreach (int race in All.Keys) UpdateValue(hero, race);
        SendProgress(hero, All.Keys);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    public override void OnUpdate(double seconds)
    {
        if ((secondsSinceCheck += seconds) < CheckSeconds) return;
        secondsSinceCheck = 0;
        Close();
        if (Today >= DurationDays) return;
        foreach (var hero in World.Heroes) if (All.Keys.Where(race => UpdateValue(hero, race)).ToArray() is [_, ..] moved) SendProgress(hero, moved);
    }

    /// <summary>Updates the hero's best value and returns true if it has grown. It doesn't fall when he takes off his equipment.</summary>
    bool UpdateValue(Hero hero, int race)
    {
        if (IsExcluded(hero, race) || GetValue(hero, race) is var value && value <= GetProgress(hero, race).Value) return false;
        GetProgress(hero, race).Value = GetValue(hero, race);
        return true;
    }

    static void SendProgress(Hero hero, IEnumerable<int> some) => hero.Send(new HAB17_tagMCOpenServerCampaignAwardList
    {
        OSCAwardList = [.. some.Select(race => (Race: race, Mine: GetProgress(hero, race))).Select(static one =>
            new HAB17_tagMCOpenServerCampaignAwardList.tagMCOpenServerCampaignAward
        {
            CampaignType = (byte)one.Race, BillAwardRecord = (byte)(one.Mine.PlaceTaken ? 1 : 0), RecordData = (uint)one.Mine.Value,
            TagAwardRecord = one.Mine.Targets.Aggregate(0u, static (bits, place) => bits | 1u << place),
        })],
    });

    internal override IEnumerable<RankingEntry>? GetRanking(Hero hero, RankType list)
    {
        foreach (int race in All.Keys)
            if (Vexal.UI.ImpactRankModel.GetRankType(race) == list) return All[race].IsClosed(Today) ? GetFinalRanking(race, hero)
                : Field(race, hero);
        return null;
    }

    static List<OSCBillTagAwardConfig> GetGoals(int race) => OSCBillTagAwardConfig.GetSorted(ServerTables<OSCBillTagAwardConfig>.All, race);

    /// <summary>The current ranking. Simulated players progress like somebody who plays every day.</summary>
    IEnumerable<RankingEntry> Field(int race, Hero seenBy)
    {
        var goals = GetGoals(race);
        double run = Math.Clamp((Clocks.Device - World.Accounts.Opened.Date).TotalDays / All[race].end, 0.05, 1);
        var neighbours = World.Get<PlayerDirectory>().GetAll(seenBy).Where(static one => one.IsSimulated).DistinctBy(static one => one.ID)
            .OrderBy(one => (one.ID * 7919 + (uint)race * 104729) % 10007)
            .Select((one, place) => new RankingEntry(one, GetNpcValue(goals[^1].Condition, place, run)));
        return World.Accounts.Heroes.Where(one => !IsExcluded(one, race))
            .Select(one => new RankingEntry(PlayerDirectory.ToPersonInfo(one), Math.Max(GetProgress(one, race).Value, GetValue(one, race))))
            .Concat(neighbours).Where(static one => one.Value > 0);
    }

    static long GetNpcValue(int goal, int place, double run) => (long)(goal * Math.Max(MinNpcValue, Best - NpcValueStep * place) * run);

    IEnumerable<RankingEntry> GetFinalRanking(int race, Hero seenBy)
    {
        var finals = World.Saved<FinalRankings>().Finals;
        if (!finals.TryGetValue(race, out var places))
            finals[race] = places = [.. Rankings.SortEntries(Field(race, seenBy)).Select(static one => new Winner
            {
                Id = one.Who.ID, Name = one.Who.Name, Job = one.Who.Job, Realm = one.Who.Realm, Worth = one.Value,
            })];
        // Gives earlier places more power, so that equal values keep their order when the list is sorted again.
        return places.Select((one, place) =>
            new RankingEntry(new(one.Id, one.Name, one.Job, 0, one.Realm, (uint)(places.Count - place), true, 0), one.Worth));
    }

    void Answer(Hero hero, CAB11_tagCMOpenServerCampaignAward request)
    {
        int race = (int)Math.Min(request.CampaignType, byte.MaxValue);
        if (!All.ContainsKey(race) || Today >= DurationDays || !Functions.IsOpen(hero, FuncIds.RankRace)) return;
        var things = request.AwardType switch { PlaceAward => ClaimPlaceReward(hero, race), GoalAward =>
            ClaimGoalReward(hero, race, request.AwardIndex), _ => null };
        if (things is null) return;
        World.Get<Mail>().GiveOrMail(hero, things);
        SendProgress(hero, [race]);
    }

    IEnumerable<Gift>? ClaimPlaceReward(Hero hero, int race)
    {
        if (IsExcluded(hero, race) || !All[race].IsClosed(Today) || GetProgress(hero, race).PlaceTaken) return null;
        int place = GetFinalRanking(race, hero).Index().Where(one => one.Item.Who.ID == hero.ID).Select(static one => one.Index + 1).FirstOrDefault();
        if (ServerTables<OSCBillRankAwardConfig>.All.FirstOrDefault(row => row.RangListType == race && row.ContainsPlace(place)) is not { } row)
            return null;
        GetProgress(hero, race).PlaceTaken = true;
        return Gift.FromItems(row.GiftByJob.GetValueOrDefault(hero.Job));
    }

    IEnumerable<Gift>? ClaimGoalReward(Hero hero, int race, int place)
    {
        if (IsExcluded(hero, race) || GetGoals(race).ElementAtOrDefault(place) is not { } goal) return null;
        return GetProgress(hero, race).Value >= goal.Condition && GetProgress(hero, race).Targets.Add(place)
            ? Gift.FromItems(goal.GiftByJob.GetValueOrDefault(hero.Job)) : null;
    }

    void MailUnclaimedRewards(Hero hero)
    {
        var owned = hero.Saved<HeroData>();
        if (owned.Settled) return;
        owned.Settled = true;
        Gift[] left = [.. All.Keys.SelectMany(race => Enumerable.Range(0, 32).SelectMany(place => ClaimGoalReward(hero, race, place) ?? [])
            .Concat(ClaimPlaceReward(hero, race) ?? []))];
        World.Get<Mail>().MailLeftItems(hero, left);
    }
}
