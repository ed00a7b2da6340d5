namespace Groundwork;

/// <summary>Says which packs of a family there are, and what each one needs to be open before it.</summary>
[ReadsAsset("manifest", typeof(PackManifest))]
public sealed class PackManifest : LiveObject
{
    /// <summary>Name of the manifest inside its own pack.</summary>
    public const string AssetName = "AssetBundleManifest";
    const string Ending = "_assetbundle";

    readonly Dictionary<string, string[]> packs = [];

    public IEnumerable<string> Packs => packs.Keys;
    /// <summary>Every pack it needs, directly or through others, in the order of opening.</summary>
    public string[] NeedsOf(string pack) => packs.GetValueOrDefault(pack) ?? [];

    /// <summary>A line for each pack: its name, then what it needs.</summary>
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

    /// <summary>Also those of which there is no pack yet: the program reads the manifests of all.</summary>
    internal static IEnumerable<string> Families => PackRules.Present.Rules.Select(rule => rule.Pack).Concat(PackRules.Present.All()).Select(FamilyOf).Distinct();
    static string FamilyOf(string pack) => pack.Split('/')[0] is var top ? PackRules.Present.Families.GetValueOrDefault(top, top) : "";

    /// <summary>The text of a family's manifest. Every pack holds all its own needs, so none needs another.</summary>
    internal static string Text(string family) => string.Join('\n', PackRules.Present.All().Where(pack => FamilyOf(pack) == family));

    sealed class Content(string text) : IPackContent
    {
        public AssetFile? Find(string name, Type? type) => name == AssetName && (type is null || type.IsAssignableFrom(typeof(PackManifest))) ? AssetFile.Of(AssetName, "manifest", text) : null;
        public IEnumerable<AssetFile> All => [Find(AssetName, null)!];
    }

    /// <summary>The manifest pack "ui_assetbundle" of the readable assets.</summary>
    internal static IPackContent? Folder(string key) => key.EndsWith(Ending) && !key.Contains('/') ? new Content(Text(key[..^Ending.Length])) : null;
    internal static string PackOf(string family) => family + Ending;
}
