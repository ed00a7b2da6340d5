using System.Text.RegularExpressions;

/// <summary>Helpers that format values for windows.</summary>
public static partial class UIHelper
{
    [GeneratedRegex("([0-9]+)-([0-9]+)-([0-9]+) ([0-9]+):([0-9]+):([0-9]+)", RegexOptions.Singleline)] private static partial Regex TimeRegex { get; }

    /// <summary>The server pads texts with NUL characters.</summary>
    public static string ServerStringTrim(string? str) => str?.Replace("\0", "") ?? "";

    /// <summary>Formats a name chosen by a player (of a hero, guild or pet), so that markup characters in it are shown as they are.</summary>
    public static string FormatPlayerText(string? str) => Texts.Escape(ServerStringTrim(str));

    /// <summary>Finds the first time in a text, formatted as "2026-1-5 12:0:0"; empty if there is none.</summary>
    public static string GetTime(string startTime) => TimeRegex.Match(startTime) is { Success: true } found
        ? string.Format("{0}-{1}-{2} {3}:{4}:{5}", [.. found.Groups.Values.Skip(1).Select(number => (object)int.Parse(number.ValueSpan))])
        : "";
}
