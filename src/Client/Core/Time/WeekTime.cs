/// <summary>A time of the week, with the end of a period on the same day.</summary>
public struct WeekTime(int dayOfWeek, int startHour, int startMinute, int endHour, int endMinute, int startSeconds)
{
    const int SecondsPerDay = 86400;
    static WeekTime s_Now;

    /// <summary>1 is Monday, 7 is Sunday.</summary>
    public int dayOfWeek { get; set; } = dayOfWeek;
    public int startHour { get; set; } = startHour;
    public int startMinute { get; set; } = startMinute;
    public int startSeconds { get; set; } = startSeconds;
    public int endHour { get; set; } = endHour;
    public int endMinute { get; set; } = endMinute;

    /// <summary>The current time of the server.</summary>
    public static WeekTime Now
    {
        get
        {
            var now = TimeUtility.ServerNow;
            s_Now.dayOfWeek = now.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)now.DayOfWeek;
            (s_Now.startHour, s_Now.startMinute, s_Now.startSeconds) = (now.Hour, now.Minute, now.Second);
            return s_Now;
        }
    }

    readonly int SecondsOfDay => startHour * 3600 + startMinute * 60 + startSeconds;

    /// <summary>Time from b until the next a. If both are on the same day and a is earlier, the result is negative.</summary>
    public static TimeSpan operator -(WeekTime a, WeekTime b) =>
        TimeSpan.FromSeconds((a.dayOfWeek - b.dayOfWeek + 7) % 7 * SecondsPerDay + a.SecondsOfDay - b.SecondsOfDay);
}
