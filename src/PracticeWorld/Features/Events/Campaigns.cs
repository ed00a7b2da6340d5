using System.Globalization;
using PracticeWorld.Story;

namespace PracticeWorld.Features;

/// <summary>The dates of all campaigns. Clients keep the dates that they were sent, so changes are sent at the start of a new day.</summary>
sealed class Campaigns : Feature
{
    /// <summary>The client needs the dates of a campaign before the hero's progress in it.</summary>
    protected override int Order => -10;

    /// <summary>A row of Story/calendar.txt.</summary>
    sealed record CalendarLine(string From, string To, Operation Kind, string[] Hours, IReadOnlyDictionary<string, string> Options)
    {
        /// <summary>Rows that start on this day of the server or later repeat with this period, in days.</summary>
        const int FirstRepeatingDay = 36, RepeatDays = 56;

        /// <summary>The current or next run of this row, or null if it doesn't come again.</summary>
        internal (DateTime First, DateTime Last)? GetNextRun(DateTime opened, DateTime today)
        {
            if (Enum.TryParse(From, out DayOfWeek day) && !char.IsDigit(From[0]))
            {
                var weekday = today.AddDays(-(((int)today.DayOfWeek - (int)day + 7) % 7));
                int runDays = ((int)Enum.Parse<DayOfWeek>(To) - (int)day + 7) % 7;
                return weekday.AddDays(runDays) < today ? (weekday.AddDays(7), weekday.AddDays(7 + runDays)) : (weekday, weekday.AddDays(runDays));
            }
            if (From.Contains('-')) return Enumerable.Range(today.Year - 1, 3).Select(GetRunInYear).First(one => one.Last >= today);
            int from = int.Parse(From, CultureInfo.InvariantCulture), length = int.Parse(To, CultureInfo.InvariantCulture) - from;
            var first = opened.AddDays(from - 1);
            int daysLate = (today - first.AddDays(length)).Days;
            if (daysLate > 0 && from < FirstRepeatingDay) return null;
            first = first.AddDays(daysLate > 0 ? (daysLate + RepeatDays - 1) / RepeatDays * RepeatDays : 0);
            return (first, first.AddDays(length));
        }

        /// <summary>The last run that is over. Only rows that count days from the server's opening have one.</summary>
        internal (DateTime First, DateTime Last)? GetPreviousRun(DateTime opened, DateTime today)
        {
            if (!int.TryParse(From, out int from) || !int.TryParse(To, out int to)) return null;
            var last = opened.AddDays(to - 1);
            if (last >= today) return null;
            if (from >= FirstRepeatingDay) last = last.AddDays(((today - last).Days - 1) / RepeatDays * RepeatDays);
            return (last.AddDays(from - to), last);
        }

        /// <summary>
        /// The run in a given year for dates like "12-31". If the last day is before the first, the run ends in the following year.
        /// </summary>
        (DateTime First, DateTime Last) GetRunInYear(int year)
        {
            var (first, last) = (ParseDay(year, From), ParseDay(year, To));
            return (first, last < first ? ParseDay(year + 1, To) : last);
        }

        static DateTime ParseDay(int year, string day) => DateTime.ParseExact($"{year}-{day}", "yyyy-M-d", CultureInfo.InvariantCulture);
    }

    /// <summary>Rows whose kind is a word instead of a number are only for people who read the file, so they are skipped.</summary>
    static readonly ILookup<Operation, CalendarLine> calendar = QuestCatalog.ReadRows("calendar").Where(static cells => int.TryParse(cells[2], out _))
        .Select(static cells => new CalendarLine(cells[0], cells[1], (Operation)int.Parse(cells[2], CultureInfo.InvariantCulture),
            cells[4] == "all day" ? [] : cells[4].Split('|', StringSplitOptions.RemoveEmptyEntries), ReadOptions(cells[5])))
        .ToLookup(static run => run.Kind);

    static Dictionary<string, string> ReadOptions(string cell) =>
        cell.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(static one => one.Split(' ', 2))
            .ToDictionary(static one => one[0], static one => one[^1]);

    /// <summary>Campaigns that were started or ended by command. They replace the calendar until the server stops.</summary>
    readonly Dictionary<Operation, CampaignDays> overrides = [];

    /// <summary>State of each campaign at the last check: null if it was off. Campaigns whose days begin in the morning store the date.</summary>
    readonly Dictionary<Operation, DateTime?> lastStates = [];
    double secondsSinceCheck;

    Campaign? Find(Operation kind) => World.GetAll<Campaign>().FirstOrDefault(one => one.Operation == kind);

    /// <summary>The current run of a campaign, or the next one.</summary>
    internal CampaignDays GetRun(Operation kind) => overrides.TryGetValue(kind, out var span) ? span
        : FindRuns(kind, static (run, opened, today) => run.GetNextRun(opened, today)).MinBy(static run => run.First) ?? CreateEmptyRun(kind);

    /// <summary>The last run that is over.</summary>
    internal CampaignDays GetPreviousRun(Operation kind) =>
        FindRuns(kind, static (run, opened, today) => run.GetPreviousRun(opened, today)).MaxBy(static run => run.First) ?? CreateEmptyRun(kind);

    static CampaignDays CreateEmptyRun(Operation kind) => new(kind, null, null, 0, 0, [], ReadOptions(""));

    IEnumerable<CampaignDays> FindRuns(Operation kind, Func<CalendarLine, DateTime, DateTime, (DateTime First, DateTime Last)?> find)
    {
        var (level, hour) = Find(kind) is { } campaign ? (campaign.Level, campaign.Hour) : (0, 0);
        var (opened, today) = (World.Accounts.Opened.Date, Clocks.Now.AddHours(-hour).Date);
        foreach (var run in calendar[kind])
            if (find(run, opened, today) is var (first, last)) yield return new(kind, first, last, level, hour, run.Hours, run.Options);
    }

    internal bool IsOn(Operation kind, Hero hero) => GetRun(kind) is var span && hero.Level >= span.Level && span.IsOn;

    /// <summary>Starts a campaign now for a number of days and for all levels. With 0 days it ends. This holds until the server stops.</summary>
    internal void Set(Operation kind, int days, params string[] hours)
    {
        int hour = Find(kind)?.Hour ?? 0;
        var today = Clocks.Now.AddHours(-hour).Date;
        overrides[kind] = new(kind, days > 0 ? today : null, days > 0 ? today.AddDays(days - 1) : null, 1, hour, hours,
            calendar[kind].FirstOrDefault()?.Options ?? ReadOptions(""));
        foreach (var hero in World.OnlineHeroes) SendRun(hero, kind);
    }

    public override void OnUpdate(double seconds)
    {
        if ((secondsSinceCheck += seconds) < 1) return;
        secondsSinceCheck = 0;
        foreach (var campaign in World.GetAll<Campaign>())
        {
            var (days, inTheMorning) = (campaign.CurrentRun, campaign.Hour != Campaign.Midnight);
            DateTime? isOn = !days.IsOn ? null : inTheMorning ? days.Today : DateTime.MaxValue;
            // Changes at midnight are sent with the new day. Others, at five in the morning or by the hour, are sent here.
            if (lastStates.TryGetValue(campaign.Operation, out var lastState) && isOn != lastState && (isOn is not null || inTheMorning))
                foreach (var hero in World.OnlineHeroes.ToArray())
                {
                    // Clients also get the dates of the next run.
                    if (isOn is null) SendRun(hero, campaign.Operation);
                    campaign.OnLogin(hero);
                }
            lastStates[campaign.Operation] = isOn;
        }
    }

    void SendRun(Hero hero, Operation kind) { if (Find(kind) is { } campaign) hero.Send(campaign.CreateRecord(hero, GetRun(kind))); }

    public override void OnLogin(Hero hero) { foreach (var campaign in World.GetAll<Campaign>()) SendRun(hero, campaign.Operation); }
    public override void OnNewDay(Hero hero) => OnLogin(hero);

    /// <summary>Shop goods that a campaign sells in one of its hour slots, counted from 0.</summary>
    internal static IEnumerable<StoreConfig> GetGoods(Operation kind, int hour) =>
        ServerTables<StoreConfig>.All
            .Where(good => good.ShopType == (int)StoreFunc.Sales && good.LimitValue == (int)kind && good.SecondType.Contains(hour + 1));

    public override bool CanSell(Hero hero, StoreConfig good) => good.ShopType == (int)StoreFunc.Sales
        && IsOn((Operation)good.LimitValue, hero) && good.SecondType.Contains(GetRun((Operation)good.LimitValue).CurrentSlot + 1);
}
