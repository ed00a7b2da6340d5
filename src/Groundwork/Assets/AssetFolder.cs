using System.Xml.Linq;

namespace Groundwork;

/// <summary>Reads the asset files in the folder assets/. Paths are relative to it and use "/".</summary>
public static class AssetFolder
{
    /// <summary>All files in a folder and its subfolders, sorted by path.</summary>
    public static IEnumerable<string> FindFiles(string folder, string ending = "")
    {
        var root = StoreRoots.Assets;
        var path = Path.Combine(root, folder);
        return !Directory.Exists(path) ? [] : Directory.EnumerateFiles(path, "*" + ending, SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(root, file).Replace('\\', '/')).Order(StringComparer.Ordinal);
    }

    /// <summary>The files by name without folder and extension. If several have the same name, only one can be found.</summary>
    internal static Dictionary<string, string> IndexByName(IEnumerable<string> files) =>
        files.GroupBy(file => Path.GetFileNameWithoutExtension(file)).ToDictionary(same => same.Key, same =>
    {
        if (same.Count() > 1) LogBook.Error("Two files have one name: {0}", string.Join(", ", same));
        return same.First();
    });

    public static bool Has(string file) => File.Exists(Path.Combine(StoreRoots.Assets, file));
    public static byte[] ReadBytes(string file) => File.ReadAllBytes(Path.Combine(StoreRoots.Assets, file));
    public static XElement ReadXml(string file) => XElement.Load(Path.Combine(StoreRoots.Assets, file));

    /// <summary>Reads a file. If it is damaged, logs that and returns <c>otherwise</c>, so that the program can still start.</summary>
    internal static T ReadOrDefault<T>(string file, Func<string, T> read, T otherwise)
    {
        try { return read(file); }
        catch (Exception failure)
        {
            LogBook.Error("{0} can't be read: {1}", file, failure.Message);
            return otherwise;
        }
    }

    /// <summary>
    /// Reads an XML file and adds the files of the folder with the same name. Features use this to extend shared lists:
    /// "data/builtin/WindowConfig/Draws.xml" is added to "data/builtin/WindowConfig.xml".
    /// </summary>
    public static XElement ReadWithParts(string file)
    {
        var whole = ReadXml(file);
        foreach (var more in FindFiles(Path.ChangeExtension(file, null), ".xml")
            .SelectMany(static part => ReadOrDefault(part, static one => ReadXml(one).Elements(), [])))
            if (whole.Element(more.Name) is { } list) list.Add(more.Elements()); else whole.Add(more);
        return whole;
    }

    /// <summary>Reads lines that consist of a name and a value. Invalid lines and repeated names are logged and skipped.</summary>
    internal static Dictionary<string, T> ReadDictionary<T>(string file, Func<string, T> read, StringComparer? comparer = null)
    {
        var found = new Dictionary<string, T>(comparer);
        foreach (var line in ReadLines(file))
        {
            var parts = line.Split((char[]?)null, 2, StringSplitOptions.RemoveEmptyEntries);
            try { found.Add(parts[0], read(parts[1].Trim())); }
            catch (Exception failure) { LogBook.Error("{0}, \"{1}\": {2}", file, line, failure.Message); }
        }
        return found;
    }

    /// <summary>The lines without empty ones and comments ("#"). Returns no lines if the file doesn't exist.</summary>
    public static IEnumerable<string> ReadLines(string file) => !Has(file) ? [] :
        File.ReadLines(Path.Combine(StoreRoots.Assets, file)).Select(line => line.Trim()).Where(line => line != "" && line[0] != '#');
}
