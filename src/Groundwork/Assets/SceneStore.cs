namespace Groundwork;

/// <summary>A scene on its way.</summary>
public sealed class SceneWork
{
    /// <summary>0 to 1.</summary>
    public float Progress { get; internal set; }
    public bool Done { get; internal set; }
    public bool Failed { get; internal set; }
}

/// <summary>Opens and leaves scenes. "Empty" is there at once; all others come over some frames out of an open pack.</summary>
public static class SceneStore
{
    public const string Empty = "Empty";
    static readonly Dictionary<string, List<TreeObject>> laidOver = [];
    /// <summary>The scene that shall replace the present one; another that comes later than wanted is not shown.</summary>
    static SceneWork? wanted;

    /// <summary>The scene that replaced the one before.</summary>
    public static string Present { get; private set; } = Empty;
    /// <summary>After a scene's objects have been made.</summary>
    public static event Action<string>? Opened;

    /// <summary>Leaves the present scene: all that did not ask to stay is destroyed, hooks and all.</summary>
    public static void OpenEmpty() => Replace(Empty, null);

    /// <param name="over">Lays the scene over the present one instead of replacing it.</param>
    public static SceneWork Open(string name, bool over = false)
    {
        var work = new SceneWork();
        if (!over) wanted = work;
        if (name == Empty && !over) { OpenEmpty(); (work.Progress, work.Done) = (1, true); return work; }
        PackStore.Queue<object>(() =>
        {
            if (Find(name) is not { } file || Begin(file) is not { } scene)
            {
                (work.Failed, work.Done) = (true, true);
                LogBook.Error("No open pack holds the scene {0}", name);
                return null;
            }
            // Without a window the clock may run faster than land grows, and nobody minds a long frame.
            if (WindowHost.Current is null)
            {
                try { scene.Grow(); }
                catch (Exception failure) { LogBook.Exception(failure, $"Scene {name}"); }
                End(work, scene, over);
                return null;
            }
            work.Progress = .2f;
            Background.Run(scene.Grow, () => MainThread.Post(() => End(work, scene, over)));
            return null;
        });
        return work;
    }

    static SceneAsset? Begin(AssetFile file)
    {
        try { return file.Kind == "scene" ? SceneAsset.Begin(file) : (SceneAsset?)AssetKinds.Read(file); }
        catch (Exception failure) { LogBook.Exception(failure, $"Scene {file.Name}"); return null; }
    }

    static void End(SceneWork work, SceneAsset scene, bool over)
    {
        if (!over && work != wanted) { (work.Failed, work.Done) = (true, true); return; }
        scene.Settle();
        if (over) laidOver[scene.Name] = scene.Build(); else Replace(scene.Name, scene);
        (work.Progress, work.Done) = (1, true);
        Signals.RaiseEach(Opened, scene.Name);
    }

    /// <summary>Takes away a scene that was laid over.</summary>
    public static SceneWork Remove(string name)
    {
        var work = new SceneWork();
        PackStore.Queue<object>(() =>
        {
            if (laidOver.Remove(name, out var objects)) foreach (var one in objects) one.DestroyNow(); else work.Failed = true;
            (work.Progress, work.Done) = (1, true);
            return null;
        });
        return work;
    }

    static void Replace(string name, SceneAsset? scene)
    {
        TreeRoots.Clear();
        laidOver.Clear();
        Present = name;
        scene?.Build();
    }

    internal static AssetFile? Find(string name)
    {
        foreach (var pack in PackStore.All) if (pack.FileOf(name, typeof(SceneAsset)) is { } packed) return packed;
        var file = AssetFolder.Files("scenes", ".xml").FirstOrDefault(one => Path.GetFileNameWithoutExtension(one) == name);
        return file is null ? null : new(name, "scene", () => AssetFolder.Bytes(file));
    }
}
