using System.Text.RegularExpressions;

/// <summary>Converts texts from and for the server, and checks names.</summary>
public static partial class UIHelper
{
    [GeneratedRegex("</r>")] private static partial Regex NewLineRegex { get; }
    [GeneratedRegex("[^0-9A-Za-z\u007f-\uffff]|[（）]")] private static partial Regex SpecialCharacterPattern { get; }
    [GeneratedRegex("[一-龥]")] private static partial Regex ChinesePattern { get; }
    [GeneratedRegex("<color=#[0-9a-zA-Z]+>|</color>|=| ")] private static partial Regex MarkupPattern { get; }

    /// <summary>Tables write line breaks as "&lt;/r&gt;".</summary>
    public static string ReplaceNewLine(string val) => NewLineRegex.Replace(val, "\n");
    public static string TrimContentToServer(string content) => MarkupPattern.Replace(content, "");
    /// <summary>True if the text contains characters other than letters, digits and non-ASCII characters.</summary>
    public static bool HasSpecialCharac(string str) => SpecialCharacterPattern.IsMatch(str);
    public static int GetChsCount(string name) => ChinesePattern.Count(name);

    const int NameTooLong = 1, NameTooShort = 2;

    /// <summary>Names with Chinese characters may have fewer characters, because these are wider.</summary>
    /// <param name="error"><see cref="NameTooLong"/>, <see cref="NameTooShort"/> or 0.</param>
    public static bool SatisfyNameLength(string name, out int error)
    {
        int chineseCount = GetChsCount(name);
        bool isAllChinese = chineseCount == name.Length && chineseCount > 0;
        error = name.Length > (isAllChinese ? 5 : chineseCount > 0 ? 6 : 8) ? NameTooLong : name.Length < (isAllChinese ? 2 : 3) ? NameTooShort : 0;
        return error == 0;
    }

    /// <summary>In some scripts a letter takes three bytes, and the server stores only this many.</summary>
    const int MaxNameBytes = 22;
    /// <summary>Korean letters that are invisible. With them two players could seem to have the same name.</summary>
    const string InvisibleLetters = "\u115F\u1160\u3164\uFFA0";
    /// <summary>Not allowed in names, because the player could pretend to speak for the operators.</summary>
    static readonly string[] reservedNames = ["gm", "system"];

    /// <summary>Returns the text key of the reason why a name is not allowed, or null if it is. Used by the client and the practice world.</summary>
    public static string? GetNameError(string name)
    {
        if (name == "") return "CreateRole_NameNull";
        if (!SatisfyNameLength(name, out int error)) return error == NameTooLong ? "CreateRole_NameLimit" : "CreateRole_NameShort";
        if (GameNetPackBasic.StrEncoding.GetByteCount(name) > MaxNameBytes) return "CreateRole_NameLimit";
        if (!name.All(static one => char.IsLetterOrDigit(one) && !InvisibleLetters.Contains(one))) return "NameSigns";
        var plain = DirtyNameConfig.ToDBC(name);
        return Array.Exists(reservedNames, plain.StartsWith) || DirtyWordConfig.IsDirtWord(name) || DirtyNameConfig.IsDirtName(name) ? "L1007" : null;
    }

    /// <param name="isPer">For 1 and 2 the value is divided by 100, to show it as a percentage.</param>
    public static float ReplacePercentage(float num, int isPer, int decimals = 1) =>
        isPer is 1 or 2 ? (float)Round(num / 100, decimals) : MathF.Truncate(num);

    [PublicApi] public static int GetSurplusSeconds(string startTime, int seconds) =>
        GetTime(startTime) is { Length: > 0 } found && DateTime.TryParse(found, out var start)
            ? Math.Max(0, (int)(start.AddSeconds(seconds) - TimeUtility.ServerNow).TotalSeconds) : 0;

    /// <summary>The time since <paramref name="lastTime"/>, in whole days, hours or minutes.</summary>
    public static string GetFadeTime(uint lastTime)
    {
        var past = TimeUtility.ServerNow - TimeUtility.GetTime(lastTime);
        return past.TotalDays > 1 ? TimeUtility.Days((int)past.TotalDays)
            : past.TotalHours > 1 ? TimeUtility.Hours((int)past.TotalHours)
            : TimeUtility.Minutes(Math.Max(1, (int)past.TotalMinutes));
    }

    /// <summary>"1 entry, 1 ticket and 10 diamonds".</summary>
    public static string JoinWithAnd(string[] parts) =>
        parts.Length < 2 ? string.Concat(parts) : string.Join(Language.Get("ListComma"), parts[..^1]) + Language.Get("ListAnd") + parts[^1];

    /// <summary>Returns the first key above the present value, or the last key if there is none.</summary>
    public static int GetIntervalAward(IEnumerable<int> _keys, int _present)
    {
        int last = 0;
        foreach (int key in _keys) if ((last = key) >= _present) break;
        return last;
    }
}
