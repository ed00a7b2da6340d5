/// <summary>Dates and hours of a limited-time event. All calculations use the server's clock.</summary>
public class OperationBase
{
    /// <summary>Hour at which a new day of the event begins, if it doesn't begin at midnight.</summary>
    public const int DayResetHour = 5;

    public OperationDate startDate, endDate;
    /// <summary>Opening hours on each day; empty if the event runs all day.</summary>
    public readonly List<OperationTime> times = [];
    /// <summary>True if the hero's progress is reset each day.</summary>
    public bool dayReset;
    /// <summary>
    /// When the event's days begin. 0: at midnight. 1: at 5:00, and the event ends at 5:00 on its last date. 2: at 5:00, and the event ends at
    /// midnight after its last date.
    /// </summary>
    public int resetType;
    public int inAdvanceMinute, limitLv;
    /// <summary>Changes that <see cref="OperationTimeHepler"/> has already reported.</summary>
    public bool stepTimeNotify, stepDateNotify, inTimeNotify, inDateNotify, inAdvanceNotify;

    public bool allDay => times.Count == 0;
    public int totalDays => endDate - startDate;
    public bool IsLastDay => IndexOfDays(TimeUtility.ServerNow) == totalDays;

    DateTime StartTime => startDate.AddSeconds(resetType is 1 or 2 ? DayResetHour * 3600 : 0);
    /// <summary>An event with only one date lasts until midnight, because it would end at 5:00 otherwise, when it begins.</summary>
    DateTime EndTime => resetType == 1 && totalDays > 0 ? endDate.AddSeconds(DayResetHour * 3600) : endDate.AddSeconds(24 * 3600);

    /// <summary>True if a new day of the event begins now.</summary>
    /// <param name="when">The argument of the day reset event: 0 at midnight, 1 at 5:00.</param>
    public bool StartsNewDay(int when) => (when == 0) == (resetType == 0);

    public bool InDay(DateTime time)
    {
        if (!startDate.IsValid || !endDate.IsValid) return false;
        var day = OperationDate.FromDateTime(time);
        return day >= startDate && day <= endDate;
    }

    /// <summary>Index of the event's day: 0 on the first one, -1 outside the event.</summary>
    public int IndexOfDays(DateTime time) => InDay(time) ? OperationDate.FromDateTime(time) - startDate : -1;

    public bool InDayResetTime(DateTime time) => InDay(time) && resetType is >= 0 and <= 2 && time >= StartTime && time < EndTime;

    public bool InTime(DateTime time) => allDay ? InDayResetTime(time) : InDay(time) && times.Exists(slot => slot.InTime(time));

    /// <summary>Index of the current day or opening hours.</summary>
    /// <param name="compare">The result outside the opening hours: 0 for the first ones, -1 for the next ones today.</param>
    public virtual int IndexOfTime(DateTime time, int compare)
    {
        if (allDay) return !dayReset ? 0 : Math.Max(0, IndexOfDays(time) - (resetType is 1 or 2 && time.Hour < DayResetHour ? 1 : 0));
        int now = times.FindIndex(slot => slot.InTime(time));
        return now >= 0 ? now : Math.Max(0, times.FindIndex(slot => slot.CompareTime(TimeUtility.ServerNow) == compare));
    }

    /// <summary>Seconds left of the event or of the current opening hours.</summary>
    public int GetSurplusTime(DateTime time) =>
        !InTime(time) ? 0 : allDay ? GetSurplusDayResetTime(time) : times.Find(slot => slot.InTime(time)) - time;

    public int GetSurplusDayResetTime(DateTime time) => resetType is >= 0 and <= 2 ? (int)(EndTime - time).TotalSeconds : 0;

    /// <summary>True if the event starts so soon that it is already announced.</summary>
    public bool InAdvanceTime(DateTime time) =>
        inAdvanceMinute > 0 && GetSecondsBeforeStart(time) is > 0 and var seconds && seconds <= inAdvanceMinute * 60;

    /// <summary>Seconds until the event starts; 0 while it is running, below 0 after its end.</summary>
    public int GetSecondsBeforeStart(DateTime time)
    {
        if (InTime(time) || !startDate.IsValid) return 0;
        if (allDay) return GetSecondsUntil(StartTime, time);
        // Before the event starts, its first date counts, so that it isn't announced a day too early.
        var day = startDate.AddDays(Math.Max(0, IndexOfDays(time)));
        int next = times.FindIndex(slot => GetSecondsUntil(slot.GetStart(day), time) > 0);
        return GetSecondsUntil(times[next < 0 ? ^1 : next].GetStart(day), time);
    }

    protected static int GetSecondsUntil(DateTime moment, DateTime now) => (int)MathF.Ceiling((float)(moment - now).TotalSeconds);

    /// <summary>Seconds until the hero's progress is reset.</summary>
    public int GetResetSurplusTime()
    {
        var now = TimeUtility.ServerNow;
        if (!InTime(now) || !allDay || !dayReset) return GetSurplusTime(now);
        var next = now.Date.AddDays(1);
        if (resetType != 0) next = now.Hour < DayResetHour ? now.Date.AddHours(DayResetHour) : next.AddHours(DayResetHour);
        return (int)((next < EndTime ? next : EndTime) - now).TotalSeconds;
    }

    /// <summary>The entry for today. If the list is too short, its last entry is used for all further days.</summary>
    protected T? GetForDay<T>(List<T> days, DateTime time, int compare = 0) where T : class =>
        days.Count == 0 ? null : days[Math.Min(IndexOfTime(time, compare), days.Count - 1)];

    /// <summary>
    /// Number of the current day, as windows show it. If the event ends at 5:00, the hours before count as part of the previous day.
    /// </summary>
    protected int GetDisplayedDay() => IndexOfDays(TimeUtility.ServerNow) + (resetType == 1 && IsLastDay ? 0 : 1);
    protected int GetDisplayedDayCount() => totalDays + (resetType == 0 ? 1 : 0);

    public virtual string ToDisplayTime() => "";

    /// <summary>First and last date, such as "5 Jan 2026 – 8 Jan 2026".</summary>
    public string ToDateRange() => startDate.ToDisplay(true) + (endDate != startDate ? " – " + endDate.ToDisplay(true) : "");

    /// <summary>Clears the old values before a new record of the server is read.</summary>
    public virtual void Reset()
    {
        dayReset = false;
        resetType = 0;
        inAdvanceMinute = 0;
        limitLv = 0;
        stepTimeNotify = stepDateNotify = inTimeNotify = inDateNotify = inAdvanceNotify = false;
        times.Clear();
    }

    public virtual bool SatisfyOpenCondition() => PlayerDatas.Instance.baseData.LV >= limitLv;
}

/// <summary>An event with different content each day.</summary>
public class EventDaysTime : OperationBase
{
    public int GetInDayNow() => IndexOfTime(TimeUtility.ServerNow, 0);
}

/// <summary>An event whose windows show its first and last date.</summary>
public abstract class DatedOperation : OperationBase
{
    public override string ToDisplayTime() => ToDateRange();
}
