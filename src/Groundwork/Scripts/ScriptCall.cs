/*
 * Finds the .NET method, constructor or operator that fits a script's call, and runs it.
 * CallBestOverload hands each candidate to TryOverload, which takes off the object in front,
 * closes a generic method and has ConvertArguments fill an input array; the cheapest fit is then
 * run. Null from these steps means only that this overload does not fit, and the script gets an
 * error when none does. The Inputs array serves both ways, because reflection writes out and ref
 * values back into it. ScriptExtensions looks up extension methods by name.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>An overload of a method with the arguments from a script. The cost says how much they had to be converted.</summary>
sealed record ScriptCall(MethodBase Method, object? Self, object?[] Inputs, int Cost)
{
    /// <summary>Calls the overload that needs the least conversion of the arguments.</summary>
    /// <param name="hasColon">True for a call with a colon, whose first argument is the object in front of it.</param>
    internal static DynValue CallBestOverload(ScriptRuntime runtime, string name, IEnumerable<MethodBase> group, DynValue[] args, bool hasColon)
    {
        ScriptCall? best = null;
        // The comparison is strict, so the first of equals wins: with costs 2, 0, 0 the second
        // overload runs. The order of the group therefore matters.
        foreach (var method in group)
            if (TryOverload(runtime, method, args, hasColon) is { } fit && (best is null || fit.Cost < best.Cost)) best = fit;
        return best is not null ? best.Run(runtime)
            : throw new ScriptRuntimeException(
                $"{name} does not take ({string.Join(", ", args.Select(one => one.Type.ToString().ToLowerInvariant()))})");
    }

    static ScriptCall? TryOverload(ScriptRuntime runtime, MethodBase method, ReadOnlySpan<DynValue> args, bool hasColon)
    {
        object? self = null;
        // An instance method takes its object from the first argument, with or without a colon. A
        // static method called with a colon drops what stands in front, but an extension method
        // keeps it as its first parameter.
        if (method is MethodInfo { IsStatic: false })
        {
            if (args is not [{ Type: DataType.UserData } first, ..] || !method.DeclaringType!.IsInstanceOfType(self = first.UserData.Object))
                return null;
            args = args[1..];
        }
        else if (hasColon && !ScriptExtensions.IsExtensionMethod(method)) args = args[1..];
        if (method is MethodInfo { IsGenericMethodDefinition: true } genericMethod)
        {
            if (FillTypeParameters(genericMethod, ref args) is not { } closed) return null;
            method = closed;
        }
        return ConvertArguments(runtime, method.GetParameters(), args, out int cost) is { } inputs ? new(method, self, inputs, cost) : null;
    }

    static object?[]? ConvertArguments(ScriptRuntime runtime, ParameterInfo[] parameters, ReadOnlySpan<DynValue> args, out int cost)
    {
        var inputs = new object?[parameters.Length];
        int used = cost = 0;
        for (int i = 0; i < parameters.Length; i++)
        {
            var (parameterInfo, kind) = (parameters[i], parameters[i].ParameterType);
            // Out parameters use up no argument; their place stays null until the call fills it.
            if (parameterInfo.IsOut) continue;
            if (kind.IsByRef) kind = kind.GetElementType()!;
            // Once the arguments run out, a default value costs 1, so an overload that needs no
            // defaults is preferred. A parameter without a default is tried with nil.
            int conversionCost;
            // The remaining arguments are packed into one table and converted to the array: ("x",
            // 1, 2) for (string, params int[]) packs 1 and 2. A single table in last place is
            // converted as the array itself, without the extra cost of 1.
            if (parameterInfo.IsDefined(typeof(ParamArrayAttribute)) && !(args.Length == used + 1 && args[used].Type == DataType.Table))
            {
                conversionCost = ScriptValues.ConvertTo(runtime, DynValue.NewTable(runtime.Script, args[used..].ToArray()), kind, out inputs[i]) + 1;
                // A failure of -1 has become 0 through the added 1, while a success is at least 1.
                if (conversionCost == 0) return null;
                used = args.Length;
            }
            else if (used < args.Length) conversionCost = ScriptValues.ConvertTo(runtime, args[used++], kind, out inputs[i]);
            else if (parameterInfo.HasDefaultValue) (conversionCost, inputs[i]) =
                (1, parameterInfo.DefaultValue ?? (kind.IsValueType ? Activator.CreateInstance(kind) : null));
            else conversionCost = ScriptValues.ConvertTo(runtime, DynValue.Nil, kind, out inputs[i]);
            if (conversionCost < 0) return null;
            cost += conversionCost;
        }
        // Arguments left over rule the overload out, so none is silently dropped.
        return used < args.Length ? null : inputs;
    }

    /// <summary>
    /// For generic methods the first arguments are the types: <c>models:GetModel(PackModel)</c>. Generic extension methods use the type of the
    /// object.
    /// </summary>
    static MethodInfo? FillTypeParameters(MethodInfo genericMethod, ref ReadOnlySpan<DynValue> args)
    {
        var typeArguments = new Type[genericMethod.GetGenericArguments().Length];
        bool isExtension = ScriptExtensions.IsExtensionMethod(genericMethod);
        // With a single type parameter that is itself the type of the first parameter, the
        // object's runtime type is used and no argument is taken away.
        if (isExtension && typeArguments.Length == 1 && genericMethod.GetParameters()[0].ParameterType.IsGenericParameter
            && args is [{ Type: DataType.UserData } self, ..])
            typeArguments[0] = self.UserData.Object.GetType();
        else
        {
            int first = isExtension ? 1 : 0;
            if (args.Length < first + typeArguments.Length) return null;
            for (int i = 0; i < typeArguments.Length; i++)
                if (args[first + i] is { Type: DataType.UserData, UserData: { Object: null } named }) typeArguments[i] = named.Descriptor.Type;
                else return null;
            // Removes the types through the ref parameter, so that the caller converts only real
            // arguments: for an extension method, (thing, PackModel, 5) becomes (thing, 5).
            args = (DynValue[])[.. args[..first], .. args[(first + typeArguments.Length)..]];
        }
        // Types that break a constraint of the method raise ArgumentException, which here only
        // means that the overload does not fit.
        try { return genericMethod.MakeGenericMethod(typeArguments); }
        catch (ArgumentException) { return null; }
    }

    /// <summary>Returns the result, followed by the values of out and ref parameters.</summary>
    DynValue Run(ScriptRuntime runtime)
    {
        var result = Run(Method, Self, Inputs);
        var written = Method.GetParameters().Where(one => one.ParameterType.IsByRef).Select(one => ScriptValues.From(runtime, Inputs[one.Position]));
        // A void method returns just its written values; a bool method with one out parameter
        // returns two values, the bool first.
        DynValue[] values = Method is MethodInfo method && method.ReturnType == typeof(void) ? [.. written]
            : [ScriptValues.From(runtime, result), .. written];
        return values is [var single] ? single : DynValue.NewTuple(values);
    }

    /// <summary>Calls a method of the game. Scripts can catch its exceptions like their own errors.</summary>
    internal static object? Run(MethodBase method, object? self, params object?[] inputs)
    {
        // Without this flag, reflection would wrap exceptions in TargetInvocationException, and
        // the filter below could not recognise interpreter errors and ScriptOverrun, which must
        // pass through unchanged.
        const BindingFlags Bare = BindingFlags.DoNotWrapExceptions;
        try { return method is ConstructorInfo maker ? maker.Invoke(Bare, null, inputs, null) : method.Invoke(self, Bare, null, inputs, null); }
        catch (Exception failure) when (failure is not (InterpreterException or ScriptOverrun)) { throw new ScriptRuntimeException(failure); }
    }
}

/// <summary>All extension methods of the game and the engine, by name.</summary>
static class ScriptExtensions
{
    /// <summary>
    /// Built once, at the first lookup. Static classes are both abstract and sealed to reflection.
    /// An unknown name gives an empty sequence, not null.
    /// </summary>
    static readonly Lazy<ILookup<string, MethodInfo>> all = new(() => ClassNames.All
        .Where(type => type is { IsAbstract: true, IsSealed: true, IsVisible: true } && type.IsDefined(typeof(ExtensionAttribute)))
        .Where(type => !type.IsDefined(typeof(HiddenFromLuaAttribute)))
        .SelectMany(type => type.GetMethods(BindingFlags.Public | BindingFlags.Static)).Where(IsExtensionMethod).ToLookup(method => method.Name));

    internal static bool IsExtensionMethod(MethodBase method) => method.IsStatic && method.IsDefined(typeof(ExtensionAttribute));

    internal static IEnumerable<MethodInfo> FindByName(string name) => all.Value[name];
}
