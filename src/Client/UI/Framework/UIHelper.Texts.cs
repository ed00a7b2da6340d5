using System.Text.RegularExpressions;

/// <summary>Texts from and for the server, names and times.</summary>
public static partial class UIHelper
{
    [GeneratedRegex("</r>")] private static partial Regex NewLineRegex { get; }
    [GeneratedRegex("[^0-9A-Za-z\u007f-\uffff]|[（）]")] private static partial Regex SpecialCharacters { get; }
    [GeneratedRegex("[一-龥]")] private static partial Regex Chinese { get; }
    [GeneratedRegex("<color=#[0-9a-zA-Z]+>|</color>|=| ")] private static partial Regex Markup { get; }

    /// <summary>Tables write a line break as "&lt;/r&gt;".</summary>
    public static string ReplaceNewLine(string val) => NewLineRegex.Replace(val, "\n");
    public static string TrimContentToServer(string content) => Markup.Replace(content, "");
    /// <summary>Anything but letters, digits and wide characters.</summary>
    public static bool HasSpecialCharac(string str) => SpecialCharacters.IsMatch(str);
    public static int GetChsCount(string name) => Chinese.Count(name);

    /// <param name="error">1 = too long, 2 = too short.</param>
    public static bool SatisfyNameLength(string name, out int error)
    {
        int wide = GetChsCount(name);
        bool allWide = wide == name.Length && wide > 0;
        error = name.Length > (allWide ? 5 : wide > 0 ? 6 : 8) ? 1 : name.Length < (allWide ? 2 : 3) ? 2 : 0;
        return error == 0;
    }

    /// <summary>Some scripts need three bytes for a letter, and the server keeps no more.</summary>
    const int MostBytesOfName = 22;
    /// <summary>Letters of Korean that show nothing: with one of them two could seem to have the same name.</summary>
    const string BlankLetters = "\u115F\u1160\u3164\uFFA0";
    /// <summary>Who is called so seems to speak for the game.</summary>
    static readonly string[] officials = ["gm", "system"];

    /// <summary>The text that says why nobody can be called so; none for a fine name. Windows and servers ask the same.</summary>
    public static string? NameObjection(string name)
    {
        if (name == "") return "CreateRole_NameNull";
        if (!SatisfyNameLength(name, out int error)) return error == 1 ? "CreateRole_NameLimit" : "CreateRole_NameShort";
        if (GameNetPackBasic.StrEncoding.GetByteCount(name) > MostBytesOfName) return "CreateRole_NameLimit";
        if (!name.All(static one => char.IsLetterOrDigit(one) && !BlankLetters.Contains(one))) return "NameSigns";
        var plain = DirtyNameConfig.ToDBC(name);
        return Array.Exists(officials, plain.StartsWith) || DirtyWordConfig.IsDirtWord(name) || DirtyNameConfig.IsDirtName(name) ? "L1007" : null;
    }

    /// <param name="isPer">1 and 2: the value is in hundredths of a percent.</param>
    public static float ReplacePercentage(float num, int isPer, int decimals = 1) => isPer is 1 or 2 ? (float)Round(num / 100, decimals) : MathF.Truncate(num);

    [Spare] public static int GetSurplusSeconds(string startTime, int seconds) =>
        GetTime(startTime) is { Length: > 0 } found && DateTime.TryParse(found, out var start)
            ? Math.Max(0, (int)(start.AddSeconds(seconds) - TimeUtility.ServerNow).TotalSeconds) : 0;

    /// <summary>How long ago: days, hours or minutes.</summary>
    public static string GetFadeTime(uint lastTime)
    {
        var past = TimeUtility.ServerNow - TimeUtility.GetTime(lastTime);
        return past.TotalDays > 1 ? (int)past.TotalDays + Language.Get("L1074")
            : past.TotalHours > 1 ? (int)past.TotalHours + Language.Get("L1072")
            : Math.Max(1, (int)past.TotalMinutes) + Language.Get("L1073");
    }

    /// <summary>The first step that is not passed yet, else the last.</summary>
    public static int GetIntervalAward(IEnumerable<int> _keys, int _present)
    {
        int last = 0;
        foreach (int key in _keys) if ((last = key) >= _present) break;
        return last;
    }
}
