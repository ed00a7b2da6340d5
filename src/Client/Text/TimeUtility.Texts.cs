using System.Text;

/// <summary>Formats durations.</summary>
public static partial class TimeUtility
{
    const int SecondsPerDay = 86400, SecondsPerHour = 3600;
    static readonly StringBuilder stringBuilder = new();

    static string DayUnit => Language.Get("L1074");
    static string HourUnit => Language.Get("Hour");
    static string MinuteUnit => Language.Get("Minute");
    static string SecondUnit => Language.Get("RealmWin_Bewrite_35");

    /// <summary>"01:02:05". Hours can exceed 24.</summary>
    public static string SecondsToHMS(int seconds) => $"{seconds / SecondsPerHour:D2}:{SecondsToMS(seconds)}";
    /// <summary>"02:05", without the hours.</summary>
    public static string SecondsToMS(int seconds) => $"{seconds % SecondsPerHour / 60:D2}:{seconds % 60:D2}";
    /// <summary>"01:02:05", without the days.</summary>
    public static string SecondsToDHMS(int seconds) => SecondsToHMS(seconds % SecondsPerDay);

    /// <summary>Days, hours, minutes and seconds with their units. Units with the value 0 are left out.</summary>
    public static string SecondsToDHMSCHS(int seconds)
    {
        var text = "";
        if (seconds / SecondsPerDay is >= 1 and var days) text += days + DayUnit;
        if (seconds % SecondsPerDay / SecondsPerHour is >= 1 and var hours) text += hours + HourUnit;
        if (seconds % SecondsPerHour / 60 is >= 1 and var minutes) text += minutes + MinuteUnit;
        if (seconds % 60 is >= 1 and var rest) text += rest + SecondUnit;
        return text;
    }

    /// <summary>Years to minutes. Less than a minute is shown as 1 minute.</summary>
    public static string SecondsToYDHM(int seconds)
    {
        const int year = 365 * SecondsPerDay;
        int rest = Math.Max(60, seconds - seconds % 60);
        return (rest >= year ? rest / year + Language.Get("L1137") : "") + SecondsToDHMSCHS(rest % year);
    }

    /// <summary>Only the largest unit. Less than a minute is shown as 1 minute.</summary>
    public static string SecondsToTitleDHMS(int seconds)
    {
        if (seconds >= SecondsPerDay) return seconds / SecondsPerDay + DayUnit;
        if (seconds % SecondsPerDay >= SecondsPerHour) return seconds % SecondsPerDay / SecondsPerHour + HourUnit;
        return Math.Max(1, (int)MathF.Ceiling(seconds % SecondsPerHour / 60f)) + MinuteUnit;
    }

    /// <summary>Hours, minutes and seconds with their units. A unit with the value 0 is shown only if its flag is set.</summary>
    public static string SecondsToHMSCHSRetain(int seconds, bool hour = false, bool min = false, bool sec = false)
    {
        stringBuilder.Clear();
        if (seconds >= SecondsPerHour || hour) stringBuilder.Append(seconds / SecondsPerHour).Append(HourUnit);
        if (seconds % SecondsPerHour >= 60 || min) stringBuilder.Append(seconds % SecondsPerHour / 60).Append(MinuteUnit);
        if (seconds % 60 > 0 || sec) stringBuilder.Append(seconds % 60).Append(SecondUnit);
        return stringBuilder.ToString();
    }

    /// <summary>Days or hours, rounded up. Below one hour: minutes and seconds.</summary>
    public static string SecondsToConsumeRebate(int seconds)
    {
        float days = (float)seconds / SecondsPerDay, hours = (float)(seconds % SecondsPerDay) / SecondsPerHour;
        if (days >= 1) return (int)MathF.Ceiling(days) + DayUnit;
        if (hours >= 1) return (int)MathF.Ceiling(hours) + HourUnit;
        var rest = seconds % 60 + SecondUnit;
        return seconds % SecondsPerHour >= 60 ? seconds % SecondsPerHour / 60 + MinuteUnit + rest : rest;
    }
}
