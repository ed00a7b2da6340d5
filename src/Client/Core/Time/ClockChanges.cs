/// <summary>
/// Compares a saved time with a clock that may since have been set back. If the saved time is up to a day ahead, the player has probably changed
/// time zones, and it still counts. If it is further ahead, the clock was wrong when the time was saved, and it counts as long ago.
/// </summary>
public static class ClockChanges
{
    const double SecondsOfDay = 24 * 3600;

    /// <summary>Seconds until an action that is free once per interval is free again.</summary>
    /// <param name="last">When it was last used for free, in server seconds; 0 for never.</param>
    public static double SecondsLeft(double last, double interval, double now) =>
        last > now + SecondsOfDay ? 0 : Math.Max(0, last + interval - now);

    public static bool IsFromWrongClock(DateTime savedDay, DateTime today) => savedDay > today.AddDays(1);

    /// <summary>Whether the counts of a saved day begin again. They don't if the clock has only gone back over midnight.</summary>
    public static bool IsNewDay(DateTime savedDay, DateTime today) => savedDay < today || IsFromWrongClock(savedDay, today);
}
