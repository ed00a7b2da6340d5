namespace Groundwork;

/// <summary>
/// An open pack of assets: a shipped ZIP file, or the readable files that would go into it when the program runs from its
/// sources. What was loaded once is given again until it is unloaded.
/// </summary>
public sealed class PackFile : LiveObject
{
    readonly IPackContent content;
    readonly Dictionary<(string Name, string Kind), LiveObject> loaded = [];

    internal PackFile(string path, IPackContent content)
    {
        FilePath = path;
        Name = Path.GetFileName(path);
        this.content = content;
    }

    public string FilePath { get; }
    public bool Holds(string name, Type? type = null) => !Gone && content.Find(name, type) is not null;

    internal AssetFile? FileOf(string name, Type type) => Gone ? null : content.Find(name, type);

    /// <summary>The asset of that exact name and, if told, of that type; none after one error line.</summary>
    public LiveObject? Load(string name, Type? type = null)
    {
        if (Gone) { LogBook.Error("Pack {0} is closed; {1} cannot come out of it", FilePath, name); return null; }
        if (content.Find(name, type) is not { } file) { LogBook.Error("Pack {0} holds no {1}{2}", FilePath, type is null ? "" : type.Name + " ", name); return null; }
        return Load(file) is { } asset && (type is null || type.IsInstanceOfType(asset)) ? asset : null;
    }

    public T? Load<T>(string name) where T : LiveObject => (T?)Load(name, typeof(T));

    LiveObject? Load(AssetFile file)
    {
        if (loaded.TryGetValue((file.Name, file.Kind), out var known) && !known.Gone) return known;
        if (AssetKinds.Read(file) is not { } asset) return null;
        return loaded[(file.Name, file.Kind)] = asset;
    }

    public List<LiveObject> LoadAll() => [.. content.All.Select(Load).OfType<LiveObject>()];

    /// <summary>Loads in one of the next frames, as the priority allows.</summary>
    public PackWork<LiveObject> LoadAsync(string name, Type? type = null) => PackStore.Queue(() => Load(name, type));

    /// <summary>Closes the pack; with its objects, these read as absent everywhere.</summary>
    public void Unload(bool withObjects)
    {
        if (Gone) return;
        Gone = true;
        PackStore.Closed(this);
        if (withObjects) foreach (var asset in loaded.Values) Bury(asset);
        loaded.Clear();
    }

    /// <summary>Takes an asset out of memory; the next request reads it again.</summary>
    public void Unload(LiveObject asset)
    {
        foreach (var (key, one) in loaded) if (ReferenceEquals(one, asset)) loaded.Remove(key);
        Bury(asset);
    }

    /// <summary>Templates are only forgotten: the objects copied from them live on.</summary>
    static void Bury(LiveObject asset) { if (asset is not TreeObject) asset.Gone = true; }
}
