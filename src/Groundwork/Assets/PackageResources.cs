namespace Groundwork;

/// <summary>
/// Assets that belong to the program and aren't in any pack, by name: "VersionConfig", "Config/AuditTime". Their files are in assets/package.
/// </summary>
public static class PackageResources
{
    static readonly Dictionary<string, LiveObject?> loaded = [];

    /// <summary>Returns null if there is no such asset. That is not an error, because some only exist in test builds.</summary>
    public static T? Load<T>(string name) where T : LiveObject
    {
        if (!loaded.TryGetValue(name, out var found) || found is { IsDestroyed: true }) loaded[name] = found = Read(name);
        return found as T;
    }

    public static string? Text(string name) => Load<PlainText>(name)?.Text;

    static LiveObject? Read(string name)
    {
        if (StoreRoots.Combine("package", name) is null) return null;
        foreach (var (ending, kind) in (ReadOnlySpan<(string, string)>)[(".xml", "data"), (".txt", "text"), (".json", "text")])
            if (AssetFolder.Has($"package/{name}{ending}"))
                return AssetKinds.Read(new(Path.GetFileName(name), kind, () => AssetFolder.ReadBytes($"package/{name}{ending}")));
        return null;
    }
}
