using System.Text;

namespace Groundwork;

/// <summary>
/// A table's text. It may go on in a folder of its name, a file for each feature with nothing but rows: "config/Language/Guilds.txt"
/// belongs to "config/Language.txt". The packer joins them, so players have one file.
/// </summary>
public static class TableText
{
    /// <summary>All lines, those with the names of the columns first.</summary>
    public static string[] Lines(string path) => Parts(path) is { Length: > 0 } parts ? [.. parts.Prepend(path).SelectMany(File.ReadLines)] : File.ReadAllLines(path);

    static string[] Parts(string path)
    {
        var folder = Path.ChangeExtension(path, null);
        return Directory.Exists(folder) ? [.. Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal)] : [];
    }

    /// <summary>Whether the file only goes on with a table, which is packed with it.</summary>
    internal static bool IsPart(string path) => File.Exists(Path.GetDirectoryName(path) + ".txt");

    internal static byte[] Bytes(string path) => Parts(path).Length == 0 ? File.ReadAllBytes(path) : Encoding.UTF8.GetBytes(string.Join('\n', Lines(path)) + '\n');
}
