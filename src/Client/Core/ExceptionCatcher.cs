/// <summary>Where serious faults are reported. No collector stands behind it: the log has them already.</summary>
public static class ExceptionCatcher
{
    public static void Init() { }
    public static void Catch() { }
    public static void Abort() { }
    public static void ReportException(string title, Exception? exception) { }
    public static void ReportException(string title, string? message) { }
}
