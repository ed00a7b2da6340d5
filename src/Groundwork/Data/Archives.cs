using System.Buffers.Binary;
using SharpCompress.Archives.SevenZip;
using SharpCompress.Compressors.LZMA;
using SharpCompress.Writers.SevenZip;

namespace Groundwork;

/// <summary>Packs and unpacks ".7z" archives and single ".lzma" files. Throws for damaged or unsafe archives.</summary>
public static class Archives
{
    /// <summary>Unpacks all files into the folder. If any path leads outside it, throws before writing the first file.</summary>
    /// <param name="limit">Maximum size of all files together, in bytes.</param>
    public static void Unpack7z(string archive, string folder, long limit)
    {
        using var opened = SevenZipArchive.OpenArchive(archive);
        foreach (var entry in opened.Entries) GetTargetPath(folder, entry.Key);
        using var reader = opened.ExtractAllEntries();
        while (reader.MoveToNextEntry())
        {
            var path = GetTargetPath(folder, reader.Entry.Key);
            Directory.CreateDirectory(reader.Entry.IsDirectory ? path : Path.GetDirectoryName(path)!);
            if (reader.Entry.IsDirectory) continue;
            using var from = reader.OpenEntryStream();
            using var to = File.Create(path);
            limit -= Lzma.Copy(from, to, limit);
        }
    }

    static string GetTargetPath(string folder, string? key) =>
        StoreRoots.Combine(folder, (key ?? "").TrimEnd('/')) ?? throw new InvalidDataException($"'{key}' leads out of the folder");

    /// <summary>Packs all files of a folder with their relative paths.</summary>
    public static void Pack7z(string folder, string archive)
    {
        using var writer = SevenZipWriter.OpenWriter(archive, new SevenZipWriterOptions());
        foreach (var path in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            using var file = SafeFiles.Open(path);
            writer.Write(Path.GetRelativePath(folder, path).Replace('\\', '/'), file, File.GetLastWriteTime(path));
        }
    }

    /// <param name="progress">Called with the bytes read and written so far.</param>
    public static void PackLzma(string from, string to, Action<long, long>? progress = null)
    {
        using var source = SafeFiles.Open(from);
        using var target = File.Create(to);
        var packed = LzmaStream.Create(new LzmaEncoderProperties(eos: false), isLzma2: false, target);
        using (packed)
        {
            Span<byte> size = stackalloc byte[8];
            BinaryPrimitives.WriteInt64LittleEndian(size, source.Length);
            target.Write(packed.Properties);
            target.Write(size);
            Lzma.Copy(source, packed, long.MaxValue, read => progress?.Invoke(read, target.Position));
        }
    }

    public static void UnpackLzma(string from, string to, long limit = long.MaxValue, Action<long, long>? progress = null)
    {
        using var source = SafeFiles.Open(from);
        var header = new byte[Lzma.HeaderLength];
        Span<byte> size = stackalloc byte[8];
        source.ReadExactly(header);
        source.ReadExactly(size);
        using var target = File.Create(to);
        Lzma.Unpack(header, source, BinaryPrimitives.ReadInt64LittleEndian(size), target, limit, progress);
    }
}
