using System.Buffers.Binary;
using SharpCompress.Archives.SevenZip;
using SharpCompress.Compressors.LZMA;
using SharpCompress.Writers.SevenZip;

namespace Groundwork;

/// <summary>".7z" archives with their folders, and single ".lzma" files. Damaged or hostile ones throw.</summary>
public static class Archives
{
    /// <summary>Unpacks everything below the folder. An entry that would lead out of it stops the work before the first file.</summary>
    /// <param name="limit">Most bytes that all files together may have.</param>
    public static void Unpack7z(string archive, string folder, long limit)
    {
        using var opened = SevenZipArchive.OpenArchive(archive);
        foreach (var entry in opened.Entries) Target(folder, entry.Key);
        using var reader = opened.ExtractAllEntries();
        while (reader.MoveToNextEntry())
        {
            var path = Target(folder, reader.Entry.Key);
            Directory.CreateDirectory(reader.Entry.IsDirectory ? path : Path.GetDirectoryName(path)!);
            if (reader.Entry.IsDirectory) continue;
            using var from = reader.OpenEntryStream();
            using var to = File.Create(path);
            limit -= Lzma.Copy(from, to, limit);
        }
    }

    static string Target(string folder, string? key) =>
        StoreRoots.Within(folder, (key ?? "").TrimEnd('/')) ?? throw new InvalidDataException($"'{key}' leads out of the folder");

    /// <summary>Packs all files below a folder, named from there.</summary>
    public static void Pack7z(string folder, string archive)
    {
        using var writer = SevenZipWriter.OpenWriter(archive, new SevenZipWriterOptions());
        foreach (var path in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            using var file = SafeFiles.Open(path);
            writer.Write(Path.GetRelativePath(folder, path).Replace('\\', '/'), file, File.GetLastWriteTime(path));
        }
    }

    /// <param name="progress">Bytes read and written so far.</param>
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
