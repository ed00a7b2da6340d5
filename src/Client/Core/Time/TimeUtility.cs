/// <summary>The server's date and time.</summary>
public static partial class TimeUtility
{
    /// <summary>Start of the server's seconds count, in the server's local time.</summary>
    public static readonly DateTime OriginalTime = new(1970, 1, 1, 8, 0, 0);
    public static readonly DateTime ClientOriginalTime = new(1, 1, 1);

    static DateTime s_ServerTime = Clocks.Now, s_CrossServerTime = Clocks.Now;
    /// <summary>Readings of the local clock when <see cref="s_ServerTime"/> and <see cref="s_CrossServerTime"/> were received.</summary>
    static double _checkTime, _crossCheckTime;

    public static int OpenDay { get; set; }
    /// <summary>True if several servers were merged into this one. <see cref="MixOpenDay"/> counts the days since then.</summary>
    public static bool IsMixServer { get; set; }
    public static int MixOpenDay { get; set; }
    public static DayOfWeek openServerDayOfWeek;
    public static DateTime createRoleTime { get; set; }
    /// <summary>Start of the day on which the hero was created.</summary>
    static DateTime createRoleTimeTail = Clocks.Now;

    public static DateTime ServerNow
    {
        get => s_ServerTime.AddWholeMilliseconds(Clocks.ExactReal - _checkTime);
        set => s_ServerTime = value;
    }
    public static DateTime CrossServerNow
    {
        get => s_CrossServerTime.AddWholeMilliseconds(Clocks.ExactReal - _crossCheckTime);
        set => s_CrossServerTime = value;
    }

    public static int Year => ServerNow.Year;
    public static int Month => ServerNow.Month;
    public static int Day => ServerNow.Day;
    public static int Hour => ServerNow.Hour;
    public static int Minute => ServerNow.Minute;
    public static int Second => ServerNow.Second;
    /// <summary>The server's time in seconds since <see cref="OriginalTime"/>.</summary>
    public static int AllSeconds => (int)ExactSeconds;
    public static double ExactSeconds => (ServerNow - OriginalTime).TotalSeconds;

    public static DateTime GetTime(uint seconds) => OriginalTime.AddTicks(seconds * TimeSpan.TicksPerSecond);
    [PublicApi] public static DateTime GetDayStartTime(int year, int month, int day) => new(year, month, day);
    public static DateTime GetTodayStartTime() => ServerNow.Date;

    /// <summary>Number of weeks since the first Monday after the server opened, counting the current one.</summary>
    public static int OpenWeekCnt => GetOpenWeeks(ServerNow, OpenDay);

    internal static int GetOpenWeeks(DateTime now, int openDay)
    {
        var opened = now.AddDays(-openDay);
        var monday = opened.AddDays(opened.DayOfWeek == DayOfWeek.Sunday ? 1 : 8 - (int)opened.DayOfWeek).Date;
        return now < monday ? 0 : (now - monday).Days / 7 + 1;
    }

    /// <summary>Days since the hero was created; the first day counts as 1.</summary>
    public static int CreateDays => (int)MathF.Ceiling((float)(ServerNow - createRoleTimeTail).TotalDays);
    public static int CreateSeconds => (int)(createRoleTime - OriginalTime).TotalSeconds;
}
