using System.Text.RegularExpressions;

/// <summary>
/// A table of words that nobody shall read. They are filed by their first character, so that a text costs one look at each
/// of its places; blanks between the characters do not hide a word.
/// </summary>
public abstract partial class BannedWords<T> : TableRow<T>, IConfigPostProcess where T : BannedWords<T>, new()
{
    const char Blank = ' ', WideBlank = '\u3000', FirstWide = '\uFF01', LastWide = '\uFF5E';
    const int WideShift = 0xFEE0;

    public int id;
    public string word;

    /// <summary>Gathered by the loading thread, read when the index is made.</summary>
    static readonly HashSet<string> gathered = [];
    /// <summary>By first character: what follows it in each word, shorter words before those that go on from them.</summary>
    static volatile string[]?[] index = new string[char.MaxValue + 1][];
    static int begun;

    [GeneratedRegex("#~[0-9a-zA-Z]{1,3}")] private static partial Regex FaceRegex { get; }

    public void OnConfigParseCompleted()
    {
        if (!string.IsNullOrEmpty(word)) lock (gathered) gathered.Add(ToDBC(word));
    }

    /// <summary>Once, on another thread; until it is done, nothing is found.</summary>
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

    /// <summary>Puts the filter character in place of every banned word; a face in the middle of one hides nothing.</summary>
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

    /// <summary>Length of the banned word that begins there, blanks in it included, or 0.</summary>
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

    /// <summary>Wide letters and signs as narrow ones, everything small; the length stays.</summary>
    public static string ToDBC(string text) => string.Create(text.Length, text, static (narrow, wide) =>
    {
        for (int i = 0; i < wide.Length; i++)
            narrow[i] = char.ToLowerInvariant(wide[i] switch { WideBlank => Blank, >= FirstWide and <= LastWide and var one => (char)(one - WideShift), var one => one });
    });

    /// <summary>The text with blanks in place of its faces.</summary>
    public static string FitterSpecial(string text) => FaceRegex.Replace(text, static face => new(Blank, face.Length));

    public static bool IsSpecial(char one) => one == Blank;
    [Spare] public static bool IsCHS(char one) => one is >= '\u4E00' and <= '\u9FA5';
    [Spare] public static bool IsNum(char one) => char.IsAsciiDigit(one);
    [Spare] public static bool IsAlphabet(char one) => char.IsAsciiLetter(one);
}

/// <summary>Words that are masked in chat and refused in names and notices.</summary>
public class DirtyWordConfig : BannedWords<DirtyWordConfig>
{
    public static void DirtyWordInit() => BuildIndex();
    public static bool IsDirtWord(string source) => Holds(source);
    public static string IsDirtWord(string source, char filter) => Mask(source, filter);
}

/// <summary>Words that are refused in names only.</summary>
public class DirtyNameConfig : BannedWords<DirtyNameConfig>
{
    public static void DirtyNameInit() => BuildIndex();
    public static bool IsDirtName(string source) => Holds(source);
}
