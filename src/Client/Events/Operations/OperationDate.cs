/// <summary>A date, as the server sends it. Invalid dates can be stored and compared, but no day matches them.</summary>
public record struct OperationDate(int year, int month, int day)
{
    /// <summary>False for dates that don't exist, such as 30 February or an empty date.</summary>
    public readonly bool IsValid => year is > 1 and < 9999 && month is >= 1 and <= 12 && day >= 1 && day <= DateTime.DaysInMonth(year, month);

    readonly DateTime Midnight => IsValid ? new(year, month, day) : DateTime.MinValue;

    public static bool operator >(OperationDate x, OperationDate y) => (x.year, x.month, x.day).CompareTo((y.year, y.month, y.day)) > 0;
    public static bool operator <(OperationDate x, OperationDate y) => y > x;
    public static bool operator >=(OperationDate x, OperationDate y) => !(y > x);
    public static bool operator <=(OperationDate x, OperationDate y) => !(x > y);
    /// <summary>Number of days from y to x.</summary>
    public static int operator -(OperationDate x, OperationDate y) => (x.Midnight - y.Midnight).Days;

    public readonly OperationDate AddDays(int _days) => FromDateTime(Midnight.AddDays(_days));
    public readonly DateTime AddSeconds(int _seconds) => Midnight.AddSeconds(_seconds);

    public static OperationDate FromDateTime(DateTime time) => new(time.Year, time.Month, time.Day);

    /// <summary>"5 Jan 2026" or "5 Jan". All dates without a time are written by this method, so that the order is the same everywhere.</summary>
    public readonly string ToDisplay(bool showYear)
    {
        var monthName = Language.Get("MonthNames").Split('|').ElementAtOrDefault(month - 1);
        return showYear ? Language.Get("DateWithYear", day, monthName, year) : Language.Get("DateShort", day, monthName);
    }

    /// <summary>"5 Jan 20:30".</summary>
    public static string ToDisplayMinute(DateTime time) => $"{FromDateTime(time).ToDisplay(false)} {time:HH:mm}";
}

/// <summary>Opening hours on each day. The end minute does not belong to them.</summary>
public record struct OperationTime(int startHour, int startMinute, int endHour, int endMinute)
{
    /// <summary>-1 before the opening hours, 0 during them, 1 after them.</summary>
    public readonly int CompareTime(DateTime time)
    {
        int minute = time.Hour * 60 + time.Minute;
        return minute < startHour * 60 + startMinute ? -1 : minute >= endHour * 60 + endMinute ? 1 : 0;
    }

    public readonly bool InTime(DateTime time) => CompareTime(time) == 0;

    /// <summary>Start and end of the opening hours on a date.</summary>
    public readonly DateTime GetStart(OperationDate day) => day.AddSeconds((startHour * 60 + startMinute) * 60);
    public readonly DateTime GetEnd(OperationDate day) => day.AddSeconds((endHour * 60 + endMinute) * 60);

    /// <summary>Seconds left of the opening hours.</summary>
    public static int operator -(OperationTime slot, DateTime time) =>
        Math.Max(0, (int)(slot.GetEnd(OperationDate.FromDateTime(time)) - time).TotalSeconds);

    public override readonly string ToString() => $"{startHour:D2}:{startMinute:D2}-{endHour:D2}:{endMinute:D2}";
}
