namespace Groundwork;

/// <summary>The folders of the program's own files and of the files that it writes.</summary>
public static class StoreRoots
{
    static string? assets, streaming, persistent;

    /// <summary>Name of the player's data folder.</summary>
    public static string Product { get; set; } = "Vexal";

    /// <summary>The folder with the asset files: beside a shipped program, otherwise in the source folder.</summary>
    public static string Assets
    {
        get => assets ??= FindAssets();
        set => (assets, streaming) = (Path.GetFullPath(value), null);
    }

    static string FindAssets()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "assets", "ui", "look"))) return Path.Combine(folder.FullName, "assets");
        LogBook.Error("The folder assets/ is neither beside the program nor above it");
        return Path.Combine(AppContext.BaseDirectory, "assets");
    }

    /// <summary>
    /// The read-only folder with the packs. It has a subfolder for each platform; this game uses "android". When the program runs from its
    /// sources, that subfolder is a link to the asset files. On Windows it is missing then, because only administrators may create links.
    /// </summary>
    public static string Streaming
    {
        get => streaming ??= CreateLink();
        set => streaming = Path.GetFullPath(value);
    }

    /// <summary>The folder of the files that were installed with the game: its subfolder of the packs, or the asset files if there is none.</summary>
    public static string Package => Path.Combine(Streaming, "android") is var packs && Directory.Exists(packs) ? packs : Assets;

    static string CreateLink()
    {
        var packed = Path.Combine(AppContext.BaseDirectory, "streaming");
        if (Directory.Exists(packed)) return packed;
        var above = Path.GetDirectoryName(Assets)!;
        foreach (var folder in (string[])[Path.Combine(above, "artifacts", "streaming"), Path.Combine(Persistent, "streaming")])
            try
            {
                var link = new DirectoryInfo(Path.Combine(folder, "android"));
                if (link.Exists && link.ResolveLinkTarget(true)?.FullName == Assets) return folder;
                Directory.CreateDirectory(folder);
                if (link.LinkTarget is not null) link.Delete();
                if (!link.Exists && !OperatingSystem.IsWindows()) Directory.CreateSymbolicLink(link.FullName, Assets);
                return folder;
            }
            catch (IOException) when (Directory.Exists(Path.Combine(folder, "android", "ui"))) { return folder; }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                LogBook.Warning("{0}: {1}", folder, failure.Message);
            }
        return above;
    }

    /// <summary>The player's data folder: settings, downloads, logs.</summary>
    public static string Persistent
    {
        get => persistent ??= Path.Combine(FindDataFolder(), Product);
        set => persistent = Path.GetFullPath(value);
    }

    /// <summary>The system's folder for user data. If it isn't writable, a temporary folder.</summary>
    static string FindDataFolder()
    {
        try
        {
            if (Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.Create) is { Length: > 0 } home) return home;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { LogBook.Warning("No home folder: {0}", failure.Message); }
        return Path.GetTempPath();
    }

    /// <summary>False if the player's data can't be saved.</summary>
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

    /// <summary>Combines a folder and a relative path. Returns null if the result would be outside the folder.</summary>
    public static string? Combine(string root, string key)
    {
        if (key == "" || key[0] is '/' or '\\' || key.Contains(':') || key.Contains('\0')) return null;
        if (key.Split('/', '\\') is var parts && parts.All(static part => part is "" or ".") || parts.Contains("..")) return null;
        return Path.Combine(root, key.Replace('\\', '/'));
    }
}
