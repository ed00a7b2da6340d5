using PracticeWorld;

namespace Client.Tests.Starting;

/// <summary>A freshly installed client with few files, and a server that has the rest. Only inside <see cref="Fresh"/>.</summary>
sealed class Newcomer : IDisposable
{
    public readonly PracticeServer World = new(Path.Combine(StoreRoots.Persistent, "world.json"));
    public readonly UITestDriver Play = new();
    public readonly List<string> Errors = [];

    public static string Store => ResourcesPath.Instance.ExternalStorePath;
    public string ServedFolder => World.Web.Files.Folder!;

    public Newcomer()
    {
        LogBook.AddListener((line, _, kind) => { if (kind is not (LogKind.Log or LogKind.Warning)) lock (Errors) Errors.Add(line); });
        DeviceFacts.Reach = Reachability.Local;
        UseOwnFolders();
        World.Web.UseForClient();
    }

    /// <summary>Downloaded files lie beside the installed ones, so each test needs an installation of its own.</summary>
    public static void UseOwnFolders()
    {
        StoreRoots.Streaming = Path.Combine(StoreRoots.Persistent, "program", "streaming");
        Directory.CreateDirectory(StoreRoots.Streaming);
    }

    /// <summary>Puts these files and their list on the server, in place of the game's own.</summary>
    public void Serve(params (string Key, byte[] Content)[] files) => Serve(World, files);

    /// <returns>The file list before it is signed.</returns>
    public static string Serve(PracticeServer world, params (string Key, byte[] Content)[] files)
    {
        var folder = world.Web.Files.Folder = Path.Combine(StoreRoots.Persistent, "served");
        foreach (var (key, content) in files) SafeFiles.Write(Path.Combine(folder, key), content);
        var list = string.Concat(
            files.Select(file => $"{file.Key}\t{Path.GetExtension(file.Key)}\t{file.Content.Length}\t{SafeFiles.Md5(Path.Combine(folder, file.Key))}\r\n"));
        SafeFiles.Write(Path.Combine(folder, "AssetsVersion.txt"), list);
        return list;
    }

    /// <summary>Bytes that no other file contains.</summary>
    public static byte[] Content(int length, int seed)
    {
        var bytes = new byte[length];
        new Random(seed).NextBytes(bytes);
        return bytes;
    }

    public bool HasError(string about) { lock (Errors) return Errors.Exists(line => line.Contains(about)); }
    public string AllErrors { get { lock (Errors) return string.Join('\n', Errors); } }

    public void Dispose() => World.Dispose();
}
