/// <summary>For debug accounts: collects all log messages, from any thread, and writes them to a file every five minutes.</summary>
[HiddenFromLua]
public class RunTimeExceptionUtility : Singleton<RunTimeExceptionUtility>
{
    static readonly TimeSpan writeInterval = TimeSpan.FromMinutes(5);

    /// <summary>
    /// Guards the list, because messages arrive from any thread while OnPerSecond copies and trims
    /// it.
    /// </summary>
    readonly Lock gate = new();
    readonly List<string> logWriteToFileTemp = [];
    DateTime nextWriteFileTime = Clocks.Now;
    string logFileRoot = "";

    public void Init()
    {
        // Unsubscribing first keeps a repeated Init from registering the handlers twice, which
        // would record each message twice.
        UnInit();
        if (!DebugUtility.debugAccount || GetLogFolder(DeviceFacts.Identity) is not { } folder) return;
        logFileRoot = folder;
        nextWriteFileTime = Clocks.Now + writeInterval;
        GlobalTimeEvent.Instance.secondEvent += OnPerSecond;
        LogBook.AddListener(AddLogRenderer);
    }

    public void UnInit()
    {
        GlobalTimeEvent.Instance.secondEvent -= OnPerSecond;
        LogBook.RemoveListener(AddLogRenderer);
    }

    /// <summary>Only these platforms write such a log.</summary>
    static string? GetLogFolder(PlatformIdentity machine) => machine switch
    {
        PlatformIdentity.Android => Path.GetDirectoryName(StoreRoots.Persistent),
        PlatformIdentity.WindowsEditor => Path.Combine(Path.GetDirectoryName(StoreRoots.Assets)!, "RunTimeLog"),
        _ => null,
    };

    public void AddLogRenderer(string message, string stackTrace, LogKind type)
    {
        // The record brings its own line break and WriteAllLines adds another, so a blank line
        // follows each record in the file.
        var record = $"{Clocks.Now:yyyy-MM-dd HH:mm:ss}--{type}:Thread:{Environment.CurrentManagedThreadId}-{message};{stackTrace}\r\n";
        lock (gate) logWriteToFileTemp.Add(record);
    }

    /// <summary>Messages that can't be written are kept for the next attempt.</summary>
    public void OnPerSecond()
    {
        if (Clocks.Now <= nextWriteFileTime) return;
        // Set before writing, so that a failed write is tried again after five minutes and not
        // every second.
        nextWriteFileTime = Clocks.Now + writeInterval;
        string[] records;
        // Works on a copy, so that threads that log don't wait for the disk.
        lock (gate) records = [.. logWriteToFileTemp];
        if (records.Length == 0) return;
        Directory.CreateDirectory(logFileRoot);
        File.WriteAllLines(Path.Combine(logFileRoot, $"RunTimeLog_{Clocks.Now:yyyy_MM_dd_HH_mm}.txt"), records);
        // Reached only if the write succeeded. It removes just the records that were copied: if 10
        // were written and 2 arrived meanwhile, those 2 stay for the next file.
        lock (gate) logWriteToFileTemp.RemoveRange(0, records.Length);
    }
}
