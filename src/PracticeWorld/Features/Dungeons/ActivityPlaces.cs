using System.Text.Json.Serialization;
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
        /// <summary>Start of the running search, and the day to which <see cref="Today"/> and <see cref="Yesterday"/> belong.</summary>
        public DateTime Began, Day;
        /// <summary>The time up to which the experience of the running search was paid.</summary>
        [JsonPropertyName("Taught")] public DateTime ExpPaidUntil;
        public List<int[]> Found = [];
        /// <summary>Experience from searches on <see cref="Day"/>, and on the day before.</summary>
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
        var (data, today) = (hero.Saved<HeroData>(), Clocks.Now.Date);
        if (ClockChanges.IsFromWrongClock(data.Began.Date, today)) data.Began = data.ExpPaidUntil = Clocks.Now;
        if (!ClockChanges.IsNewDay(data.Day, today)) return data;
        (data.Yesterday, data.Today, data.Day) = (data.Day == today.AddDays(-1) ? data.Today : 0, 0, today);
        return data;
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
        var data = GetData(hero);
        hero.Send(new HB027_tagMCActivityPlaceInfo
        {
            StartTime = data.Running == 0 ? 0 : ServerTime.ToTimestamp(data.Began),
            PlaceCount = (byte)data.Running, RewardCount = (byte)data.Finished,
            RewardInfo = JsonSerializer.Serialize(data.Found),
            TodayExp = (uint)(data.Today % digits), TodayExpPoint = (uint)(data.Today / digits),
            YestordayExp = (uint)(data.Yesterday % digits), YestordayExpPoint = (uint)(data.Yesterday / digits),
        });
    }

    void Answer(Hero hero, CB029_tagCMActivityPlaceQuery request) => SendInfo(hero);

    /// <summary>Starts as many searches as the hero's activity points and the free places allow.</summary>
    void Answer(Hero hero, CB027_tagCMActivityPlaceStart request)
    {
        var data = GetData(hero);
        int newSearches = Cost == 0 ? 0 : Math.Min(DailyQuests.GetPointsLeft(hero) / Cost, MaxSearches - data.Running - data.Finished);
        if (newSearches <= 0 || !World.Get<DailyQuests>().TrySpend(hero, newSearches * Cost)) return;
        if (data.Running == 0) data.Began = data.ExpPaidUntil = Clocks.Now;
        data.Running += newSearches;
        SendInfo(hero);
    }

    void Answer(Hero hero, CB028_tagCMActivityPlaceQuickFinish request)
    {
        var data = GetData(hero);
        int count = Math.Min(request.FinishCount, data.Running);
        if (count == 0) return;
        bool paid = Packs.Count(hero, QuickFinishCosts[0]) >= count ? World.Get<Packs>().TryTake(hero, QuickFinishCosts[0], count)
            : Packs.Count(hero, QuickFinishCosts[0]) == 0 && World.Get<Wallet>().Pay(hero, Money.BoundDiamonds, (uint)(QuickFinishCosts[1] * count));
        if (!paid) return;
        var began = data.Began;
        for (int i = 0; i < count; i++) Finish(hero, data, data.Began.AddSeconds(SecondsPerSearch));
        // The next search takes over the time that the first one has already taken.
        data.Began = data.ExpPaidUntil = began;
        SendInfo(hero);
    }

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        var data = GetData(hero);
        if (request.RewardType != (byte)GotServerRewardType.Def_RewardType_ActivityPlace || data.Finished == 0) return;
        Gift[] found = [.. Gift.FromItems(data.Found)];
        (data.Finished, data.Found) = (0, []);
        World.Get<Mail>().GiveOrMail(hero, found);
        SendInfo(hero);
    }

    public override void OnUpdate(double seconds)
    {
        foreach (var hero in World.Heroes)
            if (hero.Saved<HeroData>() is { Running: > 0 } data
                && ((Clocks.Now - data.ExpPaidUntil).TotalSeconds >= ExpIntervalSeconds || data.Began.AddSeconds(SecondsPerSearch) <= Clocks.Now))
                UpdateSearches(hero);
    }

    /// <summary>Finishes searches whose time is over and pays the experience for the time since the last update.</summary>
    void UpdateSearches(Hero hero)
    {
        var (data, now) = (GetData(hero), Clocks.Now);
        if (data.Running == 0) return;
        while (data.Running > 0 && data.Began.AddSeconds(SecondsPerSearch) <= now) Finish(hero, data, data.Began.AddSeconds(SecondsPerSearch));
        if (data.Running > 0 && now > data.ExpPaidUntil) PayExp(hero, data, now);
        if (hero.IsInWorld) SendInfo(hero);
    }

    void Finish(Hero hero, HeroData data, DateTime endTime)
    {
        PayExp(hero, data, endTime);
        (data.Running, data.Finished, data.Began) = (data.Running - 1, data.Finished + 1, endTime);
        foreach (var (item, count) in RollItems(hero))
            if (data.Found.Find(one => one[0] == item) is { } knownItem) knownItem[1] += count; else data.Found.Add([item, count]);
        World.ReportActivity(hero, HeroActivity.FinishedSearch);
    }

    void PayExp(Hero hero, HeroData data, DateTime until)
    {
        uint exp = (uint)(GetExpPerSecond(hero) * Math.Max(0, (until - data.ExpPaidUntil).TotalSeconds));
        data.ExpPaidUntil = until;
        if (exp == 0) return;
        data.Today += exp;
        World.Get<Experience>().AddExp(hero, exp, SearchExpSource);
    }

    static double GetExpPerSecond(Hero hero)
    {
        var formulas = RecordReading.ReadStrict<Newtonsoft.Json.Linq.JArray>(
            ServerTables<FuncConfigConfig>.Get("ActivityPlaceExp")?.Numerical2 ?? "[]");
        return formulas.FirstOrDefault(one => (int)one[0]! >= hero.Level) is not { } formula ? 0 : Equation.Calculate<double>((string)formula[1]!,
            ("lv", hero.Level), ("reExp", ServerTables<PlayerLVConfig>.Get(hero.Level)?.ReExp ?? 0));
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
