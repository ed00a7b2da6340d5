using System.Collections.Concurrent;
using System.Text.RegularExpressions;

namespace Groundwork;

/// <summary>Reads assets/packs.txt: which files belong to which pack, and which packs and assets are named in tables.</summary>
sealed partial class PackRules
{
    [GeneratedRegex(@"\\\{(\w+)}|\\\*\\\*/|\\\*\\\*|\\\*")]
    private static partial Regex PlaceholderPattern();

    /// <summary>The files of a pack. "{name}" in the pack's name is a part of the file's path.</summary>
    internal sealed record Rule(string Pack, string Files, string? ListFile = null)
    {
        /// <summary>Stored, because every request for an asset checks all rules.</summary>
        internal Regex PackPattern { get; } = CreatePattern(Pack);
    }
    /// <summary>Assets that the rows of a table refer to. Each placeholder "{3}" stands for a cell of the row.</summary>
    internal sealed record NamedAssetRule(string Kind, string Pack, string Asset, string Table);

    internal readonly List<Rule> Rules = [];
    internal readonly List<NamedAssetRule> NamedAssetRules = [];
    /// <summary>Top folder → name of the manifest that it shares with others.</summary>
    internal readonly Dictionary<string, string> SharedManifests = [];
    readonly Lazy<Dictionary<string, Dictionary<string, string>>> named;
    // Stored, because the manifest of each family asks for it.
    readonly Lazy<SortedSet<string>> all;
    /// <summary>The files of a folder, because it is searched for each of its packs. Packs are also opened on other threads.</summary>
    readonly ConcurrentDictionary<string, string[]> filesByFolder = new();
    static PackRules? current;
    internal static PackRules Current => current ??= new();

    PackRules()
    {
        foreach (var line in AssetFolder.ReadLines("packs.txt"))
        {
            var words = ValueText.SplitWords(line);
            if (words is ["family", var family, .. var folders]) foreach (var folder in folders) SharedManifests[folder] = family;
            else if (words is ["named", var kind, var pack, var asset, var table]) NamedAssetRules.Add(new(kind, pack, asset, table));
            else if (words is ["named", var sort, var place, var name]) NamedAssetRules.Add(new(sort, place, name, ""));
            else if (words is [var packPattern, var files]) Rules.Add(new(packPattern, files));
            else if (words is [var text, var fileRule, "listed", var list]) Rules.Add(new(text, fileRule, list));
            else LogBook.Error("packs.txt: '{0}' says neither what a pack holds nor what a table names", line);
        }
        if (Rules.Count == 0) LogBook.Error("assets/packs.txt names no pack: nothing of the game can be found");
        named = new(ReadTables);
        all = new(FindAll);
    }

    static Regex CreatePattern(string text, Func<string, string>? value = null) => new("^" + PlaceholderPattern().Replace(Regex.Escape(text), mark =>
        mark.Groups[1].Success ? value?.Invoke(mark.Groups[1].Value) ?? $"(?<{mark.Groups[1].Value}>[^/]+)" : mark.Value.StartsWith(@"\*\*/")
            ? "(.*/)?" : mark.Value == @"\*\*" ? ".*" : "[^/]*") + "$",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);

    /// <summary>The files of a pack; empty if no rule matches.</summary>
    internal IEnumerable<string> FindFiles(string pack)
    {
        foreach (var rule in Rules)
        {
            if (rule.Files == "look" || rule.PackPattern.Match(pack) is not { Success: true } match) continue;
            var wanted = CreatePattern(rule.Files, name => Regex.Escape(match.Groups[name].Value));
            int star = rule.Files.IndexOfAny(['*', '{']);
            var folder = rule.Files[..(rule.Files.LastIndexOf('/', star < 0 ? rule.Files.Length - 1 : star) + 1)];
            foreach (var file in filesByFolder.GetOrAdd(folder, static folder => [.. AssetFolder.FindFiles(folder)]))
                if (wanted.IsMatch(file)) yield return file;
        }
    }

    internal bool Exists(string pack) => Rules.Exists(rule => rule.PackPattern.IsMatch(pack)) || named.Value.ContainsKey(pack);
    /// <summary>True if the pack contains all sprites that the program draws itself: skins, glyphs and texts.</summary>
    internal bool ContainsDrawnSprites(string pack) => Rules.Exists(rule => rule.Files == "look" && rule.PackPattern.IsMatch(pack));

    /// <summary>True if the pack contains the layouts of all windows or widgets.</summary>
    internal bool ContainsAllLayouts(string pack) => Rules.Exists(rule => rule.Files == "ui/**" && rule.PackPattern.IsMatch(pack));

    /// <summary>The kind of an asset that a table refers to. "*" stands for any name.</summary>
    internal string? GetKind(string pack, string asset) =>
        GetNamedAssets(pack) is var all && all.TryGetValue(asset, out var kind) ? kind : all.GetValueOrDefault("*");

    /// <summary>The assets of a pack that tables refer to, with their kinds.</summary>
    internal IReadOnlyDictionary<string, string> GetNamedAssets(string pack) => named.Value.GetValueOrDefault(pack) ?? [];

    /// <summary>Names of all packs: those from rules, from files, and from tables.</summary>
    internal IReadOnlyCollection<string> All => all.Value;

    SortedSet<string> FindAll()
    {
        var all = new SortedSet<string>(StringComparer.Ordinal);
        foreach (var rule in Rules)
            if (!rule.Pack.Contains('{') && !rule.Pack.Contains('*')) all.Add(rule.Pack);
            else if (rule.Pack.Contains('{'))
            {
                var files = CreatePattern(rule.Files);
                var only = rule.ListFile is { } list && AssetFolder.Has(list)
                    ? AssetFolder.ReadXml(list).Descendants().Select(one => one.Value.Trim()).ToHashSet() : null;
                foreach (var file in AssetFolder.FindFiles(rule.Files[..(rule.Files.IndexOf('/') + 1)]))
                    if (files.Match(file) is { Success: true } match && (rule.ListFile is null || only?.Contains(match.Groups["name"].Value) == true))
                        all.Add(Regex.Replace(rule.Pack, @"\{(\w+)}", mark => match.Groups[mark.Groups[1].Value].Value).ToLowerInvariant());
            }
        all.UnionWith(named.Value.Keys);
        return all;
    }

    Dictionary<string, Dictionary<string, string>> ReadTables()
    {
        var found = new Dictionary<string, Dictionary<string, string>>();
        foreach (var rule in NamedAssetRules)
            foreach (var line in rule.Table == "" ? ["\t"] : AssetFolder.Has(rule.Table)
                ? TableText.ReadLines(Path.Combine(StoreRoots.Assets, rule.Table)).Skip(3) : [])
            {
                var cells = line.Split('\t');
                string ReplacePlaceholders(string text) =>
                    Regex.Replace(text, @"\{(/?)(\d+)(/?)}",
                        mark => GetCell(cells, int.Parse(mark.Groups[2].Value), mark.Groups[1].Length > 0, mark.Groups[3].Length > 0));
                var (pack, asset) = (ReplacePlaceholders(rule.Pack).ToLowerInvariant(), ReplacePlaceholders(rule.Asset));
                if (cells.Length < 2 || asset == "" || pack.EndsWith('/')) continue;
                if (!found.TryGetValue(pack, out var assets)) found[pack] = assets = [];
                assets.TryAdd(asset, rule.Kind);
            }
        return found;
    }

    /// <summary>"{3}" is the third cell of the row, "{3/}" its part behind the first "/", and "{/3}" the part in front of it.</summary>
    static string GetCell(string[] cells, int number, bool onlyBeforeSlash, bool onlyAfterSlash)
    {
        var cell = number <= cells.Length ? cells[number - 1] : "";
        if (cell.IndexOf('/') is not (>= 0 and var slash)) return cell;
        return onlyBeforeSlash ? cell[..slash] : onlyAfterSlash ? cell[(slash + 1)..] : cell;
    }
}
