using System.Reflection;
using System.Runtime.CompilerServices;

namespace Groundwork;

/// <summary>Compiles the code of components in the background, because otherwise each window is slow when it first opens.</summary>
public static class CodeAhead
{
    const BindingFlags DeclaredMembers =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Only does anything if the game has a window.</summary>
    public static void Compile(Assembly game)
    {
        if (WindowHost.Current is not null) Background.Run(() => { foreach (var type in game.GetTypes().Where(IsComponentClass)) Compile(type); });
    }

    static bool IsComponentClass(Type type)
    {
        if (type.ContainsGenericParameters || type.IsSubclassOf(typeof(Delegate))) return false;
        while (type.DeclaringType is { } home) type = home;
        return type.IsSubclassOf(typeof(Component));
    }

    static void Compile(Type type)
    {
        foreach (var method in type.GetMethods(DeclaredMembers).Concat<MethodBase>(type.GetConstructors(DeclaredMembers)))
            if (!method.IsAbstract && !method.ContainsGenericParameters) RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }
}
