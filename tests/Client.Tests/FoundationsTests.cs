using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Text.RegularExpressions;

namespace Client.Tests;

/// <summary>
/// Core, Config, Net and Assets are used by all features, so they must not refer to any. A feature subscribes to their events instead.
/// </summary>
public partial class FoundationsTests
{
    static readonly string[] foundations = ["Core", "Config", "Net", "Assets"];

    /// <summary>Exceptions: classes that may refer to features.</summary>
    static readonly HashSet<string> exceptions =
    [
        "GameNetSystem",  // a disconnect leads back to the login
        "AssetVersionUtility",  // downloads are shown by the window that displays their progress
        "AssetBundleUtility", "InstanceResourcesLoader", "Language", "ConfigParse",
        "VersionConfig", "DeviceUtility",  // the platform can override their values
    ];

    static readonly string source = Path.Combine(StoreRoots.Assets, "..", "src", "Client");

    [GeneratedRegex(@"^\s*(?:\[.*\] )?(?:(?:public|internal|sealed|static|abstract|partial|readonly|file) )*(?:class|struct|record|record struct|interface|enum) (\w+)", RegexOptions.Multiline)]
    private static partial Regex TypeDeclaration { get; }

    static string FolderOf(string file) => file.Replace('\\', '/').Split("/src/Client/")[^1].Split('/')[0];

    /// <summary>The folders that contain a part of each class.</summary>
    static ILookup<string, string> FoldersOfClasses() => Directory.EnumerateFiles(source, "*.cs", SearchOption.AllDirectories)
        .SelectMany(static file => TypeDeclaration.Matches(File.ReadAllText(file))
        .Select(one => (Name: one.Groups[1].Value, Folder: FolderOf(Path.GetFullPath(file)))))
        .ToLookup(static one => one.Name, static one => one.Folder);

    /// <summary>The folder in which each method is written, by its metadata token.</summary>
    static Dictionary<int, string> FoldersOfMethods(Assembly game)
    {
        using var file = File.OpenRead(Path.ChangeExtension(game.Location, ".pdb"));
        using var provider = MetadataReaderProvider.FromPortablePdbStream(file);
        var reader = provider.GetMetadataReader();
        return reader.MethodDebugInformation.Select(handle =>
            (Token: MetadataTokens.GetToken(handle.ToDefinitionHandle()), reader.GetMethodDebugInformation(handle).Document))
            .Where(static one => !one.Document.IsNil)
            .ToDictionary(static one => one.Token, one => FolderOf(reader.GetString(reader.GetDocument(one.Document).Name)));
    }

    [Fact]
    public void Foundations_refer_to_no_feature()
    {
        var (homes, written, game) = (FoldersOfClasses(), FoldersOfMethods(typeof(Launch).Assembly), typeof(Launch).Assembly);
        var known = from type in game.GetTypes()
                    from method in Instructions.Methods(type)
                    where !exceptions.Contains(Outermost(type).Name) && written.TryGetValue(method.MetadataToken, out var folder)
                        && foundations.Contains(folder)
                    from used in Instructions.GetUsedMembers(method)
                    let other = Outermost(used as Type ?? used.DeclaringType!)
                    where other.Assembly == game && homes[other.Name.Split('`')[0]] is var its && its.Any() && !its.Any(foundations.Contains)
                    let user = Outermost(type).Name.Split('`')[0]
                    select $"{user} uses {other.Name}, which belongs to a feature. Let that feature subscribe to an event";
        Faults.AssertNone(known.Order());
    }

    static Type Outermost(Type type) { while (type.DeclaringType is { } home) type = home; return type; }
}
