namespace Groundwork;

/// <summary>Lists the packs of a family, such as "ui", and the packs that each depends on.</summary>
[ReadsAsset("manifest", typeof(PackManifest))]
public sealed class PackManifest : LiveObject
{
    /// <summary>Name of the manifest inside its own pack.</summary>
    public const string AssetName = "AssetBundleManifest";
    const string Suffix = "_assetbundle";

    readonly Dictionary<string, string[]> packs = [];

    public IEnumerable<string> Packs => packs.Keys;
    /// <summary>All direct and indirect dependencies, in the order in which they must be opened.</summary>
    public string[] GetDependencies(string pack) => packs.GetValueOrDefault(pack) ?? [];

    /// <summary>One line per pack: its name, then its dependencies.</summary>
    static PackManifest Read(AssetFile file)
    {
        var manifest = new PackManifest { Name = file.Name };
        foreach (var line in file.Text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var words = line.Split('\t');
            manifest.packs[words[0]] = words[1..];
        }
        return manifest;
    }

    /// <summary>All families, even those without packs, because the program reads every manifest.</summary>
    internal static IEnumerable<string> Families =>
        PackRules.Current.Rules.Select(rule => rule.Pack).Concat(PackRules.Current.All).Select(GetFamily).Distinct();
    static string GetFamily(string pack) => pack.Split('/')[0] is var top ? PackRules.Current.SharedManifests.GetValueOrDefault(top, top) : "";

    /// <summary>The manifest's text for a family. Each pack contains all that it needs, so no dependencies are listed.</summary>
    internal static string Text(string family) => string.Join('\n', PackRules.Current.All.Where(pack => GetFamily(pack) == family));

    sealed class Content(string text) : IPackContent
    {
        public AssetFile? Find(string name, Type? type) =>
            name == AssetName && (type is null || type.IsAssignableFrom(typeof(PackManifest))) ? AssetFile.Create(AssetName, "manifest", text) : null;
        public IEnumerable<AssetFile> All => [Find(AssetName, null)!];
    }

    /// <summary>
    /// Creates a manifest pack such as "ui_assetbundle" when the program runs from its source folder. Returns null for other packs.
    /// </summary>
    internal static IPackContent? Open(string key) => key.EndsWith(Suffix) && !key.Contains('/') ? new Content(Text(key[..^Suffix.Length])) : null;
    internal static string GetPackName(string family) => family + Suffix;
}
