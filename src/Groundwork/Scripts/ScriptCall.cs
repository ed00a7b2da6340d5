using System.Reflection;
using System.Runtime.CompilerServices;
using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>An overload of a method with the arguments from a script. The cost says how much they had to be converted.</summary>
sealed record ScriptCall(MethodBase Method, object? Self, object?[] Inputs, int Cost)
{
    /// <summary>Calls the overload that needs the least conversion of the arguments.</summary> <param name="colon">True for a call with a colon, whose first argument is the object in front of it.</param>
    internal static DynValue Best(ScriptRuntime runtime, string name, IEnumerable<MethodBase> group, DynValue[] given, bool colon)
    {
        ScriptCall? best = null;
        foreach (var method in group)
            if (TryOverload(runtime, method, given, colon) is { } fit && (best is null || fit.Cost < best.Cost)) best = fit;
        return best is not null ? best.Run(runtime)
            : throw new ScriptRuntimeException(
                $"{name} does not take ({string.Join(", ", given.Select(one => one.Type.ToString().ToLowerInvariant()))})");
    }

    static ScriptCall? TryOverload(ScriptRuntime runtime, MethodBase method, ReadOnlySpan<DynValue> given, bool colon)
    {
        object? self = null;
        if (method is MethodInfo { IsStatic: false })
        {
            if (given is not [{ Type: DataType.UserData } first, ..] || !method.DeclaringType!.IsInstanceOfType(self = first.UserData.Object))
                return null;
            given = given[1..];
        }
        else if (colon && !ScriptExtensions.Is(method)) given = given[1..];
        if (method is MethodInfo { IsGenericMethodDefinition: true } open)
        {
            if (Close(open, ref given) is not { } closed) return null;
            method = closed;
        }
        return ConvertArguments(runtime, method.GetParameters(), given, out int cost) is { } inputs ? new(method, self, inputs, cost) : null;
    }

    static object?[]? ConvertArguments(ScriptRuntime runtime, ParameterInfo[] wanted, ReadOnlySpan<DynValue> given, out int cost)
    {
        var inputs = new object?[wanted.Length];
        int used = cost = 0;
        for (int i = 0; i < wanted.Length; i++)
        {
            var (parameterInfo, kind) = (wanted[i], wanted[i].ParameterType);
            if (parameterInfo.IsOut) continue;
            if (kind.IsByRef) kind = kind.GetElementType()!;
            int bent;
            if (parameterInfo.IsDefined(typeof(ParamArrayAttribute)) && !(given.Length == used + 1 && given[used].Type == DataType.Table))
            {
                bent = ScriptValues.ConvertTo(runtime, DynValue.NewTable(runtime.Script, given[used..].ToArray()), kind, out inputs[i]) + 1;
                if (bent == 0) return null;
                used = given.Length;
            }
            else if (used < given.Length) bent = ScriptValues.ConvertTo(runtime, given[used++], kind, out inputs[i]);
            else if (parameterInfo.HasDefaultValue) (bent, inputs[i]) =
                (1, parameterInfo.DefaultValue ?? (kind.IsValueType ? Activator.CreateInstance(kind) : null));
            else bent = ScriptValues.ConvertTo(runtime, DynValue.Nil, kind, out inputs[i]);
            if (bent < 0) return null;
            cost += bent;
        }
        return used < given.Length ? null : inputs;
    }

    /// <summary>
    /// For generic methods the first arguments are the types: <c>models:GetModel(PackModel)</c>. Generic extension methods use the type of the
    /// object.
    /// </summary>
    static MethodInfo? Close(MethodInfo open, ref ReadOnlySpan<DynValue> given)
    {
        var kinds = new Type[open.GetGenericArguments().Length];
        bool extends = ScriptExtensions.Is(open);
        if (extends && kinds.Length == 1 && open.GetParameters()[0].ParameterType.IsGenericParameter
            && given is [{ Type: DataType.UserData } self, ..])
            kinds[0] = self.UserData.Object.GetType();
        else
        {
            int first = extends ? 1 : 0;
            if (given.Length < first + kinds.Length) return null;
            for (int i = 0; i < kinds.Length; i++)
                if (given[first + i] is { Type: DataType.UserData, UserData: { Object: null } named }) kinds[i] = named.Descriptor.Type;
                else return null;
            given = (DynValue[])[.. given[..first], .. given[(first + kinds.Length)..]];
        }
        try { return open.MakeGenericMethod(kinds); }
        catch (ArgumentException) { return null; }
    }

    /// <summary>Returns the result, followed by the values of out and ref parameters.</summary>
    DynValue Run(ScriptRuntime runtime)
    {
        var result = Run(Method, Self, Inputs);
        var written = Method.GetParameters().Where(one => one.ParameterType.IsByRef).Select(one => ScriptValues.From(runtime, Inputs[one.Position]));
        DynValue[] values = Method is MethodInfo method && method.ReturnType == typeof(void) ? [.. written]
            : [ScriptValues.From(runtime, result), .. written];
        return values is [var single] ? single : DynValue.NewTuple(values);
    }

    /// <summary>Calls a method of the game. Scripts can catch its exceptions like their own errors.</summary>
    internal static object? Run(MethodBase method, object? self, params object?[] inputs)
    {
        const BindingFlags Bare = BindingFlags.DoNotWrapExceptions;
        try { return method is ConstructorInfo maker ? maker.Invoke(Bare, null, inputs, null) : method.Invoke(self, Bare, null, inputs, null); }
        catch (Exception failure) when (failure is not (InterpreterException or ScriptOverrun)) { throw new ScriptRuntimeException(failure); }
    }
}

/// <summary>All extension methods of the game and the engine, by name.</summary>
static class ScriptExtensions
{
    static readonly Lazy<ILookup<string, MethodInfo>> all = new(() => ClassNames.All
        .Where(type => type is { IsAbstract: true, IsSealed: true, IsVisible: true } && type.IsDefined(typeof(ExtensionAttribute)))
        .Where(type => !type.IsDefined(typeof(HiddenFromLuaAttribute)))
        .SelectMany(type => type.GetMethods(BindingFlags.Public | BindingFlags.Static)).Where(Is).ToLookup(method => method.Name));

    internal static bool Is(MethodBase method) => method.IsStatic && method.IsDefined(typeof(ExtensionAttribute));

    internal static IEnumerable<MethodInfo> FindByName(string name) => all.Value[name];
}
