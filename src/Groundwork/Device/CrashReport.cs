using System.Diagnostics;
using System.Text;

namespace Groundwork;

/// <summary>
/// What ended the program the last time it did not end by itself. Only what failed and where is kept, for anybody to pass on:
/// the words of a failure may name people, their folders and their keys. The log on this machine has those.
/// </summary>
[NoScripts]
public static class CrashReport
{
    /// <summary>None when there was no such end.</summary>
    public static string? Last { get; private set; }

    /// <summary>Reads what stands in the file; what ends the program from now on will stand there.</summary>
    public static void KeepIn(string path)
    {
        try { Last = File.Exists(path) ? SafeFiles.ReadText(path) : null; }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { LogBook.Exception(failure, nameof(CrashReport)); }
        AppDomain.CurrentDomain.UnhandledException += (_, end) => { if (end.ExceptionObject is Exception failure) Write(path, failure); };
    }

    internal static void Write(string path, Exception failure)
    {
        LogBook.Exception(failure, "The program ends");
        try { SafeFiles.Write(path, Describe(failure)); }
        catch (Exception full) when (full is IOException or UnauthorizedAccessException) { LogBook.Exception(full, nameof(CrashReport)); }
    }

    static string Describe(Exception failure)
    {
        var text = new StringBuilder($"{DateTime.Now:yyyy-MM-dd HH:mm:ss}\n");
        for (var one = failure; one is not null; one = one.InnerException) text.Append($"{one.GetType()}\n{new StackTrace(one, fNeedFileInfo: false)}");
        return text.ToString();
    }
}
