using System.Text;

namespace Groundwork;

/// <summary>
/// Reads the text of a table. Features can add rows to a table in a folder of its name: "config/Language/Guilds.txt" belongs to
/// "config/Language.txt". In shipped packs they are one file.
/// </summary>
public static class TableText
{
    /// <summary>All lines, starting with the header.</summary>
    public static string[] ReadLines(string path) =>
        FindParts(path) is { Length: > 0 } parts ? [.. parts.Prepend(path).SelectMany(File.ReadLines)] : File.ReadAllLines(path);

    static string[] FindParts(string path)
    {
        var folder = Path.ChangeExtension(path, null);
        return Directory.Exists(folder) ? [.. Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal)] : [];
    }

    /// <summary>True if the file only adds rows to another table.</summary>
    public static bool IsPart(string path) => File.Exists(Path.GetDirectoryName(path) + ".txt");

    /// <summary>Content of a file. That of a table includes the rows of its parts.</summary>
    public static byte[] ReadBytes(string path) =>
        FindParts(path).Length == 0 ? File.ReadAllBytes(path) : Encoding.UTF8.GetBytes(string.Join('\n', ReadLines(path)) + '\n');
}
