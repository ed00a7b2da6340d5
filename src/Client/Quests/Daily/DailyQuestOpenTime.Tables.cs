using System.Text.RegularExpressions;

namespace Vexal.UI;

// Reads the opening times from the tables. Server actions have start times and one common duration. Dungeons have start and end times.
public partial class DailyQuestOpenTime
{
    [GeneratedRegex("\"([0-9])\":(\\[[0-9|,\\[\\]]*)")] private static partial Regex DayPattern { get; }
    [GeneratedRegex("[0-9]{1,2},[0-9]{1,2}")] private static partial Regex StartPattern { get; }
    [GeneratedRegex("\\[[0-9]{1,2},[0-9]{1,2}\\]")] private static partial Regex BracketedStartPattern { get; }

    static IEnumerable<HourMinute> ParsePeriods(Regex pattern, string text, int duration) =>
        pattern.Matches(text).Select(one => new HourMinute(one.Value, duration));

    /// <summary>Weekday → start times. 0 means every day, 7 is Sunday. Later entries replace earlier ones.</summary>
    public void ParseQuestNormalOpenTime(DailyQuestOpenTimeConfig row)
    {
        var days = DayPattern.Matches(row.OpenTime ?? "");
        always = days.Count == 0;
        foreach (Match entry in days)
        {
            int code = int.Parse(entry.Groups[1].Value);
            var periods = ParsePeriods(StartPattern, entry.Groups[2].Value, row.Duration).OrderBy(static one => one.BeginMinute).ToList();
            for (int day = 0; day < 7; day++) if (code == 0 || code % 7 == day) openTimes[day] = [.. periods];
        }
    }

    public void ParseQuestSpecialOpenTimes(List<DailyQuestSpecialOpenTimeConfig>? rows)
    {
        foreach (var row in rows ?? [])
            specialOpenTimes.GetOrAdd((row.OpenServerWeek % 7, row.OpenServerDay))
                .AddRange(ParsePeriods(BracketedStartPattern, row.TimeList, row.Duration));
    }

    public void ParseQuestMixServerOpenTime(List<DailyQuestMixServerStateTimeConfig>? rows)
    {
        foreach (var row in rows ?? [])
            mixServerOpenTimes.GetOrAdd(row.MixServerDay).AddRange(ParsePeriods(StartPattern, row.TimeList, row.Duration));
    }

    public void ParseDungeonNormalOpenTimes(List<DungeonStateTimeConfig>? rows)
    {
        always = rows.IsNullOrEmpty();
        foreach (var row in rows ?? [])
        {
            if (row.CanEnter == 0) continue;
            var period = new HourMinute(row.StartHour, row.StartMinute, row.EndHour, row.EndMinute);
            bool daily = row is { StartWeekday: 0, EndWeekday: 0 };
            for (int day = 0; day < 7; day++) if (daily || day == row.StartWeekday % 7) openTimes.GetOrAdd(day).Add(period);
        }
    }

    public void ParseDungeonSpecialOpenTimes(List<DungeonSpecialStateTimeConfig>? rows)
    {
        foreach (var row in rows ?? [])
            if (row.CanEnter != 0)
                specialOpenTimes.GetOrAdd((row.OpenServerWeek % 7, row.OpenServerDay))
                    .Add(new(row.StartHour, row.StartMinute, row.EndHour, row.EndMinute));
    }

    public void ParseDungeonMixServerOpenTimes(List<DungeonMixServerStateTimeConfig>? rows)
    {
        foreach (var row in rows ?? [])
            if (row.CanEnter != 0) mixServerOpenTimes.GetOrAdd(row.MixServerDay).Add(new(row.StartHour, row.StartMinute, row.EndHour, row.EndMinute));
    }
}
