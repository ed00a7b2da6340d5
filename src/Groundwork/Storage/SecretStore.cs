using System.Diagnostics;

namespace Groundwork;

/// <summary>
/// Stores remembered passwords in the desktop's secret service. If there is none, they are only kept until the program ends. Passwords are never
/// written to files, logs or command lines.
/// </summary>
public static class SecretStore
{
    static readonly Lock gate = new();
    static readonly Dictionary<string, Task<string>> cache = [];
    static Task pending = Task.CompletedTask;

    /// <summary>Path of the tool that accesses the secret service; null to keep secrets only in memory.</summary>
    public static string? Tool { get; set; } = OperatingSystem.IsLinux() ? Find("secret-tool") : null;

    static SecretStore() => AppDomain.CurrentDomain.ProcessExit += (_, _) => pending.Wait(TimeSpan.FromSeconds(2));

    public static void Set(string name, string secret)
    {
        lock (gate)
        {
            cache[name] = Task.FromResult(secret);
            if (Tool is not { } tool) return;
            pending = pending.ContinueWith(_ => secret == ""
                ? RunTool(tool, null, "clear", "application", StoreRoots.Product, "name", name)
                : RunTool(tool, secret, "store", "--label", $"{StoreRoots.Product} {name}", "application", StoreRoots.Product, "name", name));
        }
    }

    /// <summary>
    /// Returns the secret, or "" if there is none. If the desktop first asks the player for permission, this returns "" after a second, and the
    /// secret in a later call.
    /// </summary>
    public static string Get(string name)
    {
        Task<string> lookup;
        lock (gate)
            if (!cache.TryGetValue(name, out lookup!))
                cache[name] = lookup = Tool is { } tool
                    ? Task.Run(() => RunTool(tool, null, "lookup", "application", StoreRoots.Product, "name", name))
                    : Task.FromResult("");
        return lookup.Wait(TimeSpan.FromSeconds(1)) ? lookup.Result : "";
    }

    static string RunTool(string tool, string? secret, params string[] arguments)
    {
        try
        {
            using var process = Process.Start(new ProcessStartInfo(tool, arguments)
            {
                RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true,
            })!;
            process.ErrorDataReceived += static (_, _) => { };
            process.BeginErrorReadLine();
            process.StandardInput.Write(secret);
            process.StandardInput.Close();
            var answer = process.StandardOutput.ReadToEnd();
            process.WaitForExit();
            if (process.ExitCode == 0) return answer;
            if (secret is not null) LogBook.Warning("The desktop's secret service keeps nothing; the password is forgotten at the end");
        }
        catch (Exception failure) { LogBook.Warning("Secret service: {0}", failure.Message); }
        return "";
    }

    static string? Find(string program) => (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator)
        .Select(folder => Path.Combine(folder, program)).FirstOrDefault(File.Exists);
}
