using System.Text;

/// <summary>Formats durations.</summary>
public static partial class TimeUtility
{
    const int DaySeconds = 86400, HourSeconds = 3600;
    static readonly StringBuilder stringBuilder = new();

    static string DayWord => Language.Get("L1074");
    static string HourWord => Language.Get("Hour");
    static string MinuteWord => Language.Get("Minute");
    static string SecondWord => Language.Get("RealmWin_Bewrite_35");

    /// <summary>"01:02:05". Hours can exceed 24.</summary>
    public static string SecondsToHMS(int seconds) => $"{seconds / HourSeconds:D2}:{SecondsToMS(seconds)}";
    /// <summary>"02:05", without the hours.</summary>
    public static string SecondsToMS(int seconds) => $"{seconds % HourSeconds / 60:D2}:{seconds % 60:D2}";
    /// <summary>"01:02:05", without the days.</summary>
    public static string SecondsToDHMS(int seconds) => SecondsToHMS(seconds % DaySeconds);

    /// <summary>Days, hours, minutes and seconds with their units. Units with the value 0 are left out.</summary>
    public static string SecondsToDHMSCHS(int seconds)
    {
        var text = "";
        if (seconds / DaySeconds is >= 1 and var days) text += days + DayWord;
        if (seconds % DaySeconds / HourSeconds is >= 1 and var hours) text += hours + HourWord;
        if (seconds % HourSeconds / 60 is >= 1 and var minutes) text += minutes + MinuteWord;
        if (seconds % 60 is >= 1 and var rest) text += rest + SecondWord;
        return text;
    }

    /// <summary>Years to minutes. Less than a minute is shown as 1 minute.</summary>
    public static string SecondsToYDHM(int seconds)
    {
        const int year = 365 * DaySeconds;
        int rest = Math.Max(60, seconds - seconds % 60);
        return (rest >= year ? rest / year + Language.Get("L1137") : "") + SecondsToDHMSCHS(rest % year);
    }

    /// <summary>Only the largest unit. Less than a minute is shown as 1 minute.</summary>
    public static string SecondsToTitleDHMS(int seconds)
    {
        if (seconds >= DaySeconds) return seconds / DaySeconds + DayWord;
        if (seconds % DaySeconds >= HourSeconds) return seconds % DaySeconds / HourSeconds + HourWord;
        return Math.Max(1, (int)MathF.Ceiling(seconds % HourSeconds / 60f)) + MinuteWord;
    }

    /// <summary>Hours, minutes and seconds with their units. A unit with the value 0 is shown only if its flag is set.</summary>
    public static string SecondsToHMSCHSRetain(int seconds, bool hour = false, bool min = false, bool sec = false)
    {
        stringBuilder.Clear();
        if (seconds >= HourSeconds || hour) stringBuilder.Append(seconds / HourSeconds).Append(HourWord);
        if (seconds % HourSeconds >= 60 || min) stringBuilder.Append(seconds % HourSeconds / 60).Append(MinuteWord);
        if (seconds % 60 > 0 || sec) stringBuilder.Append(seconds % 60).Append(SecondWord);
        return stringBuilder.ToString();
    }

    /// <summary>Days or hours, rounded up. Below one hour: minutes and seconds.</summary>
    public static string SecondsToConsumeRebate(int seconds)
    {
        float days = (float)seconds / DaySeconds, hours = (float)(seconds % DaySeconds) / HourSeconds;
        if (days >= 1) return (int)MathF.Ceiling(days) + DayWord;
        if (hours >= 1) return (int)MathF.Ceiling(hours) + HourWord;
        var rest = seconds % 60 + SecondWord;
        return seconds % HourSeconds >= 60 ? seconds % HourSeconds / 60 + MinuteWord + rest : rest;
    }
}
