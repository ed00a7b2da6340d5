using System.Reflection;
using System.Runtime.ExceptionServices;
using System.Runtime.Loader;

namespace Groundwork;

/// <summary>
/// Runs a test body as if the program had just been started: the game keeps much in static members, so the body runs on
/// its own copy of the game's assemblies. Of its surroundings it sees plain values only, such as the numbers of a table of cases.
/// </summary>
public static class Fresh
{
    sealed class Copy() : AssemblyLoadContext("fresh", isCollectible: false)
    {
        static readonly string folder = AppContext.BaseDirectory;
        static readonly HashSet<string> own = ["Groundwork", "Client", "PracticeWorld", "Groundwork.Tests", "Client.Tests"];
        static readonly bool isCompiledAhead = Directory.Exists(Path.Combine(folder, "ahead"));
        // Removed by the next process, with all else that this one leaves.
        readonly string links = Path.Combine(folder, "players", $"{Environment.ProcessId}", $"{Guid.NewGuid():N}");

        protected override Assembly? Load(AssemblyName name) => own.Contains(name.Name!) ? LoadOwn(name.Name!) : null;

        /// <summary>The runtime uses code that was compiled ahead only for the first who loads a file, so each copy has links of its own.</summary>
        internal Assembly LoadOwn(string name)
        {
            var file = Path.Combine(folder, name + ".dll");
            if (!isCompiledAhead) return LoadFromAssemblyPath(file);
            Directory.CreateDirectory(links);
            var link = Path.Combine(links, name + ".dll");
            File.CreateSymbolicLink(link, file);
            return LoadFromAssemblyPath(link);
        }
    }

    const BindingFlags Any = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    public static void Run(Action body)
    {
        var home = body.Method.DeclaringType!;
        var type = new Copy().LoadOwn(home.Assembly.GetName().Name!).GetType(home.FullName!, throwOnError: true)!;
        var method = type.GetMethod(body.Method.Name, Any)!;
        try { method.Invoke(method.IsStatic ? null : Carried(body.Target!, type), null); }
        catch (TargetInvocationException failure) { ExceptionDispatchInfo.Throw(failure.InnerException!); }
    }

    static object Carried(object surroundings, Type type)
    {
        var carried = Activator.CreateInstance(type, nonPublic: true)!;
        foreach (var field in surroundings.GetType().GetFields(Any).Where(static field => !field.IsStatic))
            type.GetField(field.Name, Any)!.SetValue(carried, field.GetValue(surroundings));
        return carried;
    }
}
