using System.Text.RegularExpressions;

/// <summary>What windows need to show values as text.</summary>
public static partial class UIHelper
{
    [GeneratedRegex("([0-9]+)-([0-9]+)-([0-9]+) ([0-9]+):([0-9]+):([0-9]+)", RegexOptions.Singleline)] private static partial Regex TimeRegex { get; }

    /// <summary>The server fills its texts up with NUL characters.</summary>
    public static string ServerStringTrim(string? str) => str?.Replace("\0", "") ?? "";

    /// <summary>A name that somebody chose for himself, his guild or his pet: shown as it stands, whatever signs it holds.</summary>
    public static string GivenName(string? str) => Texts.Literal(ServerStringTrim(str));

    /// <summary>The first moment in the text as "2026-1-5 12:0:0", or nothing.</summary>
    public static string GetTime(string startTime) => TimeRegex.Match(startTime) is { Success: true } found
        ? string.Format("{0}-{1}-{2} {3}:{4}:{5}", [.. found.Groups.Values.Skip(1).Select(number => (object)int.Parse(number.ValueSpan))])
        : "";
}
