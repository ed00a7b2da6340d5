using System.Diagnostics;

namespace Groundwork;

/// <summary>An operation that takes several frames. Check <see cref="Done"/> once per frame.</summary>
public sealed class PackWork<T> where T : class
{
    public bool Done { get; private set; }
    /// <summary>Null if the operation failed.</summary>
    public T? Result { get; private set; }
    internal void End(T? result) => (Result, Done) = (result, true);
}

/// <summary>How much time of each frame background loading may take.</summary>
public enum LoadPriority { Low, BelowNormal, Normal, High }

/// <summary>All open packs, and the queue of assets to load.</summary>
public static class PackStore
{
    static readonly Dictionary<string, PackFile> open = [];
    static readonly Dictionary<string, PackWork<PackFile>> packsBeingOpened = [];
    static readonly Queue<Action> queue = new();

    static PackStore() => FrameLoop.AddService(Phase.Clocks, LoadQueued);

    /// <summary>Checks whether a pack's file is undamaged. Called on the thread that reads the file.</summary>
    public static Func<string, byte[], bool> IsUndamaged { get; set; } = static (_, _) => true;

    public static LoadPriority Priority { get; set; } = LoadPriority.BelowNormal;
    public static IEnumerable<PackFile> All => open.Values;

    /// <summary>Opens a pack, or returns it if it is open. If that fails, logs the error and returns null.</summary>
    public static PackFile? Open(string path)
    {
        path = Path.GetFullPath(path);
        if (open.TryGetValue(path, out var known)) return known;
        try { return AddOpenPack(path, OpenContent(path)); }
        catch (Exception failure) when (failure is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            LogBook.Error("Pack {0}: {1}", path, failure.Message);
            return null;
        }
    }

    /// <summary>Opens a pack on another thread. If <see cref="Open"/> is called for it in the meantime, that pack is used.</summary>
    public static PackWork<PackFile> OpenAsync(string path)
    {
        path = Path.GetFullPath(path);
        if (packsBeingOpened.TryGetValue(path, out var pending)) return pending;
        var work = new PackWork<PackFile>();
        // Only ZIP files take time to read. Separate files are read one by one later.
        if (open.TryGetValue(path, out var known) || !File.Exists(path)) { work.End(known ?? Open(path)); return work; }
        packsBeingOpened[path] = work;
        IPackContent? content = null;
        string? problem = null;
        Background.Run(() =>
        {
            try { content = OpenContent(path); }
            catch (Exception failure) { problem = failure.Message; }
        }, () => MainThread.Post(() =>
        {
            packsBeingOpened.Remove(path);
            if (!open.TryGetValue(path, out var already) && content is null) LogBook.Error("Pack {0}: {1}", path, problem);
            work.End(already ?? (content is null ? null : AddOpenPack(path, content)));
        }));
        return work;
    }

    static PackFile AddOpenPack(string path, IPackContent content) => open[path] = new(path, content);
    internal static void RemoveOpenPack(PackFile pack) => open.Remove(pack.FilePath);

    static IPackContent OpenContent(string path)
    {
        if (File.Exists(path))
            return File.ReadAllBytes(path) is var bytes && IsUndamaged(path, bytes) ? new ZipContent(bytes)
                : throw new InvalidDataException("the file is damaged");
        if (GetPackName(path) is { } key)
        {
            if (PackManifest.Open(key) is { } manifest) return manifest;
            if (PackRules.Current.Exists(key)) return new FolderContent(key);
        }
        throw new FileNotFoundException("there is no such pack");
    }

    /// <summary>Name of the pack, if the path refers to separate files and not to a ZIP file.</summary>
    static string? GetPackName(string path)
    {
        foreach (var root in (string[])[Path.Combine(StoreRoots.Streaming, "android"), StoreRoots.Assets])
            if (path.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal))
                return path[(root.Length + 1)..].Replace('\\', '/').ToLowerInvariant();
        return null;
    }

    internal static PackWork<T> QueueLoad<T>(Func<T?> load) where T : class
    {
        var work = new PackWork<T>();
        queue.Enqueue(() =>
        {
            T? result = null;
            try { result = load(); }
            catch (Exception failure) { LogBook.Exception(failure, "A load in the background"); }
            work.End(result);
        });
        return work;
    }

    /// <summary>Loads at least one asset per frame, and more as long as the time limit allows.</summary>
    static void LoadQueued()
    {
        if (queue.Count == 0) return;
        // Without a window there is no time limit, because long frames don't matter.
        double allowed = WindowHost.Current is null ? double.MaxValue
            : Priority switch { LoadPriority.Low => 1, LoadPriority.BelowNormal => 4, LoadPriority.Normal => 10, _ => double.MaxValue };
        long start = Stopwatch.GetTimestamp();
        do queue.Dequeue()(); while (queue.Count > 0 && Stopwatch.GetElapsedTime(start).TotalMilliseconds < allowed);
    }

    /// <summary>Runs the garbage collector. Done when that has finished.</summary>
    public static PackWork<object> FreeUnused()
    {
        var work = new PackWork<object>();
        // Without a window, frames may run faster than the other thread.
        if (WindowHost.Current is null) { work.End(work); return work; }
        Background.Run(() => GC.Collect(2, GCCollectionMode.Default, blocking: false), () => MainThread.Post(() => work.End(work)));
        return work;
    }
}
