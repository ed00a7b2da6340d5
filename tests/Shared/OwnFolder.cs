using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;

namespace Groundwork;

/// <summary>Tests must not use the data folder or the passwords of the person who runs them. Each start uses a new, empty folder.</summary>
static class OwnFolder
{
    [ModuleInitializer]
    internal static void Use()
    {
        var all = Path.Combine(AppContext.BaseDirectory, "players");
        if (AssemblyLoadContext.GetLoadContext(typeof(OwnFolder).Assembly)?.Name != "fresh") Clear(all);
        StoreRoots.Persistent = Path.Combine(all, $"{Environment.ProcessId}", Guid.NewGuid().ToString("N"));
        SecretStore.Tool = null;
    }

    /// <summary>Deletes the folders of earlier processes, except those that are still running.</summary>
    static void Clear(string all)
    {
        if (!Directory.Exists(all)) return;
        var running = Process.GetProcesses().Select(static one => $"{one.Id}").ToHashSet();
        foreach (var folder in Directory.GetDirectories(all)
            .Where(folder => !running.Contains(Path.GetFileName(folder)) || Path.GetFileName(folder) == $"{Environment.ProcessId}"))
            try { Directory.Delete(folder, recursive: true); }
            catch (DirectoryNotFoundException) { /* another process was quicker */ }
    }
}
