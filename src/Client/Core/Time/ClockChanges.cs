/// <summary>
/// Compares a saved time with a clock that may have been set back since. After a journey west the saved time lies ahead by some hours and
/// still counts. If it lies ahead by more than a day, the clock was wrong when it was saved, and it counts as long ago.
/// </summary>
public static class ClockChanges
{
    const double SecondsOfDay = 24 * 3600;

    /// <summary>Seconds until something is free again that is free once in each interval.</summary>
    /// <param name="last">When it was free last, in the server's seconds; 0 for never.</param>
    public static double SecondsLeft(double last, double interval, double now) =>
        last > now + SecondsOfDay ? 0 : Math.Max(0, last + interval - now);

    public static bool IsFromWrongClock(DateTime savedDay, DateTime today) => savedDay > today.AddDays(1);
}
