using System.Reflection;
using System.Runtime.ExceptionServices;
using System.Runtime.Loader;

namespace Groundwork;

/// <summary>
/// Runs a test as if the program had just been started. The game keeps its state in static members, so the test gets its own copy of the game's
/// assemblies. It can only use simple values from outside, such as the parameters of a theory.
/// </summary>
public static class Fresh
{
    sealed class Copy() : AssemblyLoadContext("fresh", isCollectible: false)
    {
        static readonly string folder = AppContext.BaseDirectory;
        static readonly HashSet<string> own = ["Groundwork", "Client", "PracticeWorld", "Groundwork.Tests", "Client.Tests"];
        // Deleted by the next process, together with everything else that this one leaves.
        readonly string links = Path.Combine(folder, "players", $"{Environment.ProcessId}", $"{Guid.NewGuid():N}");

        protected override Assembly? Load(AssemblyName name) => own.Contains(name.Name!) ? LoadOwn(name.Name!) : null;

        /// <summary>
        /// The runtime uses precompiled code only the first time a file is loaded, so each copy of the game loads its files through new links.
        /// </summary>
        internal Assembly LoadOwn(string name)
        {
            Directory.CreateDirectory(links);
            var link = Path.Combine(links, name + ".dll");
            File.CreateSymbolicLink(link, Path.Combine(folder, name + ".dll"));
            // Without its symbols the stack trace of a failed test has no line numbers.
            File.CreateSymbolicLink(Path.ChangeExtension(link, ".pdb"), Path.Combine(folder, name + ".pdb"));
            return LoadFromAssemblyPath(link);
        }
    }

    const BindingFlags Any = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    public static void Run(Action body)
    {
        var home = body.Method.DeclaringType!;
        var type = new Copy().LoadOwn(home.Assembly.GetName().Name!).GetType(home.FullName!, throwOnError: true)!;
        var method = type.GetMethod(body.Method.Name, Any)!;
        try { method.Invoke(method.IsStatic ? null : CopyTarget(body.Target!, type), null); }
        catch (TargetInvocationException failure) { ExceptionDispatchInfo.Throw(failure.InnerException!); }
    }

    static object CopyTarget(object surroundings, Type type)
    {
        var carried = Activator.CreateInstance(type, nonPublic: true)!;
        foreach (var field in surroundings.GetType().GetFields(Any).Where(static field => !field.IsStatic))
            type.GetField(field.Name, Any)!.SetValue(carried, field.GetValue(surroundings));
        return carried;
    }
}
