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
        protected override Assembly? Load(AssemblyName name) =>
            own.Contains(name.Name!) ? LoadFromAssemblyPath(Path.Combine(folder, name.Name + ".dll")) : null;
    }

    const BindingFlags Any = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    public static void Run(Action body)
    {
        var home = body.Method.DeclaringType!;
        var type = new Copy().LoadFromAssemblyPath(home.Assembly.Location).GetType(home.FullName!, throwOnError: true)!;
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
