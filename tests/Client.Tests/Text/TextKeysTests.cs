using System.Text.RegularExpressions;
using System.Xml.Linq;
using Vexal.UI;

namespace Client.Tests.Text;

/// <summary>Every text key that the code uses must exist in the tables. If this fails, add the row with a text for players.</summary>
public partial class TextKeysTests
{
    static readonly string source = Path.Combine(StoreRoots.Assets, "..", "src");
    static IEnumerable<string> Files =>
        Directory.EnumerateFiles(source, "*.cs", SearchOption.AllDirectories)
            .Where(static file => !file.Contains("/obj/") && !file.Contains("\\obj\\"));

    // The first argument, including both sides of a conditional. Keys that are composed at run time can't be checked.
    [GeneratedRegex("""\bLanguage\.Get\(([^,()]*)""")] private static partial Regex LanguageId { get; }
    [GeneratedRegex("""\b(?:SysNotifyMgr\.Instance\.ShowTip\(|Deny\(|SendToAll\(|Notices\.Send\(\w+, )([^,()]*)""")]
    private static partial Regex NoticeKey { get; }
    [GeneratedRegex("""\bLanguage\.GetFromLocal\((\d+)""")] private static partial Regex LocalId { get; }
    [GeneratedRegex("""(?<!\+ *)"([^"]+)"(?! *\+)|^(\d+)$""")] private static partial Regex Literal { get; }

    /// <summary>The client shows an effect for this notice.</summary>
    const string NoticeWithoutText = "OSRedpackSfx";

    static IEnumerable<string[]> Rows(string table) =>
        TableText.ReadLines(Path.Combine(StoreRoots.Assets, "config", table + ".txt")).Skip(3).Where(static line => line != "")
            .Select(static line => line.Split('\t'));
    static HashSet<string> Keys(string table) => [.. Rows(table).Select(static row => row[0])];

    static IEnumerable<string> MissingKeys(Regex named, string table)
    {
        var known = Keys(table);
        return from file in Files
               from Match call in named.Matches(File.ReadAllText(file))
               from Match key in Literal.Matches(call.Groups[1].Value)
               let text = key.Value.Trim('"')
               where !text.Contains('{') && !known.Contains(text) && text != NoticeWithoutText
               select $"{table}.txt has no row '{text}', which {Path.GetFileName(file)} names";
    }

    [Fact]
    public void Every_text_key_in_the_code_exists() =>
        Faults.AssertNone([.. MissingKeys(LanguageId, "Language"), .. MissingKeys(LocalId, "PriorLanguage"), .. MissingKeys(NoticeKey, "SysInfo")]);

    /// <summary>Some keys are composed of a prefix and the name of an enum member, so a renamed member would lose its text.</summary>
    [Fact]
    public void Every_text_key_that_contains_the_name_of_an_enum_member_exists()
    {
        var known = Keys("Language");
        string[] keys =
        [
            .. GetKeys("Plan_", PlanState.None, PlanState.Claimable), .. GetKeys<TreasureState>("Treasure_"),
            .. GetKeys("PlayerDetail_", PlayerDetails.DetailType.AddTeam), .. GetKeys<ActivateShow.ActivateFunc>("PropertyUp_"),
            .. GetKeys("PromoteFunc_", RolePromoteModel.PromoteDetailType.TreasurePotential, RolePromoteModel.PromoteDetailType.max),
            .. GetKeys<RidingAndPetActivation>("Companion_"),
        ];
        Faults.AssertNone(keys.Where(key => !known.Contains(key)).Select(static key => $"Language.txt has no row '{key}'"));

        static IEnumerable<string> GetKeys<T>(string prefix, params T[] neverShown) where T : struct, Enum =>
            Enum.GetValues<T>().Except(neverShown).Select(member => $"{prefix}{member}");
    }

    /// <summary>Layouts refer to texts by "$key", and some tables and the tabs of windows by key columns.</summary>
    [Fact]
    public void Every_text_key_in_layouts_and_tables_exists()
    {
        HashSet<string> known = [.. Keys("Language"), .. Keys("PriorLanguage")];
        var named = from file in AssetFolder.FindFiles("ui", ".xml")
                    from text in AssetFolder.ReadXml(file).DescendantsAndSelf().Attributes()
                    where text.Value is ['$', _, ..]
                    select (Where: file, Key: text.Value[1..]);
        RuleConfig.Init(true);
        var rules = RuleConfig.GetValues()
            .SelectMany(static row => new[] { row.Title, row.Description }.Where(static key => key != "")
            .Select(static key => (Where: "Rule.txt", Key: key)));
        var tabs = from window in WindowConfig.Get().windows from tab in window.orderTables where tab.titleKey is not (null or "")
                   select (Where: $"a tab of {window.parent}", Key: tab.titleKey);
        Faults.AssertNone(from one in named.Concat(rules).Concat(tabs) where !known.Contains(one.Key)
                          select $"Language.txt has no row '{one.Key}', which {one.Where} names");
    }

    [Fact]
    public void Every_text_key_is_unique_and_has_a_text()
    {
        foreach (var (table, text) in new[] { ("Language", 1), ("PriorLanguage", 1), ("SysInfo", 4) })
        {
            var rows = Rows(table).ToArray();
            Faults.AssertNone(from one in rows.CountBy(static row => row[0]) where one.Value > 1 select $"{table}.txt has several rows '{one.Key}'");
            Faults.AssertNone(from row in rows where string.IsNullOrWhiteSpace(row[text]) select $"{table}.txt has no text for '{row[0]}'");
        }
    }

    /// <summary>Beginnings of keys whose texts tell the story. They may use any word.</summary>
    static readonly string[] storyTexts = ["Story_", "Duel_", "Beast_"];

    /// <summary>The last column of the list of words in docs/texts.md has words that the interface doesn't use.</summary>
    [Fact]
    public void Texts_use_one_word_for_one_thing()
    {
        var list = File.ReadAllText(Path.Combine(source, "..", "docs", "texts.md")).Split("## One thing, one word")[1];
        string[] others = [.. list.Split('\n').Where(static line => line.StartsWith("| ")).Skip(1)
            .SelectMany(static line => line.Split('|')[3].Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))];
        Assert.NotEmpty(others);
        // Values in markup are no words: <Word info=realm/>.
        var unwanted = new Regex($@"(?<!=)\b({string.Join('|', others)})\b", RegexOptions.IgnoreCase);
        Faults.AssertNone(from table in new[] { ("Language", 1), ("PriorLanguage", 1), ("SysInfo", 4) } from row in Rows(table.Item1)
                          where !storyTexts.Any(row[0].StartsWith)
                          let found = unwanted.Match(row[table.Item2]) where found.Success
                          select $"{table.Item1}.txt, {row[0]}: docs/texts.md has another word for '{found.Value}'");
    }

    [Fact]
    public void Every_link_has_a_handler() =>
        Assert.DoesNotContain(Enum.GetValues<RichTextEventEnum>(),
            static kind => HrefAnalysis.LinkTypes.Contains(kind) && !RichTextMgr.HasHandler(kind));
}
