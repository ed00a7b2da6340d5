using System.Text.Json;

namespace PracticeWorld.Features;

/// <summary>
/// Timed searches at activity places. Each costs activity points and takes an hour, also while the player is offline. They run one after the
/// other, and their items wait until the player claims them.
/// </summary>
sealed class ActivityPlaces : Feature
{
    const byte SearchExpSource = 9;
    const double ExpIntervalSeconds = 60;

    sealed class HeroData
    {
        public int Running, Finished;
        /// <summary>Start of the running search, the time up to which its experience was paid, and the day of the two sums below.</summary>
        public DateTime Began, Taught, Day;
        public List<int[]> Found = [];
        public long Today, Yesterday;
    }

    static string?[] Rule => field ??= ServerTables<FuncConfigConfig>.Get("ActivityPlace") is { } row
        ? [row.Numerical1, row.Numerical2, row.Numerical3, row.Numerical4, row.Numerical5] : new string?[5];
    static int Cost => Numbers.ReadOr<int>(Rule[1]);
    static int SecondsPerSearch => Numbers.ReadOr(Rule[2], 3600);
    static int MaxSearches => Numbers.ReadOr<int>(Rule[3]);
    /// <summary>Item id and price in bound diamonds for finishing a search at once.</summary>
    static int[] QuickFinishCosts => field ??= RecordReading.ReadStrict<int[]>(Rule[4] ?? "[0,0]");

    static HeroData GetData(Hero hero)
    {
        var (kept, today) = (hero.Saved<HeroData>(), Clocks.Device.Date);
        if (ClockChanges.IsFromWrongClock(kept.Began.Date, today)) kept.Began = kept.Taught = Clocks.Device;
        if (!ClockChanges.IsNewDay(kept.Day, today)) return kept;
        (kept.Yesterday, kept.Today, kept.Day) = (kept.Day == today.AddDays(-1) ? kept.Today : 0, 0, today);
        return kept;
    }

    public override void OnLogin(Hero hero)
    {
        UpdateSearches(hero);
        SendInfo(hero);
    }

    public override void OnNewDay(Hero hero) => SendInfo(hero);

    static void SendInfo(Hero hero)
    {
        const uint digits = 100_000_000;
        var kept = GetData(hero);
        hero.Send(new HB027_tagMCActivityPlaceInfo
        {
            StartTime = kept.Running == 0 ? 0 : ServerTime.ToTimestamp(kept.Began),
            PlaceCount = (byte)kept.Running, RewardCount = (byte)kept.Finished,
            RewardInfo = JsonSerializer.Serialize(kept.Found),
            TodayExp = (uint)(kept.Today % digits), TodayExpPoint = (uint)(kept.Today / digits),
            YestordayExp = (uint)(kept.Yesterday % digits), YestordayExpPoint = (uint)(kept.Yesterday / digits),
        });
    }

    void Answer(Hero hero, CB029_tagCMActivityPlaceQuery request) => SendInfo(hero);

    /// <summary>Starts as many searches as the hero's activity points and the free places allow.</summary>
    void Answer(Hero hero, CB027_tagCMActivityPlaceStart request)
    {
        var kept = GetData(hero);
        int more = Cost == 0 ? 0 : Math.Min(DailyQuests.Left(hero) / Cost, MaxSearches - kept.Running - kept.Finished);
        if (more <= 0 || !World.Get<DailyQuests>().TrySpend(hero, more * Cost)) return;
        if (kept.Running == 0) kept.Began = kept.Taught = Clocks.Device;
        kept.Running += more;
        SendInfo(hero);
    }

    void Answer(Hero hero, CB028_tagCMActivityPlaceQuickFinish request)
    {
        var kept = GetData(hero);
        int count = Math.Min(request.FinishCount, kept.Running);
        if (count == 0) return;
        bool paid = Packs.Count(hero, QuickFinishCosts[0]) >= count ? World.Get<Packs>().TryTake(hero, QuickFinishCosts[0], count)
            : Packs.Count(hero, QuickFinishCosts[0]) == 0 && World.Get<Wallet>().Pay(hero, Money.BoundDiamonds, (uint)(QuickFinishCosts[1] * count));
        if (!paid) return;
        for (int i = 0; i < count; i++) Finish(hero, kept, kept.Began.AddSeconds(SecondsPerSearch));
        kept.Began = kept.Taught = Clocks.Device;
        SendInfo(hero);
    }

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        var kept = GetData(hero);
        if (request.RewardType != (byte)GotServerRewardType.Def_RewardType_ActivityPlace || kept.Finished == 0) return;
        Gift[] found = [.. Gift.FromItems(kept.Found)];
        (kept.Finished, kept.Found) = (0, []);
        World.Get<Mail>().GiveOrMail(hero, found);
        SendInfo(hero);
    }

    public override void OnUpdate(double seconds)
    {
        foreach (var hero in World.Heroes)
            if (hero.Saved<HeroData>() is { Running: > 0 } kept && (Clocks.Device - kept.Taught).TotalSeconds >= ExpIntervalSeconds)
                UpdateSearches(hero);
    }

    /// <summary>Finishes searches whose time is over and pays the experience for the time since the last update.</summary>
    void UpdateSearches(Hero hero)
    {
        var (kept, now) = (GetData(hero), Clocks.Device);
        if (kept.Running == 0) return;
        while (kept.Running > 0 && kept.Began.AddSeconds(SecondsPerSearch) <= now) Finish(hero, kept, kept.Began.AddSeconds(SecondsPerSearch));
        if (kept.Running > 0 && now > kept.Taught) PayExp(hero, kept, now);
        if (hero.IsInWorld) SendInfo(hero);
    }

    void Finish(Hero hero, HeroData kept, DateTime ends)
    {
        PayExp(hero, kept, ends);
        (kept.Running, kept.Finished, kept.Began) = (kept.Running - 1, kept.Finished + 1, ends);
        foreach (var (item, count) in RollItems(hero))
            if (kept.Found.Find(one => one[0] == item) is { } same) same[1] += count; else kept.Found.Add([item, count]);
        World.ReportActivity(hero, HeroActivity.Searched);
    }

    void PayExp(Hero hero, HeroData kept, DateTime until)
    {
        uint exp = (uint)(PerSecond(hero) * Math.Max(0, (until - kept.Taught).TotalSeconds));
        kept.Taught = until;
        if (exp == 0) return;
        kept.Today += exp;
        World.Get<Experience>().AddExp(hero, exp, SearchExpSource);
    }

    static double PerSecond(Hero hero)
    {
        var formulas = RecordReading.ReadStrict<Newtonsoft.Json.Linq.JArray>(
            ServerTables<FuncConfigConfig>.Get("ActivityPlaceExp")?.Numerical2 ?? "[]");
        if (formulas.FirstOrDefault(one => (int)one[0]! >= hero.Level) is not { } formula) return 0;
        var sum = new Equation();
        sum.AddKeyValue("lv", hero.Level);
        sum.AddKeyValue("reExp", ServerTables<PlayerLVConfig>.Get(hero.Level)?.ReExp ?? 0);
        return sum.Eval<double>((string)formula[1]!);
    }

    /// <summary>Items of one search: star sand, food for pets and mounts, and sometimes a chest.</summary>
    static IEnumerable<(int Item, int Count)> RollItems(Hero hero)
    {
        const int sand = 3237, biscuit = 4151, apple = 3531, feather = 3807;
        yield return (sand, 2);
        yield return (new[] { biscuit, apple, feather }[Chance.Int(0, 3)], 3);
        if (Chance.Int(0, 6) == 0) yield return (Loot.GetChest(hero), 1);
    }
}
