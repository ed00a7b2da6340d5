using System.Xml.Linq;

namespace Groundwork;

/// <summary>The readable assets of the program, by paths with "/" below assets/.</summary>
public static class AssetFolder
{
    /// <summary>Files of a folder and all below it, in the order of their names.</summary>
    public static IEnumerable<string> Files(string folder, string ending = "")
    {
        var root = StoreRoots.Assets;
        var at = Path.Combine(root, folder);
        return !Directory.Exists(at) ? [] : Directory.EnumerateFiles(at, "*" + ending, SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(root, file).Replace('\\', '/')).Order(StringComparer.Ordinal);
    }

    /// <summary>Files that are found by their bare names, in whatever folder they stand. Only one can have a name.</summary>
    internal static Dictionary<string, string> ByName(IEnumerable<string> files) => files.GroupBy(file => Path.GetFileNameWithoutExtension(file)).ToDictionary(same => same.Key, same =>
    {
        if (same.Count() > 1) LogBook.Error("Two files have one name: {0}", string.Join(", ", same));
        return same.First();
    });

    public static bool Has(string file) => File.Exists(Path.Combine(StoreRoots.Assets, file));
    public static byte[] Bytes(string file) => File.ReadAllBytes(Path.Combine(StoreRoots.Assets, file));
    public static XElement Xml(string file) => XElement.Load(Path.Combine(StoreRoots.Assets, file));

    /// <summary>One damaged file costs what is in it and a line in the log, not the start of the program.</summary>
    internal static T Guarded<T>(string file, Func<string, T> read, T otherwise)
    {
        try { return read(file); }
        catch (Exception failure)
        {
            LogBook.Error("{0} can't be read: {1}", file, failure.Message);
            return otherwise;
        }
    }

    /// <summary>
    /// A record that may go on in a folder of its name, a file for each feature: "data/builtin/WindowConfig/Draws.xml" adds to the lists of
    /// "data/builtin/WindowConfig.xml".
    /// </summary>
    public static XElement Joined(string file)
    {
        var whole = Xml(file);
        foreach (var more in Files(Path.ChangeExtension(file, null), ".xml").SelectMany(static part => Guarded(part, static one => Xml(one).Elements(), [])))
            if (whole.Element(more.Name) is { } list) list.Add(more.Elements()); else whole.Add(more);
        return whole;
    }

    /// <summary>Lines of a name and what it stands for. One that says nothing, or a name again, is told and left out.</summary>
    internal static Dictionary<string, T> Named<T>(string file, Func<string, T> read, StringComparer? comparer = null)
    {
        var found = new Dictionary<string, T>(comparer);
        foreach (var line in Lines(file))
        {
            var parts = line.Split((char[]?)null, 2, StringSplitOptions.RemoveEmptyEntries);
            try { found.Add(parts[0], read(parts[1].Trim())); }
            catch (Exception failure) { LogBook.Error("{0}, \"{1}\": {2}", file, line, failure.Message); }
        }
        return found;
    }

    /// <summary>The lines that say something: no blank ones, none that begin with "#". No file, no lines.</summary>
    public static IEnumerable<string> Lines(string file) => !Has(file) ? [] :
        File.ReadLines(Path.Combine(StoreRoots.Assets, file)).Select(line => line.Trim()).Where(line => line != "" && line[0] != '#');
}
