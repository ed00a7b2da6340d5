public static class DateTimeExtension
{
    /// <summary>Adds seconds rounded to the nearest millisecond, so that a moment is the same however it was reached.</summary>
    public static DateTime AddWholeMilliseconds(this DateTime time, double seconds) =>
        time.AddTicks((long)Math.Round(seconds * 1000, MidpointRounding.AwayFromZero) * TimeSpan.TicksPerMillisecond);
}
