/// <summary>
/// Log for developers, with a switch for each level and one for network messages. All of it is off for players. Errors that must always be logged
/// go to <see cref="LogBook"/> directly.
/// </summary>
public static class DebugEx
{
    public static bool EnableLog = true, EnableLogWarning = true, EnableLogError = true, EnableNetLog = true;

    public static void Log(object? message) { if (EnableLog) LogBook.Info(message); }
    public static void LogFormat(string format, params object?[] values) { if (EnableLog) LogBook.Info(format, values); }
    public static void LogWarning(object? message) { if (EnableLogWarning) LogBook.Warning(message); }
    public static void LogWarningFormat(string format, params object?[] values) { if (EnableLogWarning) LogBook.Warning(format, values); }
    public static void LogError(object? message) { if (EnableLogError) LogBook.Error(message); }
    public static void LogErrorFormat(string format, params object?[] values) { if (EnableLogError) LogBook.Error(format, values); }
    [PublicApi] public static void NetLog(object? message) { if (EnableNetLog) LogBook.Info(message); }
    public static void NetLogFormat(string format, params object?[] values) { if (EnableNetLog) LogBook.Info(format, values); }
}
