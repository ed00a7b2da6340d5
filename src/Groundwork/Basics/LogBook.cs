namespace Groundwork;

public enum LogKind { Error, Assert, Warning, Log, Exception }

/// <summary>The program's log. Listeners are called on the thread that writes the entry.</summary>
public static class LogBook
{
    static readonly Lock gate = new();
    static Action<string, string, LogKind>[] listeners = [];
    static readonly Dictionary<string, int> failures = [];
    static StreamWriter? file;
    /// <summary>The first lines of the program, until it opens a log file.</summary>
    static readonly List<string> firstLines = [];
    const int MaxFirstLines = 100;

    static LogBook() => AppDomain.CurrentDomain.ProcessExit += static (_, _) => { lock (gate) TryWrite(file, null, flushes: true); };

    public static bool WritesToConsole { get; set; } = true;

    public static void Info(object? message) => Write(LogKind.Log, $"{message}", "");
    public static void Info(string format, params object?[] values) => Write(LogKind.Log, Texts.Format(format, values), "");
    public static void Warning(object? message) => Write(LogKind.Warning, $"{message}", "");
    public static void Warning(string format, params object?[] values) => Write(LogKind.Warning, Texts.Format(format, values), "");
    public static void Error(object? message) => Write(LogKind.Error, $"{message}", Environment.StackTrace);
    public static void Error(string format, params object?[] values) => Write(LogKind.Error, Texts.Format(format, values), Environment.StackTrace);

    /// <summary>
    /// Logs an exception with its stack trace. A repeated exception is only logged the 1st, 10th, 100th time and so on, because it may occur in
    /// every frame.
    /// </summary>
    public static void Exception(Exception failure, string where = "")
    {
        var message = (where == "" ? "" : where + ": ") + failure.GetType().Name + ": " + failure.Message;
        int times = Count(message);
        if (times == 1) Write(LogKind.Exception, message, failure.ToString());
        else if ($"{times}".TrimEnd('0') == "1") Write(LogKind.Exception, $"{message} ({times} times)", failure.ToString());
    }

    static int Count(string message)
    {
        lock (gate)
        {
            if (failures.Count > 1000) failures.Clear();
            return failures[message] = failures.GetValueOrDefault(message) + 1;
        }
    }

    public static void AddListener(Action<string, string, LogKind> listener) { lock (gate) listeners = [.. listeners, listener]; }
    public static void RemoveListener(Action<string, string, LogKind> listener) { lock (gate) listeners = [.. listeners.Where(one => one != listener)]; }

    /// <summary>From now on also writes the log to this file. If that isn't possible, says so on the console.</summary>
    /// <param name="earlier">Keeps the log of the last run under this name. It may tell why that run has ended.</param>
    [HiddenFromLua] public static void WriteToFile(string path, string? earlier = null)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            if (earlier is not null && File.Exists(path)) SafeFiles.Replace(path, earlier);
            var next = new StreamWriter(new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete));
            lock (gate)
            {
                file?.Dispose();
                file = next;
                foreach (string line in firstLines) TryWrite(file, line, flushes: false);
                firstLines.Clear();
            }
        }
        catch (Exception failure) { Exception(failure, "Log file"); }
    }

    static void Write(LogKind kind, string message, string stack)
    {
        Action<string, string, LogKind>[] listenersToCall;
        lock (gate)
        {
            listenersToCall = listeners;
            var line = $"{DateTime.Now:HH:mm:ss.fff} {kind} {message}{(kind == LogKind.Exception ? "\n" + stack : "")}";
            if (WritesToConsole) TryWrite(kind is LogKind.Log or LogKind.Warning ? Console.Out : Console.Error, line, flushes: false);
            if (file is null && firstLines.Count < MaxFirstLines) firstLines.Add(line);
            TryWrite(file, line, flushes: kind is not LogKind.Log);
        }
        foreach (var listener in listenersToCall)
            try { listener(message, stack, kind); }
            catch (Exception failure) { TryWrite(Console.Error, $"Log listener: {failure.Message}", flushes: false); }
    }

    /// <summary>If the disk is full, lines get lost until there is space again. An exception here would end the game.</summary>
    static void TryWrite(TextWriter? writer, string? line, bool flushes)
    {
        try
        {
            if (line is not null) writer?.WriteLine(line);
            if (flushes) writer?.Flush();
        }
        catch (IOException) { /* can't be logged */ }
    }
}
