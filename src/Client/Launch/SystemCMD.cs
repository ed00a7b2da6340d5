using System.Diagnostics;

/// <summary>Runs another program. Only developer tools use it.</summary>
[HiddenFromLua]
public static class SystemCMD
{
    /// <summary>
    /// Returns the program's error output, or its normal output if there are no errors. The arguments are not interpreted by a shell.
    /// </summary>
    public static string RunCmd(string program, params string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo(program, arguments)
        {
            CreateNoWindow = true, UseShellExecute = false, RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        process.StandardInput.Close();
        // Reads both streams at the same time, because a full pipe would block the program.
        var errorOutput = process.StandardError.ReadToEndAsync();
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return errorOutput.Result is { Length: > 0 } errors ? errors : output;
    }
}
