namespace Groundwork;

/// <summary>The places on the disk: what the program brings along, and what it may write.</summary>
public static class StoreRoots
{
    static string? assets, streaming, persistent;

    /// <summary>Name of the player's data folder.</summary>
    public static string Product { get; set; } = "Vexal";

    /// <summary>
    /// The readable assets: beside the program when it was packed, else the folder of the sources above the build's output.
    /// </summary>
    public static string Assets
    {
        get => assets ??= Search();
        set => (assets, streaming) = (Path.GetFullPath(value), null);
    }

    static string Search()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at is not null; at = at.Parent)
            if (Directory.Exists(Path.Combine(at.FullName, "assets", "ui", "look"))) return Path.Combine(at.FullName, "assets");
        LogBook.Error("The folder assets/ is neither beside the program nor above it");
        return Path.Combine(AppContext.BaseDirectory, "assets");
    }

    /// <summary>
    /// The read-only store in the shape that asset paths expect: a folder for each platform in it, "android" the one of this
    /// game. A packed program has it; run from the sources, the folder is a link to the readable assets.
    /// </summary>
    public static string Streaming
    {
        get => streaming ??= Link();
        set => streaming = Path.GetFullPath(value);
    }

    static string Link()
    {
        var packed = Path.Combine(AppContext.BaseDirectory, "streaming");
        if (Directory.Exists(packed)) return packed;
        var above = Path.GetDirectoryName(Assets)!;
        foreach (var place in (string[])[Path.Combine(above, "artifacts", "streaming"), Path.Combine(Persistent, "streaming")])
            try
            {
                var link = new DirectoryInfo(Path.Combine(place, "android"));
                if (link.Exists && link.ResolveLinkTarget(true)?.FullName == Assets) return place;
                Directory.CreateDirectory(place);
                if (link.LinkTarget is not null) link.Delete();
                if (!link.Exists) Directory.CreateSymbolicLink(link.FullName, Assets);
                return place;
            }
            catch (IOException) when (Directory.Exists(Path.Combine(place, "android", "ui"))) { return place; }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { LogBook.Warning("{0}: {1}", place, failure.Message); }
        return above;
    }

    /// <summary>The player's own folder: settings, downloads, histories.</summary>
    public static string Persistent
    {
        get => persistent ??= Path.Combine(Home(), Product);
        set => persistent = Path.GetFullPath(value);
    }

    /// <summary>Where the system wants a user's data; who has no home that can be written gets a place for the moment.</summary>
    static string Home()
    {
        try
        {
            if (Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create) is { Length: > 0 } home) return home;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { LogBook.Warning("No home folder: {0}", failure.Message); }
        return Path.GetTempPath();
    }

    /// <summary>False where nothing of what the player does would be kept.</summary>
    public static bool IsWritable()
    {
        try
        {
            Directory.CreateDirectory(Persistent);
            File.Create(Path.Combine(Persistent, ".try"), 1, FileOptions.DeleteOnClose).Dispose();
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { return false; }
    }

    /// <summary>A key below a root as a path; null for a key that would lead out of it.</summary>
    public static string? Within(string root, string key)
    {
        if (key == "" || key[0] is '/' or '\\' || key.Contains(':') || key.Contains('\0')) return null;
        if (key.Split('/', '\\') is var parts && parts.All(static part => part is "" or ".") || parts.Contains("..")) return null;
        return Path.Combine(root, key.Replace('\\', '/'));
    }
}
