using System.Diagnostics;

/// <summary>Runs another program, for the tools of developers.</summary>
[NoScripts]
public static class SystemCMD
{
    /// <summary>What the program complains about, else what it says. Arguments reach it as they are: no shell reads them.</summary>
    public static string RunCmd(string program, params string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo(program, arguments)
        {
            CreateNoWindow = true, UseShellExecute = false, RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        process.StandardInput.Close();
        // Both at once, or a full pipe would stop the program.
        var complaints = process.StandardError.ReadToEndAsync();
        var answer = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return complaints.Result is { Length: > 0 } said ? said : answer;
    }
}
