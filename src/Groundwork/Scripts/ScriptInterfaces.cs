using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;
using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>Converts functions of scripts to delegates, and tables of functions to interfaces.</summary>
static class ScriptInterfaces
{
    static readonly ConditionalWeakTable<object, Dictionary<Type, Delegate>> delegates = [];

    /// <summary>
    /// Returns a delegate of the given type that calls the function. The same function always gives the same delegate, so that listeners can be
    /// removed.
    /// </summary>
    internal static Delegate Wrap(ScriptRuntime runtime, DynValue function, Type type)
    {
        var byType = delegates.GetOrCreateValue((object)function.Function ?? function.Callback);
        return byType.TryGetValue(type, out var known) ? known : byType[type] = CreateDelegate(runtime, function, type);
    }

    static Delegate CreateDelegate(ScriptRuntime runtime, DynValue function, Type type)
    {
        var signature = type.GetMethod("Invoke")!;
        var call = new Call(runtime, function, signature.ReturnType);
        var inputs = signature.GetParameters().Select(one => Expression.Parameter(one.ParameterType, one.Name)).ToArray();
        Expression body = Expression.Call(Expression.Constant(call), nameof(Call.Run), null,
            Expression.NewArrayInit(typeof(object), inputs.Select(input => Expression.Convert(input, typeof(object)))));
        if (signature.ReturnType != typeof(void)) body = Expression.Convert(body, signature.ReturnType);
        return Expression.Lambda(type, body, inputs).Compile();
    }

    sealed class Call(ScriptRuntime runtime, DynValue function, Type resultType)
    {
        bool hasTimedOut;

        /// <summary>A function that was stopped because it took too long isn't called again, so that the game doesn't freeze each time.</summary>
        public object? Run(object?[] inputs)
        {
            if (hasTimedOut) return ConvertResult(runtime, DynValue.Nil, resultType);
            try { return ConvertResult(runtime, runtime.Call(function, ScriptValues.From(runtime, inputs)), resultType); }
            catch (ScriptError failure) when (failure.InnerException is ScriptOverrun) { hasTimedOut = true; throw; }
        }
    }

    internal static object? ConvertResult(ScriptRuntime runtime, DynValue result, Type resultType)
    {
        if (resultType == typeof(void)) return null;
        result = result.ToScalar();
        if (ScriptValues.ConvertTo(runtime, result, resultType, out var value) >= 0) return value;
        if (result.IsNil()) return resultType.IsValueType ? Activator.CreateInstance(resultType) : null;
        throw new ScriptError($"A script answers with a {result.Type.ToString().ToLowerInvariant()} where {resultType.Name} is wanted");
    }

    /// <summary>
    /// Returns an implementation of the interface: properties are the table's fields, and methods its functions, which get the table as self.
    /// </summary>
    internal static object CreateProxy(ScriptRuntime runtime, Table table, Type interfaceType)
    {
        var proxy = DispatchProxy.Create(interfaceType, typeof(TableProxy));
        ((TableProxy)proxy).Initialize(runtime, table);
        return proxy;
    }

    public class TableProxy : DispatchProxy
    {
        ScriptRuntime runtime = null!;
        internal Table Table { get; private set; } = null!;

        internal void Initialize(ScriptRuntime over, Table table) => (runtime, Table) = (over, table);

        protected override object? Invoke(MethodInfo? method, object?[]? inputs)
        {
            var name = method!.Name;
            if (method.IsSpecialName && name.StartsWith("get_")) return ConvertResult(runtime, Find(name[4..]), method.ReturnType);
            if (method.IsSpecialName && name.StartsWith("set_"))
            {
                Table.Set(name[4..], ScriptValues.From(runtime, inputs![0]));
                return null;
            }
            var function = Find(name);
            if (function.IsNil()) throw new ScriptError($"The script's table has no function '{name}'");
            return ConvertResult(runtime, runtime.Call(function, [DynValue.NewTable(Table), .. ScriptValues.From(runtime, inputs ?? [])]),
                method.ReturnType);
        }

        // Script classes have their functions in the metatable.
        DynValue Find(string name)
        {
            for (var table = Table; ;)
            {
                if (table.Get(name) is { Type: not DataType.Nil } found) return found;
                var next = table.MetaTable?.Get("__index") ?? DynValue.Nil;
                if (next.Type != DataType.Table)
                    return next.IsNil() ? next : runtime.Call(next, DynValue.NewTable(table), DynValue.NewString(name)).ToScalar();
                table = next.Table;
            }
        }
    }
}
