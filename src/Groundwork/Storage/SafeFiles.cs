using System.Security.Cryptography;
using System.Text;

namespace Groundwork;

/// <summary>Writes files safely: if the computer crashes, either the complete old file or the complete new one remains.</summary>
public static class SafeFiles
{
    static readonly Lock writeLock = new();
    static readonly UTF8Encoding utf8 = new(encoderShouldEmitUTF8Identifier: false);

    /// <param name="earlierPath">If given, the old file is kept under this name.</param>
    public static void Write(string path, string text, string? earlierPath = null) => Write(path, utf8.GetBytes(text), earlierPath);

    public static void Write(string path, ReadOnlySpan<byte> content, string? earlierPath = null)
    {
        path = Path.GetFullPath(path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        lock (writeLock)
        {
            var temporaryPath = path + ".new";
            using (var file = new FileStream(temporaryPath, FileMode.Create, FileAccess.Write, FileShare.None))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            if (earlierPath is not null && File.Exists(path)) TryKeep(path, earlierPath);
            Replace(temporaryPath, path);
        }
    }

    static void TryKeep(string path, string earlierPath)
    {
        try { Replace(path, earlierPath); }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            LogBook.Warning("{0} is not kept as {1}: {2}", path, earlierPath, failure.Message);
        }
    }

    /// <summary>
    /// Replaces a file with a finished one in a single step. On Windows this fails while another program reads the file, for example a virus
    /// scanner, so it is tried again for half a second.
    /// </summary>
    public static void Replace(string finished, string path)
    {
        for (int attempt = 1; ; attempt++)
            try
            {
                File.Move(finished, path, overwrite: true);
                return;
            }
            catch (Exception failure) when (OperatingSystem.IsWindows() && attempt < 20 && failure is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(25);
            }
    }

    /// <summary>Opens a file while other code may be reading, writing or replacing it.</summary>
    public static FileStream Open(string path) => new(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);

    public static string ReadText(string path)
    {
        using var reader = new StreamReader(Open(path), utf8);
        return reader.ReadToEnd();
    }

    /// <summary>Renames an unusable file instead of deleting it, so that its content can still be recovered. Returns the new name.</summary>
    public static string RenameBroken(string path)
    {
        var aside = $"{path}.damaged-{Clocks.Now:yyyyMMdd-HHmmss}";
        File.Move(path, aside, overwrite: true);
        return aside;
    }

    /// <summary>The MD5 digest as 32 lowercase hexadecimal digits.</summary>
    public static string Md5(string path)
    {
        using var file = Open(path);
        return Convert.ToHexStringLower(MD5.HashData(file));
    }

    public static string Md5(ReadOnlySpan<byte> content) => Convert.ToHexStringLower(MD5.HashData(content));
    public static string Md5OfText(string text) => Md5(utf8.GetBytes(text));

    /// <summary>Splits a list file into lines. Only CR LF separates lines; a single LF is part of an entry.</summary>
    public static string[] SplitLines(string text) => text.Split("\r\n", StringSplitOptions.RemoveEmptyEntries);
}
