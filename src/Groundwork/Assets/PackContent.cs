using System.IO.Compression;
using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>The content of a pack, independent of how it is stored.</summary>
interface IPackContent
{
    /// <summary>Finds an asset by name and, if given, type.</summary>
    AssetFile? Find(string name, Type? type);
    IEnumerable<AssetFile> All { get; }
}

/// <summary>A shipped pack: a ZIP file whose entries are called "name.kind".</summary>
sealed class ZipContent : IPackContent
{
    readonly Dictionary<string, List<AssetFile>> files = [];

    internal ZipContent(byte[] bytes)
    {
        var archive = new ZipArchive(new MemoryStream(bytes), ZipArchiveMode.Read);
        foreach (var entry in archive.Entries)
        {
            int dot = entry.FullName.LastIndexOf('.');
            if (dot <= 0) continue;
            var name = entry.FullName[..dot];
            if (!files.TryGetValue(name, out var same)) files[name] = same = [];
            same.Add(new(name, entry.FullName[(dot + 1)..], () => ReadEntry(archive, entry)));
        }
    }

    static byte[] ReadEntry(ZipArchive archive, ZipArchiveEntry entry)
    {
        lock (archive)
        {
            using var from = entry.Open();
            var all = new MemoryStream();
            from.CopyTo(all);
            return all.ToArray();
        }
    }

    public AssetFile? Find(string name, Type? type) => files.GetValueOrDefault(name)?.Find(file => IsOfType(file, type)) ?? FindWildcard(name, type);

    /// <summary>An entry called "*" is used for every name.</summary>
    AssetFile? FindWildcard(string name, Type? type) =>
        files.GetValueOrDefault("*")?.Find(file => IsOfType(file, type)) is { } any ? new(name, any.Kind, () => any.Bytes) : null;
    public IEnumerable<AssetFile> All => files.Values.SelectMany(same => same);

    internal static bool IsOfType(AssetFile file, Type? type)
    {
        if (type is null) return true;
        var kind = file.Kind == "standin" ? file.Text : file.Kind;
        return type.IsAssignableFrom(AssetKinds.GetAssetType(kind)) || AssetKinds.GetAssetType(kind).IsAssignableFrom(type);
    }
}

/// <summary>
/// A pack that consists of separate files, used when the program runs from its source folder. assets/packs.txt lists the files of each pack.
/// </summary>
sealed class FolderContent(string pack) : IPackContent
{
    Dictionary<string, List<AssetFile>>? files;
    Dictionary<string, List<AssetFile>> Files =>
        files ??= PackRules.Current.FindFiles(pack).SelectMany(static file => AssetFolder.ReadOrDefault(file, static one => Read(one).ToArray(), []))
            .GroupBy(file => file.Name).ToDictionary(same => same.Key, same => same.ToList());

    static IEnumerable<AssetFile> Read(string file)
    {
        if (file.StartsWith("ui/look/") || AssetKinds.Identify(file) is not var (name, kind)) return [];
        if (kind == "object") return [file.StartsWith("ui/") ? CreateLayout(name)
            : AssetFile.Create(name, kind, Layouts.ExpandTemplates(name, AssetFolder.ReadXml(file)))];
        if (kind == "model") return [AssetFile.Create(name, kind, ModelText.InsertUsedModels(AssetFolder.ReadXml(file)))];
        if (kind == "data" && AssetFolder.ReadWithParts(file) is var data)
            return data.Name.LocalName == "assets"
                ? data.Elements().Select(one => AssetFile.Create(ReadAttribute(one, "asset") ?? "", kind, one))
                : [AssetFile.Create(name, kind, data)];
        return [new(name, kind, () => AssetFolder.ReadBytes(file))];
    }

    /// <summary>Creates the asset of a layout. It includes the other layouts that it uses, so that the pack doesn't depend on others.</summary>
    static AssetFile CreateLayout(string name) => AssetFile.Create(name, "object", () => Layouts.GetText(name)!);

    public AssetFile? Find(string name, Type? type)
    {
        if (Files.GetValueOrDefault(name)?.Find(file => ZipContent.IsOfType(file, type)) is { } found) return found;
        var rules = PackRules.Current;
        if (rules.ContainsDrawnSprites(pack) && (type is null || type.IsAssignableFrom(typeof(Sprite))) && Sprites.Find(name) is not null)
            return AssetFile.Create(name, "drawn", name);
        if (rules.GetKind(pack, name) is { } kind && AssetFile.Create(name, "standin", kind) is var standIn && ZipContent.IsOfType(standIn, type))
            return standIn;
        return pack.StartsWith("ui/") && (type is null || type.IsAssignableFrom(typeof(TreeObject))) && Layouts.GetTemplate(name) is not null
            ? CreateLayout(name) : null;
    }

    public IEnumerable<AssetFile> All
    {
        get
        {
            foreach (var same in Files.Values) foreach (var file in same) yield return file;
            foreach (var name in PackRules.Current.GetNamedAssets(pack).Keys)
                if (!Files.ContainsKey(name) && Find(name, null) is { } found) yield return found;
            if (PackRules.Current.ContainsDrawnSprites(pack)) yield return AssetFile.Create("*", "drawn", "*");
            if (!PackRules.Current.ContainsAllLayouts(pack)) yield break;
            foreach (var name in WindowGenerator.ClassNamesWithFrame) if (!Files.ContainsKey(name)) yield return CreateLayout(name);
        }
    }
}
