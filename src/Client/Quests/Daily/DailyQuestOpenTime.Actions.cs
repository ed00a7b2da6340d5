using System.Text.RegularExpressions;

namespace Vexal.UI;

// Actions that the server counts begin at set times and all last as long.
public partial class DailyQuestOpenTime
{
    [GeneratedRegex("\"([0-9])\":\\[([0-9|,\\[\\]]+)")] private static partial Regex Days { get; }
    [GeneratedRegex("([0-9]{1,2}),([0-9]{1,2})")] private static partial Regex Starts { get; }

    /// <summary>By weekday, 0 for all of them and 7 for Sunday: the hours at which it begins.</summary>
    public void ParseQuestNormalOpenTime(DailyQuestOpenTimeConfig? row)
    {
        var days = Days.Matches(row?.OpenTime ?? "");
        always = days.Count == 0;
        foreach (Match entry in days)
            foreach (Match start in Starts.Matches(entry.Groups[2].Value))
            {
                int begins = int.Parse(start.Groups[1].Value) * 60 + int.Parse(start.Groups[2].Value), ends = begins + row!.Duration;
                int code = int.Parse(entry.Groups[1].Value);
                var hours = new HourMinute(begins / 60, begins % 60, ends / 60, ends % 60);
                for (int day = 0; day < 7; day++) if (code == 0 || code % 7 == day) openTimes.At(day).Add(hours);
            }
    }
}
