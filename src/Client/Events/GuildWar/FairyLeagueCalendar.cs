namespace Vexal.UI;

/// <summary>How old a server is. Where several became one, <paramref name="MixDay"/> counts from then, and their own hours hold for so many days.</summary>
public readonly record struct ServerAge(DateTime Now, int OpenDay, int MixDay = 0, int MixDays = 0)
{
    internal int Week => TimeUtility.WeeksOpen(Now, OpenDay);
    internal int OpenedOn => FairyLeagueWeekTime.Weekday(Now.AddDays(-OpenDay).DayOfWeek);
    internal bool IsMixed => MixDay < MixDays;
    /// <summary>The weekday so many days after they became one.</summary>
    internal int WeekdayOfMix(int day) => FairyLeagueWeekTime.Weekday(Now.AddDays(day - MixDay).DayOfWeek);

    /// <summary>The first week ends with its Sunday.</summary>
    internal int MixWeek(int day) => (int)MathF.Ceiling((day - (7 - WeekdayOfMix(0))) / 7f);
}

/// <summary>
/// Which week of the league holds: a common one, one of the first of a young server, or one of the first after several servers became one.
/// </summary>
public class FairyLeagueCalendar
{
    /// <summary>Of the states of the field: in tens the turn, in ones its stage.</summary>
    static readonly int[] states = [11, 12, 13, 21, 22, 23];

    readonly FairyLeagueWeekTime common = new();
    /// <summary>By the weekday on which a server opened, and the weeks since.</summary>
    readonly Dictionary<int, Dictionary<int, FairyLeagueWeekTime>> young = [];
    readonly Dictionary<int, FairyLeagueWeekTime> mixed = [];

    public FairyLeagueCalendar(IEnumerable<DungeonStateTimeConfig> rows, IEnumerable<DungeonSpecialStateTimeConfig> firstWeeks)
    {
        foreach (var row in rows.Where(static row => row.DataMapID == MapIds.GuildWar && states.Contains(row.StateValue))) common.AddStage(row);
        foreach (var row in firstWeeks.Where(static row => row.DataMapID == MapIds.GuildWar && states.Contains(row.StateValue)))
        {
            int week = GetIndexOfWeek(row.OpenServerWeek, row.OpenServerDay, out int day);
            WeekOf(young.At(row.OpenServerWeek), week).AddStage(row, day);
        }
        common.Sort();
        foreach (var week in young.Values.SelectMany(static weeks => weeks.Values)) week.Sort();
    }

    static FairyLeagueWeekTime WeekOf(Dictionary<int, FairyLeagueWeekTime> weeks, int index)
    {
        if (!weeks.TryGetValue(index, out var week)) weeks[index] = week = new();
        return week;
    }

    /// <summary>The weeks since a server opened on that weekday, on that day of its life; the opening day is 1.</summary>
    public static int GetIndexOfWeek(int openWeekDay, int openDays, out int dayOfWeek)
    {
        dayOfWeek = (openWeekDay + openDays - 1) % 7 is var day && day == 0 ? 7 : day;
        return (openWeekDay + openDays - 2) / 7;
    }

    /// <summary>They lie by the day on which the servers became one, which only the server knows.</summary>
    public void SetMixedWeeks(IEnumerable<DungeonMixServerStateTimeConfig> rows, ServerAge age)
    {
        mixed.Clear();
        foreach (var row in rows.Where(static row => row.DataMapID == MapIds.GuildWar))
            WeekOf(mixed, age.MixWeek(row.MixServerDay - 1)).AddStage(row, age.WeekdayOfMix(row.MixServerDay - 1));
        foreach (var week in mixed.Values) week.Sort();
    }

    /// <summary>None where guilds don't meet this week.</summary>
    public FairyLeagueWeekTime? Current(ServerAge age)
    {
        if (age.IsMixed)
        {
            int week = age.MixWeek(age.MixDay), last = age.MixWeek(age.MixDays - 1);
            if (mixed.TryGetValue(week, out var own) && own.rings.Count > 0 && (week < last || own.lastMixServerDay >= age.MixDay)) return own;
            if (week < last || common.rings is [var first, ..] && age.WeekdayOfMix(age.MixDays - 1) >= first.dayOfWeek) return null;
        }
        return Young(age, age.Week) ?? (age.Week < 1 ? null : common);
    }

    public FairyLeagueWeekTime Next(ServerAge age) =>
        age.IsMixed && mixed.GetValueOrDefault(age.MixWeek(age.MixDay) + 1) is { } own ? own : Young(age, age.Week + 1) ?? common;

    FairyLeagueWeekTime? Young(ServerAge age, int week) => young.GetValueOrDefault(age.OpenedOn)?.GetValueOrDefault(week);
    internal bool HasFirstWeeks(ServerAge age) => young.ContainsKey(age.OpenedOn);
}
