namespace Vexal.UI;

/// <summary>
/// Opening times of an activity or a dungeon. In the first week of a server and in the first days after a merge, other times may apply than in
/// normal weeks.
/// </summary>
public partial class DailyQuestOpenTime(int id)
{
    const int SearchDays = 7;

    public readonly int id = id;
    readonly Dictionary<int, List<HourMinute>> openTimes = [], mixServerOpenTimes = [];
    /// <summary>Opening times for the first week. Key: the weekday on which the server opened, and the day since then, starting at 1.</summary>
    readonly Dictionary<(int Weekday, int Day), List<HourMinute>> specialOpenTimes = [];

    /// <summary>True if there is no time limit.</summary>
    public bool always { get; private set; }

    static DateTime Now => TimeUtility.ServerNow;
    static int OpeningWeekday => (int)TimeUtility.openServerDayOfWeek;
    /// <summary>Day since the server opened. The first day is 1.</summary>
    static int ServerDay => TimeUtility.OpenDay + 1;

    bool HasMergeTimes => TimeUtility.IsMixServer && TimeUtility.MixOpenDay < GeneralDefine.mixServerCustomDays && mixServerOpenTimes.Count > 0;
    bool HasFirstWeekTimes => TimeUtility.OpenWeekCnt < 1 && specialOpenTimes.Count > 0;

    static int ToMondayFirst(int weekday) => weekday % 7 == 0 ? 7 : weekday;
    /// <summary>Days from today to that weekday of the same week. Negative for past days.</summary>
    static int DaysUntil(int week) => ToMondayFirst(week) - ToMondayFirst((int)Now.DayOfWeek);

    List<HourMinute>? GetMergeTimes(int day) => mixServerOpenTimes.GetValueOrDefault(day);
    List<HourMinute>? GetFirstWeekTimes(int day) => specialOpenTimes.GetValueOrDefault((OpeningWeekday, day));
    List<HourMinute>? GetWeeklyTimes(int weekday) => openTimes.GetValueOrDefault(weekday % 7);

    /// <summary>Duels across servers use the normal times even in the first week.</summary>
    List<HourMinute>? TodayTimes => HasMergeTimes ? GetMergeTimes(TimeUtility.MixOpenDay + 1)
        : HasFirstWeekTimes && id != DailyQuestType.CrossServerPk ? GetFirstWeekTimes(ServerDay) : GetWeeklyTimes((int)Now.DayOfWeek);

    /// <summary>Opening times on another day, by its number since the server opened.</summary>
    List<HourMinute>? GetTimes(int day, DateTime date)
    {
        if (mixServerOpenTimes.Count > 0 && IsInMixServerCustomDay(day, out int mergeDay)) return GetMergeTimes(mergeDay);
        int lastOfFirstWeek = GeneralDefine.mixServerCustomDays + 1 - ToMondayFirst(OpeningWeekday);
        return specialOpenTimes.Count > 0 && day <= lastOfFirstWeek ? GetFirstWeekTimes(day) : GetWeeklyTimes((int)date.DayOfWeek);
    }

    public bool InOpenTime() => always || IsOpen(TodayTimes);
    [PublicApi] public bool IsNormalOpenTime() => IsOpen(GetWeeklyTimes((int)Now.DayOfWeek));
    static bool IsOpen(List<HourMinute>? periods) => periods?.Exists(static one => one.InOpenTime()) ?? false;

    /// <summary>Today's first period that isn't over, or the last one if all are over. The closing minute still belongs to a period.</summary>
    public bool TryGetTodayNearestOpenTime(out HourMinute period)
    {
        period = default;
        if (TodayTimes is not { Count: > 0 } today) return false;
        var now = Now;
        int next = today.FindIndex(one => now.Hour * 60 + now.Minute <= one.hourEnd * 60 + one.minuteEnd);
        period = next < 0 ? today[^1] : today[next];
        return true;
    }

    public bool TryGetNextOpenTime(out HourMinute period) => FindNextDay(out period) is not null;

    /// <summary>Seconds until the next opening, or 0 if it is open now or stays closed for a week.</summary>
    public int GetNextSessionSurplusTime()
    {
        if (InOpenTime() || FindNextDay(out var period) is not { } date) return 0;
        return Math.Max(0, (int)(date.AddMinutes(period.BeginMinute) - Now).TotalSeconds);
    }

    /// <summary>The date on which it opens next, or null.</summary>
    DateTime? FindNextDay(out HourMinute period)
    {
        var now = Now;
        for (int i = 0; i <= SearchDays; i++)
        {
            foreach (var one in GetTimes(ServerDay + i, now.Date.AddDays(i)) ?? [])
            {
                if (i == 0 && one.AfterOpenTime(now.Hour, now.Minute)) continue;
                period = one;
                return now.Date.AddDays(i);
            }
        }
        period = default;
        return null;
    }

    /// <summary>Number of periods that have ended since that time.</summary>
    [PublicApi] public int PassSessionCount(DateTime beginTime)
    {
        var (now, first) = (Now, Now.Date.AddDays(-TimeUtility.OpenDay));
        int from = (int)(beginTime - first).TotalDays + 1;
        if (GetTimes(from, beginTime) is { Count: > 0 } periods && periods[^1].AfterOpenTime(beginTime.Hour, beginTime.Minute)) from++;
        int passed = 0;
        for (int day = from; day <= ServerDay; day++)
            passed += GetTimes(day, first.AddDays(day - 1))?.Count(one => day < ServerDay || one.AfterOpenTime(now.Hour, now.Minute)) ?? 0;
        return passed;
    }

    /// <summary>True if the opening times after a merge apply on that day. The index is the day since the merge.</summary>
    public static bool IsInMixServerCustomDay(int day, out int index)
    {
        index = -1;
        if (!TimeUtility.IsMixServer) return false;
        index = day - (TimeUtility.OpenDay - TimeUtility.MixOpenDay);
        return index <= GeneralDefine.mixServerCustomDays;
    }

    /// <summary>Opening times on a weekday of the current week. Sunday is 0 or 7.</summary>
    public List<HourMinute>? GetHourMinuteByWeek(int week) => HasMergeTimes ? GetMergeTimes(TimeUtility.MixOpenDay + 1 + DaysUntil(week))
        : HasFirstWeekTimes ? GetFirstWeekTimes(ServerDay + DaysUntil(week)) : GetWeeklyTimes(week);

    /// <summary>True if that day of the first week was before the opening of the server.</summary>
    static bool IsBeforeOpening(int week) => TimeUtility.OpenWeekCnt < 1 && ToMondayFirst(week) < ToMondayFirst(OpeningWeekday);

    public bool ContainWeek(int week) => (!HasMergeTimes && IsBeforeOpening(week) ? GetWeeklyTimes(week) : GetHourMinuteByWeek(week)) is not null;

    /// <summary>True if a period starts on that weekday at that minute of the day.</summary>
    public bool ContainTimeNode(int week, int timeNode)
    {
        if (id == DailyQuestType.CrossServerPk) return false;
        int mergeDay = TimeUtility.MixOpenDay + DaysUntil(week);
        var periods = HasMergeTimes ? mergeDay < 0 || mergeDay >= GeneralDefine.mixServerCustomDays
            ? GetWeeklyTimes(week) : GetMergeTimes(mergeDay + 1)
            : IsBeforeOpening(week) ? GetWeeklyTimes(week) : GetHourMinuteByWeek(week);
        return periods?.Exists(one => one.BeginMinute == timeNode) ?? false;
    }

    /// <summary>Text that lists the weekdays on which it opens.</summary>
    public string ToOpenTimeString() => always ? Language.Get("DailyQuest_NoTimeLimit") : openTimes.Count >= 7 ? Language.Get("DailyQuest_EveryDay")
        : string.Join(Language.Get("ListComma"), Enumerable.Range(1, 7).Where(ContainWeek).Select(static day => Language.Get($"Weekday{day}")));

    public List<HourMinute>? GetNormalHourMinutes() => openTimes.Values.FirstOrDefault();
    public Dictionary<int, List<HourMinute>> NormalOpenTimes() => openTimes;
    public bool IsValidServerOpenTime() => true;
}
