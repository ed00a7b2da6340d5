using System.IO.Compression;

namespace Client.Tests.Assets;

/// <summary>A phone's store with packs of its own. Inside <see cref="Fresh"/> only.</summary>
static class Store
{
    /// <summary>Files "name.kind" with their texts.</summary>
    internal static string Pack(string key, params (string Name, string Text)[] files)
    {
        DeviceFacts.Identity = PlatformIdentity.Android;
        var path = Path.Combine(StoreRoots.Persistent, key);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var zip = new ZipArchive(File.Create(path), ZipArchiveMode.Create);
        foreach (var (name, text) in files)
        {
            using var file = new StreamWriter(zip.CreateEntry(name).Open());
            file.Write(text);
        }
        return path;
    }

    /// <summary>Each line: a pack and what it needs, with blanks between them.</summary>
    internal static void Manifest(string kind, params string[] lines) => Pack(kind + "_assetbundle", ("AssetBundleManifest.manifest", string.Join('\n', lines).Replace(' ', '\t')));

    internal static void Put(string key, string text) => SafeFiles.Write(Path.Combine(StoreRoots.Persistent, key), text);

    /// <summary>A table of the test's own; the game's are out of sight from then on.</summary>
    internal static void Table(string name, params IEnumerable<string> rows)
    {
        StoreRoots.Assets = StoreRoots.Persistent;
        Put($"config/{name}.txt", "\uFEFFa\tb\n\n\n" + string.Join("\r\n", rows));
    }
}
