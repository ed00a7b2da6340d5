namespace Groundwork;

/// <summary>
/// An open asset pack: a shipped ZIP file, or separate files when the program runs from its source folder. Loaded assets are cached until they
/// are unloaded.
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
    public bool Contains(string name, Type? type = null) => !IsDestroyed && content.Find(name, type) is not null;

    internal AssetFile? FindFile(string name, Type type) => IsDestroyed ? null : content.Find(name, type);

    /// <summary>Loads an asset by its exact name and, if given, its type. If that fails, logs the error and returns null.</summary>
    public LiveObject? Load(string name, Type? type = null)
    {
        if (IsDestroyed) { LogBook.Error("Pack {0} is closed; {1} cannot come out of it", FilePath, name); return null; }
        if (content.Find(name, type) is not { } file) { LogBook.Error("Pack {0} holds no {1}{2}", FilePath, type is null ? "" : type.Name + " ", name); return null; }
        return Load(file) is { } asset && (type is null || type.IsInstanceOfType(asset)) ? asset : null;
    }

    public T? Load<T>(string name) where T : LiveObject => (T?)Load(name, typeof(T));

    LiveObject? Load(AssetFile file)
    {
        if (loaded.TryGetValue((file.Name, file.Kind), out var known) && !known.IsDestroyed) return known;
        if (AssetKinds.Read(file) is not { } asset) return null;
        return loaded[(file.Name, file.Kind)] = asset;
    }

    public List<LiveObject> LoadAll() => [.. content.All.Select(Load).OfType<LiveObject>()];

    /// <summary>Loads the asset in one of the next frames, depending on the priority.</summary>
    public PackWork<LiveObject> LoadAsync(string name, Type? type = null) => PackStore.QueueLoad(() => Load(name, type));

    /// <summary>Closes the pack. With <c>withObjects</c> its assets are destroyed as well.</summary>
    public void Unload(bool withObjects)
    {
        if (IsDestroyed) return;
        IsDestroyed = true;
        PackStore.RemoveOpenPack(this);
        if (withObjects) foreach (var asset in loaded.Values) MarkDestroyed(asset);
        loaded.Clear();
    }

    /// <summary>Removes an asset from the cache, so that the next request reads it again.</summary>
    public void Unload(LiveObject asset)
    {
        foreach (var (key, one) in loaded) if (ReferenceEquals(one, asset)) loaded.Remove(key);
        MarkDestroyed(asset);
    }

    /// <summary>Prefabs aren't marked as destroyed, because their copies are still in use.</summary>
    static void MarkDestroyed(LiveObject asset) { if (asset is not TreeObject) asset.IsDestroyed = true; }
}
