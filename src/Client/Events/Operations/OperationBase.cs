/// <summary>
/// When one campaign is: from a day to a day, all day or at some hours. Whoever shows a campaign asks its record, with the
/// server's clock.
/// </summary>
public class OperationBase
{
    /// <summary>The hour at which the days of a campaign begin that doesn't begin them at midnight.</summary>
    public const int DayResetHour = 5;

    public OperationDate startDate, endDate;
    /// <summary>Hours of each day; none for all day.</summary>
    public readonly List<OperationTime> times = [];
    /// <summary>What the hero has done for it counts for a day.</summary>
    public bool dayReset;
    /// <summary>Where its days begin. 0: at midnight; 1: at five, and it ends at five on the last; 2: at five, and it ends with the last.</summary>
    public int resetType;
    public int inAdvanceMinute, limitLv;
    /// <summary>What has been told of it already.</summary>
    public bool stepTimeNotify, stepDateNotify, inTimeNotify, inDateNotify, inAdvanceNotify;

    public bool allDay => times.Count == 0;
    public int totalDays => endDate - startDate;
    public bool IsLastDay => IndexOfDays(TimeUtility.ServerNow) == totalDays;

    DateTime Begins => startDate.AddSeconds(resetType is 1 or 2 ? DayResetHour * 3600 : 0);
    /// <summary>One that would end at five of its only day lasts until midnight.</summary>
    DateTime Ends => resetType == 1 && totalDays > 0 ? endDate.AddSeconds(DayResetHour * 3600) : endDate.AddSeconds(24 * 3600);

    /// <summary>Whether its days begin now.</summary>
    /// <param name="when">As everybody is told: 0 at midnight, 1 at five.</param>
    public bool BeginsDay(int when) => (when == 0) == (resetType == 0);

    public bool InDay(DateTime time)
    {
        if (!startDate.IsReal || !endDate.IsReal) return false;
        var day = OperationDate.Of(time);
        return day >= startDate && day <= endDate;
    }

    /// <summary>0 on the first day, -1 on none of its days.</summary>
    public int IndexOfDays(DateTime time) => InDay(time) ? OperationDate.Of(time) - startDate : -1;

    public bool InDayResetTime(DateTime time) => InDay(time) && resetType is >= 0 and <= 2 && time >= Begins && time < Ends;

    public bool InTime(DateTime time) => allDay ? InDayResetTime(time) : InDay(time) && times.Exists(slot => slot.InTime(time));

    /// <summary>Which of its days or hours it is.</summary>
    /// <param name="compare">When it is none of the hours: 0 for the first, -1 for the next ones today.</param>
    public virtual int IndexOfTime(DateTime time, int compare)
    {
        if (allDay) return !dayReset ? 0 : Math.Max(0, IndexOfDays(time) - (resetType is 1 or 2 && time.Hour < DayResetHour ? 1 : 0));
        int now = times.FindIndex(slot => slot.InTime(time));
        return now >= 0 ? now : Math.Max(0, times.FindIndex(slot => slot.CompareTime(TimeUtility.ServerNow) == compare));
    }

    /// <summary>Seconds that are left of these days or hours.</summary>
    public int GetSurplusTime(DateTime time) =>
        !InTime(time) ? 0 : allDay ? GetSurplusDayResetTime(time) : times.Find(slot => slot.InTime(time)) - time;

    public int GetSurplusDayResetTime(DateTime time) => resetType is >= 0 and <= 2 ? (int)(Ends - time).TotalSeconds : 0;

    /// <summary>Soon enough to be announced.</summary>
    public bool InAdvanceTime(DateTime time) =>
        inAdvanceMinute > 0 && GetSecondsBeforeStart(time) is > 0 and var seconds && seconds <= inAdvanceMinute * 60;

    /// <summary>0 while it is on, below 0 when it is over.</summary>
    public int GetSecondsBeforeStart(DateTime time)
    {
        if (InTime(time) || !startDate.IsReal) return 0;
        if (allDay) return SecondsTo(Begins, time);
        // Before its days the first one counts: it is not announced a day too early.
        var day = startDate.AddDays(Math.Max(0, IndexOfDays(time)));
        int next = times.FindIndex(slot => SecondsTo(slot.StartOn(day), time) > 0);
        return SecondsTo(times[next < 0 ? ^1 : next].StartOn(day), time);
    }

    protected static int SecondsTo(DateTime moment, DateTime now) => (int)MathF.Ceiling((float)(moment - now).TotalSeconds);

    /// <summary>Seconds until what the hero has done begins anew.</summary>
    public int GetResetSurplusTime()
    {
        var now = TimeUtility.ServerNow;
        if (!InTime(now) || !allDay || !dayReset) return GetSurplusTime(now);
        var next = now.Date.AddDays(1);
        if (resetType != 0) next = now.Hour < DayResetHour ? now.Date.AddHours(DayResetHour) : next.AddHours(DayResetHour);
        return (int)((next < Ends ? next : Ends) - now).TotalSeconds;
    }

    /// <summary>What it has today; a list that is too short goes on with its last.</summary>
    protected T? OfDay<T>(List<T> days, DateTime time, int compare = 0) where T : class =>
        days.Count == 0 ? null : days[Math.Min(IndexOfTime(time, compare), days.Count - 1)];

    /// <summary>Which day of how many a player reads: the hours before five of the last one belong to the day before.</summary>
    protected int DayShown() => IndexOfDays(TimeUtility.ServerNow) + (resetType == 1 && IsLastDay ? 0 : 1);
    protected int DaysShown() => totalDays + (resetType == 0 ? 1 : 0);

    public virtual string ToDisplayTime() => "";

    /// <summary>From which day to which.</summary>
    public string DisplayDays() => startDate.ToDisplay(true) + (endDate != startDate ? " – " + endDate.ToDisplay(true) : "");

    /// <summary>Before new days are written over the old ones.</summary>
    public virtual void Reset()
    {
        (dayReset, resetType, inAdvanceMinute, limitLv) = (false, 0, 0, 0);
        stepTimeNotify = stepDateNotify = inTimeNotify = inDateNotify = inAdvanceNotify = false;
        times.Clear();
    }

    public virtual bool SatisfyOpenCondition() => PlayerDatas.Instance.baseData.LV >= limitLv;
}

/// <summary>A campaign that has something else each day.</summary>
public class EventDaysTime : OperationBase
{
    public int GetInDayNow() => IndexOfTime(TimeUtility.ServerNow, 0);
}

/// <summary>One whose windows show from when to when it is.</summary>
public abstract class DatedOperation : OperationBase
{
    public override string ToDisplayTime() => DisplayDays();
}
