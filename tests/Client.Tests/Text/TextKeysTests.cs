using System.Text.RegularExpressions;

namespace Client.Tests.Text;

/// <summary>Whatever the code says to the player must stand in the tables; add the row there, with words that a player understands.</summary>
public partial class TextKeysTests
{
    static readonly string source = Path.Combine(StoreRoots.Assets, "..", "src");
    static IEnumerable<string> Files => Directory.EnumerateFiles(source, "*.cs", SearchOption.AllDirectories).Where(static file => !file.Contains("/obj/") && !file.Contains("\\obj\\"));

    [GeneratedRegex("""\bLanguage\.Get\("([^"]+)"\s*[,)]""")] private static partial Regex LanguageId { get; }
    [GeneratedRegex("""\bLanguage\.GetFromLocal\((\d+)\s*[,)]""")] private static partial Regex LocalId { get; }
    [GeneratedRegex("""\bSysNotifyMgr\.Instance\.ShowTip\("([^"]+)"\s*[,)]""")] private static partial Regex NoticeKey { get; }

    static HashSet<string> Keys(string table) => [.. AssetFolder.Lines($"config/{table}.txt").Select(static line => line.Split('\t')[0])];

    static IEnumerable<string> Lacking(Regex named, string table)
    {
        var known = Keys(table);
        return Files.SelectMany(file => named.Matches(File.ReadAllText(file)).Select(match => match.Groups[1].Value)).Distinct().Where(key => !known.Contains(key)).Select(key => $"{table}.txt has no row '{key}'");
    }

    [Fact]
    public void TheCodeNamesOnlyTextsThatExist() =>
        Assert.Empty(Lacking(LanguageId, "Language").Concat(Lacking(LocalId, "PriorLanguage")).Concat(Lacking(NoticeKey, "SysInfo")));

    [Fact]
    public void EveryKeyStandsOnceAndSaysSomething()
    {
        foreach (var (table, text) in new[] { ("Language", 1), ("PriorLanguage", 1), ("SysInfo", 4) })
        {
            var rows = AssetFolder.Lines($"config/{table}.txt").Skip(2).Select(static line => line.Split('\t')).ToArray();
            Assert.Empty(rows.CountBy(static row => row[0]).Where(static one => one.Value > 1).Select(static one => one.Key));
            Assert.Empty(rows.Where(row => string.IsNullOrWhiteSpace(row[text])).Select(static row => row[0]));
        }
    }

    /// <summary>A link without a feature tells the player so, by name.</summary>
    [Fact]
    public void EveryLinkLeadsSomewhereOrHasAName()
    {
        var known = Keys("Language");
        Assert.DoesNotContain(Enum.GetValues<RichTextEventEnum>(), kind => HrefAnalysis.Links.Contains(kind) && !RichTextMgr.Answers(kind) && !known.Contains("Link_" + kind));
    }
}
