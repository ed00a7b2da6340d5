namespace Groundwork;

/// <summary>A scene that is being loaded.</summary>
public sealed class SceneWork
{
    /// <summary>From 0 to 1.</summary>
    public float Progress { get; internal set; }
    public bool Done { get; internal set; }
    public bool Failed { get; internal set; }
}

/// <summary>Loads and unloads scenes. The scene "Empty" opens at once, all others take several frames. Their pack must be open.</summary>
public static class SceneStore
{
    public const string Empty = "Empty";
    static readonly Dictionary<string, List<TreeObject>> additionalScenes = [];
    /// <summary>The last request for a new scene. Earlier requests that finish later are ignored.</summary>
    static SceneWork? lastRequest;

    /// <summary>Name of the current main scene, without the additional ones.</summary>
    public static string Current { get; private set; } = Empty;
    /// <summary>Raised after the objects of a scene were created.</summary>
    public static event Action<string>? Opened;

    /// <summary>Closes the current scene. Destroys all objects except those that are kept between scenes.</summary>
    public static void OpenEmpty() => Replace(Empty, null);

    /// <param name="isAdditional">True to add the scene to the current one instead of replacing it.</param>
    public static SceneWork Open(string name, bool isAdditional = false)
    {
        var work = new SceneWork();
        if (!isAdditional) lastRequest = work;
        if (name == Empty && !isAdditional) { OpenEmpty(); (work.Progress, work.Done) = (1, true); return work; }
        PackStore.QueueLoad<object>(() =>
        {
            if (Find(name) is not { } file || Begin(file) is not { } scene)
            {
                (work.Failed, work.Done) = (true, true);
                LogBook.Error("No open pack holds the scene {0}", name);
                return null;
            }
            // Without a window the scene is built at once: frames may run faster than another thread, and long frames don't matter.
            if (WindowHost.Current is null)
            {
                try { scene.BuildLand(); }
                catch (Exception failure) { LogBook.Exception(failure, $"Scene {name}"); }
                End(work, scene, isAdditional);
                return null;
            }
            work.Progress = .2f;
            Background.Run(scene.BuildLand, () => MainThread.Post(() => End(work, scene, isAdditional)));
            return null;
        });
        return work;
    }

    /// <summary>Reads the scene without its terrain. Returns null if the file can't be read.</summary>
    internal static SceneAsset? Begin(AssetFile file)
    {
        try { return file.Kind == "scene" ? SceneAsset.ReadWithoutLand(file) : (SceneAsset?)AssetKinds.Read(file); }
        catch (Exception failure) { LogBook.Exception(failure, $"Scene {file.Name}"); return null; }
    }

    static void End(SceneWork work, SceneAsset scene, bool isAdditional)
    {
        if (!isAdditional && work != lastRequest) { (work.Failed, work.Done) = (true, true); return; }
        scene.AddLand();
        if (isAdditional) additionalScenes[scene.Name] = scene.Build(); else Replace(scene.Name, scene);
        (work.Progress, work.Done) = (1, true);
        Signals.RaiseEach(Opened, scene.Name);
    }

    /// <summary>Removes an additional scene.</summary>
    public static SceneWork Remove(string name)
    {
        var work = new SceneWork();
        PackStore.QueueLoad<object>(() =>
        {
            if (additionalScenes.Remove(name, out var objects)) foreach (var one in objects) one.DestroyNow(); else work.Failed = true;
            (work.Progress, work.Done) = (1, true);
            return null;
        });
        return work;
    }

    static void Replace(string name, SceneAsset? scene)
    {
        TreeRoots.Clear();
        additionalScenes.Clear();
        Current = name;
        scene?.Build();
    }

    internal static AssetFile? Find(string name)
    {
        foreach (var pack in PackStore.All) if (pack.FindFile(name, typeof(SceneAsset)) is { } packed) return packed;
        var file = AssetFolder.FindFiles("scenes", ".xml").FirstOrDefault(one => Path.GetFileNameWithoutExtension(one) == name);
        return file is null ? null : new(name, "scene", () => AssetFolder.ReadBytes(file));
    }
}
