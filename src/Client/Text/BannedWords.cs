using System.Text.RegularExpressions;

/// <summary>
/// A table of forbidden words. They are indexed by their first character, so that searching a text is fast. Spaces between the letters don't hide
/// a word.
/// </summary>
public abstract partial class BannedWords<T> : TableRow<T>, IConfigPostProcess where T : BannedWords<T>, new()
{
    const char Blank = ' ', WideBlank = '\u3000', FirstWide = '\uFF01', LastWide = '\uFF5E';
    const int WideShift = 0xFEE0;

    public int id;
    public string word;

    /// <summary>Words collected by the loading thread until the index is built.</summary>
    static readonly HashSet<string> gathered = [];
    /// <summary>First character → the rest of each word that begins with it, shorter words first.</summary>
    static volatile string[]?[] index = new string[char.MaxValue + 1][];
    static int begun;

    [GeneratedRegex("#~[0-9a-zA-Z]{1,3}")] private static partial Regex FaceRegex { get; }

    public void OnConfigParseCompleted()
    {
        if (!string.IsNullOrEmpty(word)) lock (gathered) gathered.Add(ToDBC(word));
    }

    /// <summary>Builds the index once, on another thread. Until it is complete, no words are found.</summary>
    protected static void BuildIndex()
    {
        if (Interlocked.Exchange(ref begun, 1) == 0) Background.Run(FileAll);
    }

    static void FileAll()
    {
        var filed = new string[char.MaxValue + 1][];
        lock (gathered)
            foreach (var same in gathered.Order(StringComparer.Ordinal).GroupBy(static word => word[0]))
                filed[same.Key] = [.. same.Select(static word => word[1..])];
        index = filed;
    }

    protected static bool Holds(string? source)
    {
        if (string.IsNullOrEmpty(source)) return false;
        var plain = ToDBC(source);
        for (int at = 0; at < plain.Length; at++) if (Match(plain, at) > 0) return true;
        return false;
    }

    /// <summary>Replaces each character of a forbidden word with the filter character. An emoticon code inside a word doesn't hide it.</summary>
    protected static string Mask(string? source, char filter)
    {
        if (string.IsNullOrEmpty(source)) return "";
        var (plain, shown) = (ToDBC(FitterSpecial(source)), source.ToCharArray());
        for (int at = 0; at < shown.Length; at++)
        {
            if (Match(plain, at) is not (> 0 and var length)) continue;
            shown.AsSpan(at, length).Fill(filter);
            at += length - 1;
        }
        return new(shown);
    }

    /// <summary>Length of the forbidden word that starts at this position, including spaces in it; 0 if there is none.</summary>
    static int Match(string source, int at)
    {
        foreach (var rest in index[source[at]] ?? []) if (Check(rest, source, at) is > 0 and var length) return length;
        return 0;
    }

    static int Check(string rest, string source, int at)
    {
        int next = at + 1;
        foreach (char wanted in rest)
        {
            while (next < source.Length && IsSpecial(source[next])) next++;
            if (next >= source.Length || source[next] != wanted) return 0;
            next++;
        }
        return next - at;
    }

    /// <summary>Converts full-width characters to normal ones and all letters to lower case. The length stays the same.</summary>
    public static string ToDBC(string text) => string.Create(text.Length, text, static (narrow, wide) =>
    {
        for (int i = 0; i < wide.Length; i++)
            narrow[i] = char.ToLowerInvariant(wide[i] switch { WideBlank => Blank, >= FirstWide and <= LastWide and var one => (char)(one - WideShift), var one => one });
    });

    /// <summary>Replaces emoticon codes with spaces of the same length.</summary>
    public static string FitterSpecial(string text) => FaceRegex.Replace(text, static face => new(Blank, face.Length));

    public static bool IsSpecial(char one) => one == Blank;
    [Spare] public static bool IsCHS(char one) => one is >= '\u4E00' and <= '\u9FA5';
    [Spare] public static bool IsNum(char one) => char.IsAsciiDigit(one);
    [Spare] public static bool IsAlphabet(char one) => char.IsAsciiLetter(one);
}

/// <summary>Words that are masked in chat and not allowed in names and notices.</summary>
public class DirtyWordConfig : BannedWords<DirtyWordConfig>
{
    public static void DirtyWordInit() => BuildIndex();
    public static bool IsDirtWord(string source) => Holds(source);
    public static string IsDirtWord(string source, char filter) => Mask(source, filter);
}

/// <summary>Words that are not allowed in names.</summary>
public class DirtyNameConfig : BannedWords<DirtyNameConfig>
{
    public static void DirtyNameInit() => BuildIndex();
    public static bool IsDirtName(string source) => Holds(source);
}
