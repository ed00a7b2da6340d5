public static class DateTimeExtension
{
    /// <summary>Adds seconds, rounded to whole milliseconds, so that rounding errors can't make equal times differ.</summary>
    public static DateTime AddWholeMilliseconds(this DateTime time, double seconds) =>
        time.AddTicks((long)Math.Round(seconds * 1000, MidpointRounding.AwayFromZero) * TimeSpan.TicksPerMillisecond);
}
