namespace Groundwork;

public enum LogKind { Error, Assert, Warning, Log, Exception }

/// <summary>The program's log. Listeners are called on the thread that writes the entry.</summary>
public static class LogBook
{
    static readonly Lock gate = new();
    static Action<string, string, LogKind>[] listeners = [];
    static readonly Dictionary<string, int> failures = [];
    static StreamWriter? file;

    static LogBook() => AppDomain.CurrentDomain.ProcessExit += static (_, _) => { lock (gate) file?.Flush(); };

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
    [HiddenFromLua] public static void WriteToFile(string path)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            var next = new StreamWriter(new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite));
            lock (gate) { file?.Dispose(); file = next; }
        }
        catch (Exception failure) { Exception(failure, "Log file"); }
    }

    static void Write(LogKind kind, string message, string stack)
    {
        Action<string, string, LogKind>[] told;
        lock (gate)
        {
            told = listeners;
            var line = $"{DateTime.Now:HH:mm:ss.fff} {kind} {message}{(kind == LogKind.Exception ? "\n" + stack : "")}";
            if (WritesToConsole) (kind is LogKind.Log or LogKind.Warning ? Console.Out : Console.Error).WriteLine(line);
            file?.WriteLine(line);
            if (kind is not LogKind.Log) file?.Flush();
        }
        foreach (var listener in told)
            try { listener(message, stack, kind); }
            catch (Exception failure) { Console.Error.WriteLine($"Log listener: {failure.Message}"); }
    }
}
