using System.Reflection;

/// <summary>
/// Calls static methods, or methods of singletons, by name ("GAMgr.Init"). Used by lists in which the order of features matters. Names without a
/// matching method are skipped.
/// </summary>
static class NamedCalls
{
    const BindingFlags StaticMethods = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy;
    const BindingFlags InstanceMethods = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Returns null if the method doesn't exist.</summary>
    internal static Action? Find(string call, params object[] arguments)
    {
        int dot = call.IndexOf('.');
        if (FindClass(call[..dot]) is not { } type) return null;
        var argumentTypes = Array.ConvertAll(arguments, argument => argument.GetType());
        if (type.GetMethod(call[(dot + 1)..], StaticMethods, argumentTypes) is { } known) return () => Invoke(known, null, arguments);
        if (type.GetMethod(call[(dot + 1)..], InstanceMethods, argumentTypes) is { } methodInfo
            && type.GetProperty("Instance", StaticMethods) is { } instance)
            return () => Invoke(methodInfo, instance.GetValue(null), arguments);
        return null;
    }

    /// <summary>Calls the method if it exists. An exception is logged, so that later calls in the list still run.</summary>
    internal static void TryCall(string call, params object[] arguments)
    {
        try { Find(call, arguments)?.Invoke(); }
        catch (Exception failure) { LogBook.Exception(failure, call); }
    }

    static Type? FindClass(string name) => typeof(NamedCalls).Assembly is var game ? game.GetType(name) ?? game.GetType("Vexal.UI." + name) : null;

    static void Invoke(MethodInfo method, object? target, object[] arguments) =>
        method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);
}
