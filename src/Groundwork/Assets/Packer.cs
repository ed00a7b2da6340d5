using System.IO.Compression;
using System.Text;

namespace Groundwork;

/// <summary>
/// Creates the packs for a shipped program, and the version list by which the program finds changed packs. The output folder is placed beside the
/// program as "assets".
/// </summary>
public static class Packer
{
    /// <summary>Folders that all packs use. They are part of the program and never downloaded, so they aren't in the version list.</summary>
    static readonly string[] sharedFolders = ["package", "ui/look", "models", "machines", "clips", "sounds"];

    /// <summary>Writes all packs, manifests and tables, and "AssetsVersion.txt". Returns the number of files.</summary>
    public static int WriteAll(string folder)
    {
        var written = new SortedDictionary<string, string>(StringComparer.Ordinal);
        foreach (var pack in PackRules.Current.All) WritePack(pack, new FolderContent(pack).All);
        foreach (var family in PackManifest.Families)
            WritePack(PackManifest.GetPackName(family), [AssetFile.Create(PackManifest.AssetName, "manifest", PackManifest.Text(family))]);
        foreach (var file in AssetFolder.FindFiles("config").Where(static one => !TableText.IsPart(Path.Combine(StoreRoots.Assets, one))))
        {
            WriteFile(file, TableText.ReadBytes(Path.Combine(StoreRoots.Assets, file)));
            written[file] = Path.GetExtension(file);
        }
        foreach (var file in sharedFolders.SelectMany(one => AssetFolder.FindFiles(one))) WriteFile(file, AssetFolder.ReadBytes(file));
        if (FontFaces.ReadFile() is { } font) WriteFile(FontFaces.ShippedFile, font);
        var list = new StringBuilder();
        foreach (var (key, ending) in written)
        {
            var path = Path.Combine(folder, key);
            list.Append($"{key}\t{ending}\t{new FileInfo(path).Length}\t{SafeFiles.Md5(path)}\r\n");
        }
        SafeFiles.Write(Path.Combine(folder, "AssetsVersion.txt"), list.ToString());
        return written.Count;

        void WritePack(string pack, IEnumerable<AssetFile> files)
        {
            var bytes = CreateZip(files);
            WriteFile(pack, bytes);
            // Clients only compare this small file, so it must change whenever the pack changes.
            WriteFile(pack + ".manifest", Encoding.UTF8.GetBytes($"{pack}\n{SafeFiles.Md5(bytes)}\n"));
            (written[pack], written[pack + ".manifest"]) = ("", ".manifest");
        }

        void WriteFile(string key, byte[] bytes)
        {
            var path = Path.Combine(folder, key);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, bytes);
        }
    }

    /// <summary>The same content always produces the same bytes, so that players don't download unchanged packs.</summary>
    static byte[] CreateZip(IEnumerable<AssetFile> files)
    {
        var bytes = new MemoryStream();
        using (var archive = new ZipArchive(bytes, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var file in files)
            {
                var entry = archive.CreateEntry($"{file.Name}.{file.Kind}", CompressionLevel.Optimal);
                entry.LastWriteTime = new(2020, 1, 1, 0, 0, 0, TimeSpan.Zero);
                using var to = entry.Open();
                to.Write(file.Bytes);
            }
        return bytes.ToArray();
    }
}
