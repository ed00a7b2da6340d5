using System.IO.Compression;

namespace Client.Tests.Assets;

/// <summary>The asset folder of a phone, with packs that the test writes. Only inside <see cref="Fresh"/>.</summary>
static class Store
{
    /// <summary>Writes a pack with these files (named "name.kind") and returns its path.</summary>
    internal static string WritePack(string key, params (string Name, string Text)[] files)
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

    /// <summary>Writes the list of packs and their dependencies. Each line is a pack and the packs it needs, separated by blanks.</summary>
    internal static void WriteManifest(string kind, params string[] lines) =>
        WritePack(kind + "_assetbundle", ("AssetBundleManifest.manifest", string.Join('\n', lines).Replace(' ', '\t')));

    internal static void WriteFile(string key, string text) => SafeFiles.Write(Path.Combine(StoreRoots.Persistent, key), text);

    /// <summary>Writes a table for the test. The game's own tables can't be found any more afterwards.</summary>
    internal static void WriteTable(string name, params IEnumerable<string> rows)
    {
        StoreRoots.Assets = StoreRoots.Persistent;
        WriteFile($"config/{name}.txt", "\uFEFFa\tb\n\n\n" + string.Join("\r\n", rows));
    }
}
