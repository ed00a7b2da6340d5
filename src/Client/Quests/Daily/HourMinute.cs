using System.Text.RegularExpressions;

namespace Vexal.UI;

/// <summary>A period within one day, in server time. The end is exclusive, and a period never passes midnight.</summary>
public readonly partial struct HourMinute(int hourBegin, int minuteBegin, int hourEnd, int minuteEnd)
{
    [GeneratedRegex("[0-9]{1,2}")] private static partial Regex NumberPattern { get; }

    public readonly int hourBegin = hourBegin, minuteBegin = minuteBegin, hourEnd = hourEnd, minuteEnd = minuteEnd;
    public readonly bool wholeDay = hourBegin == 0 && minuteBegin == 0 && hourEnd == 0 && minuteEnd == 0;

    /// <summary>Reads a start such as "20,30", which lasts for the given minutes. Without a start the period is the whole day.</summary>
    public HourMinute(string input, int duration) : this(NumberPattern.Matches(input) is { Count: >= 2 } found
        ? int.Parse(found[0].Value) * 60 + int.Parse(found[1].Value) : -1, duration) { }

    HourMinute(int beginMinute, int duration) : this(Math.Max(0, beginMinute / 60), Math.Max(0, beginMinute % 60),
        beginMinute < 0 ? 0 : (beginMinute + duration) / 60, beginMinute < 0 ? 0 : (beginMinute + duration) % 60) { }

    public int BeginMinute => hourBegin * 60 + minuteBegin;
    int EndMinute => hourEnd * 60 + minuteEnd;

    public bool InOpenTime()
    {
        int now = TimeUtility.Hour * 60 + TimeUtility.Minute;
        return wholeDay || now >= BeginMinute && now < EndMinute;
    }

    /// <summary>True if the period is over at that time of day.</summary>
    public bool AfterOpenTime(int hour, int minute) => !wholeDay && hour * 60 + minute >= EndMinute;

    public override string ToString() => $"{hourBegin}:{minuteBegin:00}--{hourEnd}:{minuteEnd:00}";
    public string ToOpenTime() => $"{hourBegin}:{minuteBegin:00}";

    [PublicApi] public static int Compare(HourMinute x, HourMinute y) => x.BeginMinute < y.BeginMinute ? -1 : 1;
}
