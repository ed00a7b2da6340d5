namespace Vexal.UI;

/// <summary>
/// The age of a server in days. After a merge of several servers, <paramref name="MixDay"/> counts the days since the merge, and a schedule of
/// its own holds for the first <paramref name="MixDays"/> days.
/// </summary>
public readonly record struct ServerAge(DateTime Now, int OpenDay, int MixDay = 0, int MixDays = 0)
{
    internal int WeeksSinceOpening => TimeUtility.GetOpenWeeks(Now, OpenDay);
    internal int OpeningWeekday => FairyLeagueWeekTime.ToWeekday(Now.AddDays(-OpenDay).DayOfWeek);
    internal bool IsRecentlyMerged => MixDay < MixDays;
    /// <summary>The weekday on that day after the merge.</summary>
    internal int GetWeekdayAfterMerge(int day) => FairyLeagueWeekTime.ToWeekday(Now.AddDays(day - MixDay).DayOfWeek);

    /// <summary>Index of the week after the merge. The first week ends with its Sunday.</summary>
    internal int GetWeekAfterMerge(int day) => (int)MathF.Ceiling((day - (7 - GetWeekdayAfterMerge(0))) / 7f);
}

/// <summary>
/// Finds the schedule of the guild league for a week: the common one, one for the first weeks of a new server, or one for the first weeks after a
/// merge.
/// </summary>
public class FairyLeagueCalendar
{
    /// <summary>States of the guild war map that belong to the schedule. The tens digit is the round, the ones digit the stage.</summary>
    static readonly int[] states = [11, 12, 13, 21, 22, 23];

    readonly FairyLeagueWeekTime common = new();
    /// <summary>Schedules of new servers: weekday of the opening → weeks since then → schedule.</summary>
    readonly Dictionary<int, Dictionary<int, FairyLeagueWeekTime>> newServerWeeks = [];
    readonly Dictionary<int, FairyLeagueWeekTime> weeksAfterMerge = [];

    public FairyLeagueCalendar(IEnumerable<DungeonStateTimeConfig> rows, IEnumerable<DungeonSpecialStateTimeConfig> firstWeeks)
    {
        foreach (var row in rows.Where(static row => row.DataMapID == MapIds.GuildWar && states.Contains(row.StateValue))) common.AddStage(row);
        foreach (var row in firstWeeks.Where(static row => row.DataMapID == MapIds.GuildWar && states.Contains(row.StateValue)))
        {
            int week = GetIndexOfWeek(row.OpenServerWeek, row.OpenServerDay, out int day);
            GetOrAddWeek(newServerWeeks.GetOrAdd(row.OpenServerWeek), week).AddStage(row, day);
        }
        common.Sort();
        foreach (var week in newServerWeeks.Values.SelectMany(static weeks => weeks.Values)) week.Sort();
    }

    static FairyLeagueWeekTime GetOrAddWeek(Dictionary<int, FairyLeagueWeekTime> weeks, int index)
    {
        if (!weeks.TryGetValue(index, out var week)) weeks[index] = week = new();
        return week;
    }

    /// <summary>
    /// Number of weeks since the server's opening, and the weekday. <c>openWeekDay</c> is the weekday of the opening; <c>openDays</c> is 1 on the
    /// opening day.
    /// </summary>
    public static int GetIndexOfWeek(int openWeekDay, int openDays, out int dayOfWeek)
    {
        dayOfWeek = (openWeekDay + openDays - 1) % 7 is var day && day == 0 ? 7 : day;
        return (openWeekDay + openDays - 2) / 7;
    }

    /// <summary>Reads the schedules for merged servers. They depend on the day of the merge, which the server sends at login.</summary>
    public void SetMixedWeeks(IEnumerable<DungeonMixServerStateTimeConfig> rows, ServerAge age)
    {
        weeksAfterMerge.Clear();
        foreach (var row in rows.Where(static row => row.DataMapID == MapIds.GuildWar))
            GetOrAddWeek(weeksAfterMerge, age.GetWeekAfterMerge(row.MixServerDay - 1)).AddStage(row, age.GetWeekdayAfterMerge(row.MixServerDay - 1));
        foreach (var week in weeksAfterMerge.Values) week.Sort();
    }

    /// <summary>The schedule for the current week; null if the league takes a break this week.</summary>
    public FairyLeagueWeekTime? Current(ServerAge age)
    {
        if (age.IsRecentlyMerged)
        {
            int week = age.GetWeekAfterMerge(age.MixDay), last = age.GetWeekAfterMerge(age.MixDays - 1);
            if (weeksAfterMerge.TryGetValue(week, out var weekTime) && weekTime.rings.Count > 0
                && (week < last || weekTime.lastMixServerDay >= age.MixDay)) return weekTime;
            if (week < last || common.rings is [var first, ..] && age.GetWeekdayAfterMerge(age.MixDays - 1) >= first.dayOfWeek) return null;
        }
        return GetFirstWeek(age, age.WeeksSinceOpening) ?? (age.WeeksSinceOpening < 1 ? null : common);
    }

    public FairyLeagueWeekTime Next(ServerAge age) =>
        age.IsRecentlyMerged && weeksAfterMerge.GetValueOrDefault(age.GetWeekAfterMerge(age.MixDay) + 1) is { } weekTime ? weekTime
            : GetFirstWeek(age, age.WeeksSinceOpening + 1) ?? common;

    FairyLeagueWeekTime? GetFirstWeek(ServerAge age, int week) => newServerWeeks.GetValueOrDefault(age.OpeningWeekday)?.GetValueOrDefault(week);
    internal bool HasFirstWeeks(ServerAge age) => newServerWeeks.ContainsKey(age.OpeningWeekday);
}
