using System.Globalization;

namespace PracticeWorld.Features;

/// <summary>What is on this week. Clients know the days themselves once they were told; a new day brings new ones.</summary>
sealed partial class Campaigns : Feature
{
    /// <summary>Clients know the days of a campaign before they hear what the hero has done on them.</summary>
    protected override int Order => -10;

    const DayOfWeek Mon = DayOfWeek.Monday, Tue = DayOfWeek.Tuesday, Wed = DayOfWeek.Wednesday, Thu = DayOfWeek.Thursday,
        Fri = DayOfWeek.Friday, Sat = DayOfWeek.Saturday, Sun = DayOfWeek.Sunday;

    /// <summary>The week of every week. A campaign may come several times; without hours it goes on all day.</summary>
    static readonly Run[] calendar =
    [
        //                                  from to   level
        new(Operation.LoginReward,            Mon, Sun, 12),
        new(Operation.MultipleExp,            Mon, Mon, 20, "12:00-13:00", "20:00-21:00"),
        new(Operation.MultipleExp,            Wed, Wed, 20, "12:00-13:00", "20:00-21:00"),
        new(Operation.MultipleExp,            Fri, Sun, 20, "12:00-13:00", "20:00-21:30"),
        new(Operation.MultipRealmPoint,       Tue, Thu, 60),
        new(Operation.AccumulateRecharge,     Mon, Wed, 30),
        new(Operation.DaysAccumulateRecharge, Thu, Sat, 30),
        new(Operation.ConsumeRebate,          Thu, Fri, 40),
        new(Operation.MultiRecharge,          Sun, Sun),
        new(Operation.CZBMGift,               Mon, Sun),
        new(Operation.FlashSale,              Tue, Tue, 40, "10:00-14:00", "18:00-22:00"),
        new(Operation.FlashRushToBuy,         Sat, Sat, 40, "12:00-12:30", "20:00-20:30"),
        new(Operation.GiftPackage,            Sat, Sun, 30, "00:00-24:00"),
        new(Operation.BossReborn,             Sat, Sun, 45),
        new(Operation.WishingWellInfo,        Thu, Fri, 50),
        new(Operation.LuckyTreasure,          Sun, Sun, 50),
        new(Operation.FestivalRedpack,        Sun, Sun, 20),
        new(Operation.FairyCeremony,          Fri, Sat, 50),
        new(Operation.NewYearFairyCeremony,   Sun, Sun, 50),
        new(Operation.SpringFestival,         Mon, Thu, 40),
        new(Operation.OpenServiceAchievement, Fri, Sun, 40),
    ];

    sealed record Run(Operation Kind, DayOfWeek From, DayOfWeek To, int Level = 1, params string[] Hours);

    /// <summary>One that is on from a day to a day; without days it is over.</summary>
    internal sealed record Span(Operation Kind, DateTime? First, DateTime? Last, int Level, string[] Hours)
    {
        internal bool IsOn(DateTime now) =>
            First <= now.Date && now.Date <= Last && (Hours.Length == 0 || Hours.Any(slot => Within(slot, $"{now:HH:mm}")));
        internal int Days => (Last - First)?.Days + 1 ?? 0;
    }

    static bool Within(string slot, string now) => string.CompareOrdinal(Begin(slot), now) <= 0 && string.CompareOrdinal(now, End(slot)) < 0;
    static string Begin(string slot) => slot.Split('-')[0];
    static string End(string slot) => slot.Split('-')[1];

    /// <summary>What somebody has set beside the calendar, until the world ends.</summary>
    readonly Dictionary<Operation, Span> set = [];

    /// <summary>The one that is on, else the next.</summary>
    internal Span Of(Operation kind)
    {
        if (set.TryGetValue(kind, out var span)) return span;
        var today = Clocks.Device.Date;
        var monday = today.AddDays(-Place(today.DayOfWeek));
        return calendar.Where(run => run.Kind == kind)
            .Select(run => (Run: run, Week: monday.AddDays(Place(run.To)) < today ? monday.AddDays(7) : monday))
            .Select(static one =>
                new Span(one.Run.Kind, one.Week.AddDays(Place(one.Run.From)), one.Week.AddDays(Place(one.Run.To)), one.Run.Level, one.Run.Hours))
            .MinBy(static one => one.First) ?? new(kind, null, null, 0, []);
    }

    static int Place(DayOfWeek day) => ((int)day + 6) % 7;

    /// <summary>Whether it is the hour for that good.</summary>
    internal bool Sells(Hero hero, StoreConfig good)
    {
        var kind = (Operation)good.LimitValue;
        var now = $"{Clocks.Device:HH:mm}";
        int hour = Array.FindIndex(Of(kind).Hours, slot => Within(slot, now));
        return IsOn(kind, hero) && good.SecondType.Contains(hour + 1);
    }

    internal bool IsOn(Operation kind, Hero hero) => Of(kind) is { } span && hero.Level >= span.Level && span.IsOn(Clocks.Device);

    /// <summary>Begins it now, for so many days; with 0 days it ends, until the world ends.</summary>
    internal void Set(Operation kind, int days, params string[] hours)
    {
        var today = Clocks.Device.Date;
        set[kind] = days > 0 ? new(kind, today, today.AddDays(days - 1), 1, hours) : new(kind, null, null, 0, []);
        foreach (var hero in World.Present) hero.Send(Describe(hero, Of(kind)));
    }

    public override void AtLogin(Hero hero)
    {
        for (var kind = Operation.MultipleExp; kind < Operation.max; kind++) hero.Send(Describe(hero, Of(kind)));
    }

    public override void Dawns(Hero hero) => AtLogin(hero);

    /// <summary>How often a hero learns what a beast teaches.</summary>
    internal int Lessons(Hero hero) => IsOn(Operation.MultipleExp, hero) ? 2 : 1;

    /// <summary>What his clear head adds to some points of the day. Its days begin at five.</summary>
    internal int Clears(Hero hero, int points)
    {
        var (span, day) = (Of(Operation.MultipRealmPoint), Clocks.Device.AddHours(-OperationBase.DayResetHour).Date);
        if (hero.Level < span.Level || !(day == span.First || span.First < day && day < span.Last)) return 0;
        int more = Math.Clamp(Limit - Cleared(hero).Points, 0, points * (Times - 1));
        Cleared(hero).Points += more;
        return more;
    }

    /// <summary>How many points he has had more on these days.</summary>
    internal ClearHead Cleared(Hero hero)
    {
        var (kept, first) = (hero.Keep<ClearHead>(), Of(Operation.MultipRealmPoint).First);
        if (kept.Since != first) (kept.Since, kept.Points) = (first, 0);
        return kept;
    }

    internal sealed class ClearHead
    {
        public DateTime? Since;
        public int Points;
    }

    static string Written(DateTime? day) => day?.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture) ?? "";
}
