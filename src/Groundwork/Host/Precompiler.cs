using System.Reflection;
using System.Runtime.CompilerServices;

namespace Groundwork;

/// <summary>Compiles the code of engine and game in the background, because otherwise each window is slow when it first opens.</summary>
public static class Precompiler
{
    const BindingFlags DeclaredMembers =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Takes some two seconds on one core. Only does anything if the game has a window.</summary>
    public static void Compile(Assembly game)
    {
        if (WindowHost.Current is null) return;
        var engine = typeof(Precompiler).Assembly;
        Background.Run(() => { foreach (var type in engine.GetTypes().Concat(game.GetTypes()).Where(HasCode)) Compile(type); });
    }

    static bool HasCode(Type type) => !type.ContainsGenericParameters && !type.IsInterface && !type.IsSubclassOf(typeof(Delegate));

    /// <summary>Preparing a native method loads its library, which other systems don't have.</summary>
    static bool IsNative(MethodBase method) => method.Attributes.HasFlag(MethodAttributes.PinvokeImpl);

    static void Compile(Type type)
    {
        foreach (var method in type.GetMethods(DeclaredMembers).Concat<MethodBase>(type.GetConstructors(DeclaredMembers)))
            if (!method.IsAbstract && !method.ContainsGenericParameters && !IsNative(method)) RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }
}
