/// <summary>Crash reports. There is no server for them, so all methods are empty; errors are in the log anyway.</summary>
public static class ExceptionCatcher
{
    public static void Init() { }
    public static void Catch() { }
    [PublicApi] public static void Abort() { }
    public static void ReportException(string title, Exception? exception) { }
    public static void ReportException(string title, string? message) { }
}
