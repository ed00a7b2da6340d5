/// <summary>Formats durations.</summary>
public static partial class TimeUtility
{
    const int SecondsPerDay = 86400, SecondsPerHour = 3600;

    /// <summary>A number with its unit: "1 day", "7 days".</summary>
    public static string Days(int number) => $"{number} {Language.Get(number == 1 ? "Day" : "Days")}";
    public static string Hours(int number) => $"{number} {Language.Get("Hour")}";
    public static string Minutes(int number) => $"{number} {Language.Get("Minute")}";
    public static string Seconds(int number) => $"{number} {Language.Get("RealmWin_Bewrite_35")}";

    /// <summary>"01:02:05". Hours can exceed 24.</summary>
    public static string SecondsToHMS(int seconds) => $"{seconds / SecondsPerHour:D2}:{SecondsToMS(seconds)}";
    /// <summary>"02:05", without the hours.</summary>
    public static string SecondsToMS(int seconds) => $"{seconds % SecondsPerHour / 60:D2}:{seconds % 60:D2}";

    /// <summary>Days, hours, minutes and seconds with their units: "1 day 2 h 20 min". Units with the value 0 are left out.</summary>
    public static string SecondsToDHMSCHS(int seconds)
    {
        List<string> parts = [];
        if (seconds / SecondsPerDay is >= 1 and var days) parts.Add(Days(days));
        if (seconds % SecondsPerDay / SecondsPerHour is >= 1 and var hours) parts.Add(Hours(hours));
        if (seconds % SecondsPerHour / 60 is >= 1 and var minutes) parts.Add(Minutes(minutes));
        if (seconds % 60 is >= 1 and var rest) parts.Add(Seconds(rest));
        return string.Join(' ', parts);
    }

    /// <summary>Years to minutes. Less than a minute is shown as 1 minute.</summary>
    public static string SecondsToYDHM(int seconds)
    {
        const int year = 365 * SecondsPerDay;
        int rest = Math.Max(60, seconds - seconds % 60);
        return ((rest >= year ? $"{rest / year} {Language.Get("L1137")} " : "") + SecondsToDHMSCHS(rest % year)).TrimEnd();
    }

    /// <summary>Only the largest unit. Less than a minute is shown as 1 minute.</summary>
    public static string SecondsToTitleDHMS(int seconds) => seconds switch
    {
        >= SecondsPerDay => Days(seconds / SecondsPerDay),
        >= SecondsPerHour => Hours(seconds / SecondsPerHour),
        _ => Minutes(Math.Max(1, (int)MathF.Ceiling(seconds / 60f))),
    };

    /// <summary>Hours, minutes and seconds with their units. A unit with the value 0 is shown only if its flag is set.</summary>
    public static string SecondsToHMSCHSRetain(int seconds, bool hour = false, bool min = false, bool sec = false)
    {
        List<string> parts = [];
        if (seconds >= SecondsPerHour || hour) parts.Add(Hours(seconds / SecondsPerHour));
        if (seconds % SecondsPerHour >= 60 || min) parts.Add(Minutes(seconds % SecondsPerHour / 60));
        if (seconds % 60 > 0 || sec) parts.Add(Seconds(seconds % 60));
        return string.Join(' ', parts);
    }

    /// <summary>Days or hours, rounded up. Below one hour: minutes and seconds.</summary>
    public static string SecondsToConsumeRebate(int seconds) => seconds switch
    {
        >= SecondsPerDay => Days((int)MathF.Ceiling((float)seconds / SecondsPerDay)),
        >= SecondsPerHour => Hours((int)MathF.Ceiling((float)seconds / SecondsPerHour)),
        >= 60 => $"{Minutes(seconds / 60)} {Seconds(seconds % 60)}",
        _ => Seconds(seconds),
    };
}
