using System.Text.RegularExpressions;

/// <summary>
/// A table of forbidden words. They are indexed by their first character, so that searching a text is fast. Spaces between the letters don't hide
/// a word.
/// </summary>
public abstract partial class BannedWords<T> : TableRow<T>, IConfigPostProcess where T : BannedWords<T>, new()
{
    const char Space = ' ', FullWidthSpace = '\u3000', FirstFullWidthChar = '\uFF01', LastFullWidthChar = '\uFF5E';
    const int FullWidthOffset = 0xFEE0;

    public int id;
    public string word;

    /// <summary>Words collected by the loading thread until the index is built.</summary>
    static readonly HashSet<string> loadedWords = [];
    /// <summary>First character → the rest of each word that begins with it, shorter words first.</summary>
    static volatile string[]?[] index = new string[char.MaxValue + 1][];
    static int indexStarted;

    [GeneratedRegex("#~[0-9a-zA-Z]{1,3}")] private static partial Regex FaceRegex { get; }

    public void OnConfigParseCompleted()
    {
        if (!string.IsNullOrEmpty(word)) lock (loadedWords) loadedWords.Add(ToDBC(word));
    }

    /// <summary>Builds the index once, on another thread. Until it is complete, no words are found.</summary>
    protected static void BuildIndex()
    {
        if (Interlocked.Exchange(ref indexStarted, 1) == 0) Background.Run(FillIndex);
    }

    static void FillIndex()
    {
        var newIndex = new string[char.MaxValue + 1][];
        lock (loadedWords)
            foreach (var same in loadedWords.Order(StringComparer.Ordinal).GroupBy(static word => word[0]))
                newIndex[same.Key] = [.. same.Select(static word => word[1..])];
        index = newIndex;
    }

    protected static bool ContainsBannedWord(string? source)
    {
        if (string.IsNullOrEmpty(source)) return false;
        var plain = ToDBC(source);
        for (int start = 0; start < plain.Length; start++) if (GetMatchLength(plain, start) > 0) return true;
        return false;
    }

    /// <summary>Replaces each character of a forbidden word with the filter character. An emoticon code inside a word doesn't hide it.</summary>
    protected static string Mask(string? source, char filter)
    {
        if (string.IsNullOrEmpty(source)) return "";
        var (plain, shown) = (ToDBC(FitterSpecial(source)), source.ToCharArray());
        for (int start = 0; start < shown.Length; start++)
        {
            if (GetMatchLength(plain, start) is not (> 0 and var length)) continue;
            shown.AsSpan(start, length).Fill(filter);
            start += length - 1;
        }
        return new(shown);
    }

    /// <summary>Length of the forbidden word that starts at this position, including spaces in it; 0 if there is none.</summary>
    static int GetMatchLength(string source, int start)
    {
        foreach (var rest in index[source[start]] ?? []) if (MatchRest(rest, source, start) is > 0 and var length) return length;
        return 0;
    }

    static int MatchRest(string rest, string source, int start)
    {
        int next = start + 1;
        foreach (char wanted in rest)
        {
            while (next < source.Length && IsSpecial(source[next])) next++;
            if (next >= source.Length || source[next] != wanted) return 0;
            next++;
        }
        return next - start;
    }

    /// <summary>Converts full-width characters to normal ones and all letters to lower case. The length stays the same.</summary>
    public static string ToDBC(string text) => string.Create(text.Length, text, static (narrow, wide) =>
    {
        for (int i = 0; i < wide.Length; i++)
            narrow[i] = char.ToLowerInvariant(
                wide[i] switch { FullWidthSpace => Space, >= FirstFullWidthChar and <= LastFullWidthChar and var one =>
                    (char)(one - FullWidthOffset), var one => one });
    });

    /// <summary>Replaces emoticon codes with spaces of the same length.</summary>
    public static string FitterSpecial(string text) => FaceRegex.Replace(text, static face => new(Space, face.Length));

    public static bool IsSpecial(char one) => one == Space;
    [PublicApi] public static bool IsCHS(char one) => one is >= '\u4E00' and <= '\u9FA5';
    [PublicApi] public static bool IsNum(char one) => char.IsAsciiDigit(one);
    [PublicApi] public static bool IsAlphabet(char one) => char.IsAsciiLetter(one);
}

/// <summary>Words that are masked in chat and not allowed in names and notices.</summary>
public class DirtyWordConfig : BannedWords<DirtyWordConfig>
{
    public static void DirtyWordInit() => BuildIndex();
    public static bool IsDirtWord(string source) => ContainsBannedWord(source);
    public static string IsDirtWord(string source, char filter) => Mask(source, filter);
}

/// <summary>Words that are not allowed in names.</summary>
public class DirtyNameConfig : BannedWords<DirtyNameConfig>
{
    public static void DirtyNameInit() => BuildIndex();
    public static bool IsDirtName(string source) => ContainsBannedWord(source);
}
