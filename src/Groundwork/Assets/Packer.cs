using System.IO.Compression;
using System.Text;

namespace Groundwork;

/// <summary>
/// Writes the packs that a shipped program reads, and the version list by which it notices changed ones. As "assets" beside the
/// program, the same folder is all that it needs.
/// </summary>
public static class Packer
{
    /// <summary>What layouts and scenes of all packs name. It is part of the program and never downloaded, so the list leaves it out.</summary>
    static readonly string[] shared = ["package", "ui/look", "models", "machines", "clips", "sounds"];

    /// <summary>Fills a folder with all packs, their manifests, the tables and "AssetsVersion.txt"; gives the number of files.</summary>
    public static int WriteAll(string folder)
    {
        var written = new SortedDictionary<string, string>(StringComparer.Ordinal);
        foreach (var pack in PackRules.Present.All()) Write(pack, new FolderContent(pack).All);
        foreach (var family in PackManifest.Families) Write(PackManifest.PackOf(family), [AssetFile.Of(PackManifest.AssetName, "manifest", PackManifest.Text(family))]);
        foreach (var file in AssetFolder.Files("config").Where(static one => !TableText.IsPart(Path.Combine(StoreRoots.Assets, one))))
        {
            Put(file, TableText.Bytes(Path.Combine(StoreRoots.Assets, file)));
            written[file] = Path.GetExtension(file);
        }
        foreach (var file in shared.SelectMany(one => AssetFolder.Files(one))) Put(file, AssetFolder.Bytes(file));
        var list = new StringBuilder();
        foreach (var (key, ending) in written)
        {
            var path = Path.Combine(folder, key);
            list.Append($"{key}\t{ending}\t{new FileInfo(path).Length}\t{SafeFiles.Md5(path)}\r\n");
        }
        SafeFiles.Write(Path.Combine(folder, "AssetsVersion.txt"), list.ToString());
        return written.Count;

        void Write(string pack, IEnumerable<AssetFile> files)
        {
            var bytes = Zip(files);
            Put(pack, bytes);
            // Players' devices compare only this small file, so it must change with every byte of the pack.
            Put(pack + ".manifest", Encoding.UTF8.GetBytes($"{pack}\n{SafeFiles.Md5(bytes)}\n"));
            (written[pack], written[pack + ".manifest"]) = ("", ".manifest");
        }

        void Put(string key, byte[] bytes)
        {
            var path = Path.Combine(folder, key);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, bytes);
        }
    }

    /// <summary>The same content gives the same bytes, so that nobody downloads what did not change.</summary>
    static byte[] Zip(IEnumerable<AssetFile> files)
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
