using System.Diagnostics;
using System.Text;

namespace Groundwork;

/// <summary>
/// Stores what caused the last crash, so that the player can report it. Contains only the type and place of the error: the message could contain
/// names, paths or keys, and is only in the local log.
/// </summary>
[HiddenFromLua]
public static class CrashReport
{
    /// <summary>The report of the last crash, even if the program ran normally since; null if it never crashed.</summary>
    public static string? Last { get; private set; }

    /// <summary>Reads the report of the last run, and writes to this file if the program crashes from now on.</summary>
    public static void UseFile(string path)
    {
        try { Last = File.Exists(path) ? SafeFiles.ReadText(path) : null; }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { LogBook.Exception(failure, nameof(CrashReport)); }
        AppDomain.CurrentDomain.UnhandledException += (_, end) => { if (end.ExceptionObject is Exception failure) Write(path, failure); };
    }

    internal static void Write(string path, Exception failure)
    {
        LogBook.Exception(failure, "The program ends");
        try { SafeFiles.Write(path, Describe(failure)); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { LogBook.Exception(error, nameof(CrashReport)); }
    }

    static string Describe(Exception failure)
    {
        var text = new StringBuilder($"{DateTime.Now:yyyy-MM-dd HH:mm:ss}\n");
        for (var exception = failure; exception is not null; exception = exception.InnerException)
            text.Append($"{exception.GetType()}\n{new StackTrace(exception, fNeedFileInfo: false)}");
        return text.ToString();
    }
}
