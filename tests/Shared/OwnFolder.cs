using System.Runtime.CompilerServices;
using System.Runtime.Loader;

namespace Groundwork;

/// <summary>Tests never touch the folder or the passwords of the person who runs them: each start finds an empty player.</summary>
static class OwnFolder
{
    [ModuleInitializer]
    internal static void Use()
    {
        var all = Path.Combine(AppContext.BaseDirectory, "players");
        bool first = AssemblyLoadContext.GetLoadContext(typeof(OwnFolder).Assembly)?.Name != "fresh";
        if (first && Directory.Exists(all)) Directory.Delete(all, recursive: true);
        StoreRoots.Persistent = Path.Combine(all, Guid.NewGuid().ToString("N"));
        SecretStore.Tool = null;
    }
}
