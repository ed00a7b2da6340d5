using System.Security.Cryptography;
using System.Text;

namespace Groundwork;

/// <summary>Files that are either the old or the new one, whenever the machine stops.</summary>
public static class SafeFiles
{
    static readonly Lock gate = new();
    static readonly UTF8Encoding utf8 = new(encoderShouldEmitUTF8Identifier: false);

    public static void Write(string path, string text) => Write(path, utf8.GetBytes(text));

    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        path = Path.GetFullPath(path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        lock (gate)
        {
            var beside = path + ".new";
            using (var file = new FileStream(beside, FileMode.Create, FileAccess.Write, FileShare.None))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            Replace(beside, path);
        }
    }

    /// <summary>Puts a finished file into its place in one step, whatever stood there.</summary>
    public static void Replace(string finished, string path) => File.Move(finished, path, overwrite: true);

    /// <summary>Opens a file that others may be reading, writing or replacing.</summary>
    public static FileStream Open(string path) => new(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);

    public static string ReadText(string path)
    {
        using var reader = new StreamReader(Open(path), utf8);
        return reader.ReadToEnd();
    }

    /// <summary>Renames a file that cannot be used, so that its owner may still rescue something. Gives the new name.</summary>
    public static string RenameBroken(string path)
    {
        var aside = $"{path}.damaged-{Clocks.Device:yyyyMMdd-HHmmss}";
        File.Move(path, aside, overwrite: true);
        return aside;
    }

    /// <summary>32 small hexadecimal digits.</summary>
    public static string Md5(string path)
    {
        using var file = Open(path);
        return Convert.ToHexStringLower(MD5.HashData(file));
    }

    public static string Md5(ReadOnlySpan<byte> content) => Convert.ToHexStringLower(MD5.HashData(content));
    public static string Md5OfText(string text) => Md5(utf8.GetBytes(text));

    /// <summary>The lines of a list file. Only CR LF ends a line there: a single LF belongs to the entry.</summary>
    public static string[] ListLines(string text) => text.Split("\r\n", StringSplitOptions.RemoveEmptyEntries);
}
