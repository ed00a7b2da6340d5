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
        if (name == Empty && !over) { OpenEmpty(); (work.Progress, work.Done) = (1, true); return work; }
        PackStore.Queue(() =>
        {
            work.Progress = .3f;
            var scene = Find(name);
            work.Progress = .6f;
            PackStore.Queue<object>(() =>
            {
                if (scene is null) { work.Failed = true; LogBook.Error("No open pack holds the scene {0}", name); }
                else if (over) laidOver[name] = Make(scene);
                else Replace(name, scene);
                (work.Progress, work.Done) = (1, true);
                if (scene is not null) Signals.RaiseEach(Opened, name);
                return null;
            });
            return scene;
        });
        return work;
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
        if (scene is not null) Make(scene);
    }

    static List<TreeObject> Make(SceneAsset scene) => scene.Build();

    static SceneAsset? Find(string name)
    {
        foreach (var pack in PackStore.All.ToArray()) if (pack.Holds(name, typeof(SceneAsset))) return pack.Load<SceneAsset>(name);
        var file = AssetFolder.Files("scenes", ".xml").FirstOrDefault(one => Path.GetFileNameWithoutExtension(one) == name);
        return file is null ? null : (SceneAsset?)AssetKinds.Read(new(name, "scene", () => AssetFolder.Bytes(file)));
    }
}
