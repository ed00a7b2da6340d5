namespace Vexal.UI;

/// <summary>A stretch of one day, in server time: its end is outside, and it never goes on past midnight.</summary>
public readonly struct HourMinute(int hourBegin, int minuteBegin, int hourEnd, int minuteEnd)
{
    public readonly int hourBegin = hourBegin, minuteBegin = minuteBegin, hourEnd = hourEnd, minuteEnd = minuteEnd;
    public readonly bool wholeDay = hourBegin == 0 && minuteBegin == 0 && hourEnd == 0 && minuteEnd == 0;

    public bool InOpenTime()
    {
        int now = TimeUtility.Hour * 60 + TimeUtility.Minute;
        return wholeDay || now >= hourBegin * 60 + minuteBegin && now < hourEnd * 60 + minuteEnd;
    }

    public override string ToString() => $"{hourBegin}:{minuteBegin:00}--{hourEnd}:{minuteEnd:00}";
}

/// <summary>
/// The hours at which an activity or a dungeon is open. In the first days after servers were merged, and in a server's first
/// week, other hours may count than in other weeks.
/// </summary>
public partial class DailyQuestOpenTime(int id)
{
    /// <summary>Duels between servers keep their hours in the first week.</summary>
    const int CrossServerPk = 31;

    public readonly int id = id;
    readonly Dictionary<int, List<HourMinute>> openTimes = [], mixServerOpenTimes = [];
    readonly Dictionary<(int Weekday, int Day), List<HourMinute>> specialOpenTimes = [];

    /// <summary>Open at any time.</summary>
    public bool always { get; private set; }
    static bool InMixedDays => TimeUtility.IsMixServer && TimeUtility.MixOpenDay < GeneralDefine.mixServerCustomDays;

    public void ParseDungeonNormalOpenTimes(List<DungeonStateTimeConfig>? rows)
    {
        always = rows.IsNullOrEmpty();
        foreach (var row in rows ?? [])
        {
            if (row.CanEnter == 0) continue;
            var hours = new HourMinute(row.StartHour, row.StartMinute, row.EndHour, row.EndMinute);
            bool daily = row is { StartWeekday: 0, EndWeekday: 0 };
            for (int day = 0; day < 7; day++) if (daily || day == row.StartWeekday % 7) openTimes.At(day).Add(hours);
        }
    }

    public void ParseDungeonSpecialOpenTimes(List<DungeonSpecialStateTimeConfig>? rows)
    {
        foreach (var row in rows ?? [])
            if (row.CanEnter != 0) specialOpenTimes.At((row.OpenServerWeek % 7, row.OpenServerDay)).Add(new(row.StartHour, row.StartMinute, row.EndHour, row.EndMinute));
    }

    public void ParseDungeonMixServerOpenTimes(List<DungeonMixServerStateTimeConfig>? rows)
    {
        foreach (var row in rows ?? [])
            if (row.CanEnter != 0) mixServerOpenTimes.At(row.MixServerDay).Add(new(row.StartHour, row.StartMinute, row.EndHour, row.EndMinute));
    }

    public bool InOpenTime() => always || (Today?.Exists(static hours => hours.InOpenTime()) ?? false);

    List<HourMinute>? Today
    {
        get
        {
            if (InMixedDays && mixServerOpenTimes.Count > 0) return mixServerOpenTimes.GetValueOrDefault(TimeUtility.MixOpenDay + 1);
            if (TimeUtility.OpenWeekCnt < 1 && id != CrossServerPk && specialOpenTimes.Count > 0)
                return specialOpenTimes.GetValueOrDefault(((int)TimeUtility.openServerDayOfWeek, TimeUtility.OpenDay + 1));
            return openTimes.GetValueOrDefault((int)TimeUtility.ServerNow.DayOfWeek);
        }
    }

    /// <summary>The hours of a weekday of this week, 0 and 7 for Sunday.</summary>
    public List<HourMinute>? GetHourMinuteByWeek(int week)
    {
        int away = MondayFirst(week % 7) - MondayFirst((int)TimeUtility.ServerNow.DayOfWeek);
        if (InMixedDays && mixServerOpenTimes.Count > 0) return mixServerOpenTimes.GetValueOrDefault(TimeUtility.MixOpenDay + 1 + away);
        if (TimeUtility.OpenWeekCnt >= 1 || specialOpenTimes.Count == 0) return openTimes.GetValueOrDefault(week % 7);
        return specialOpenTimes.GetValueOrDefault(((int)TimeUtility.openServerDayOfWeek, TimeUtility.OpenDay + 1 + away));
    }

    static int MondayFirst(int weekday) => weekday == 0 ? 7 : weekday;
}
