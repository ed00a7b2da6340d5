using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using MoonSharp.Interpreter;
using MoonSharp.Interpreter.Interop;

namespace Groundwork;

/// <summary>
/// Makes a class of the game available to scripts: its public members, including inherited ones, and extension methods. Calling the class creates
/// an object.
/// </summary>
sealed class ScriptClass : IUserDataDescriptor
{
    const BindingFlags PublicMembers = BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static | BindingFlags.FlattenHierarchy;
    static readonly ConcurrentDictionary<Type, Dictionary<string, MemberInfo[]>> members = new();
    static readonly ConditionalWeakTable<ScriptRuntime, Dictionary<Type, ScriptClass>> cache = [];
    static readonly Dictionary<string, string> operators = new()
    {
        ["__add"] = "op_Addition", ["__sub"] = "op_Subtraction", ["__mul"] = "op_Multiply", ["__div"] = "op_Division",
        ["__unm"] = "op_UnaryNegation", ["__lt"] = "op_LessThan", ["__le"] = "op_LessThanOrEqual",
    };

    readonly ScriptRuntime runtime;
    readonly Dictionary<string, DynValue> methods = [];

    ScriptClass(ScriptRuntime runtime, Type type) => (this.runtime, Type) = (runtime, type);

    public string Name => Type.Name;
    public Type Type { get; }

    internal static ScriptClass GetOrCreate(ScriptRuntime runtime, Type type)
    {
        var classes = cache.GetOrCreateValue(runtime);
        return classes.TryGetValue(type, out var one) ? one : classes[type] = new(runtime, type);
    }

    internal static DynValue GetStatic(ScriptRuntime runtime, Type type) => UserData.CreateStatic(GetOrCreate(runtime, type));

    MemberInfo[] FindMembers(string name) => members.GetOrAdd(Type, Find).GetValueOrDefault(name) ?? [];

    static Dictionary<string, MemberInfo[]> Find(Type type) =>
        (IsOpen(type) ? type.GetMembers(PublicMembers).Where(IsAccessible) : [])
        .GroupBy(member => member.Name).ToDictionary(same => same.Key, same => same.ToArray());

    // Scripts can hold objects of other libraries but not access their members, because those could lead to files and programs.
    static bool IsAccessible(MemberInfo member) => (member.DeclaringType != typeof(object) || member.Name == nameof(ToString))
        && !member.IsDefined(typeof(HiddenFromLuaAttribute)) && !member.DeclaringType!.IsDefined(typeof(HiddenFromLuaAttribute));

    static bool IsOpen(Type type) => !type.IsDefined(typeof(HiddenFromLuaAttribute), inherit: false) && IsOurs(type);

    static bool IsOurs(Type type) => ClassNames.IsRegistered(type.Assembly) || type == typeof(DateTime) || type == typeof(TimeSpan)
        || type.Namespace is "System.Numerics" or "System.Collections.Generic";

    public DynValue? Index(Script script, object? self, DynValue index, bool direct)
    {
        if (index.Type != DataType.String) return Item(self, index);
        var name = index.String;
        if (methods.TryGetValue(name, out var method)) return method;
        var found = FindMembers(name);
        switch (found)
        {
            case [EventInfo, ..]: return ScriptEvents.Open(runtime, self, found[0]);
            case [FieldInfo { FieldType: var kind }, ..] when kind.IsSubclassOf(typeof(Delegate)): return ScriptEvents.Open(runtime, self, found[0]);
            case [FieldInfo field, ..]: return ScriptValues.From(runtime, field.GetValue(self));
            case [PropertyInfo { GetMethod.IsPublic: true } property, ..]: return ScriptValues.From(runtime,
                ScriptCall.Run(property.GetMethod, self));
            case [Type nested, ..]: return GetStatic(runtime, nested);
        }
        MethodBase[] group = [.. found.OfType<MethodInfo>(), .. ScriptExtensions.FindByName(name)];
        if (group.Length == 0) return self is IDictionary ? Item(self, index) : null;
        return methods[name] = DynValue.NewCallback((_, given) =>
            ScriptCall.Best(runtime, $"{Name}.{name}", group, given.GetArray(), given.IsMethodCall), name);
    }

    public bool SetIndex(Script script, object? self, DynValue index, DynValue value, bool direct)
    {
        if (Type.IsDefined(typeof(ScriptsReadOnlyAttribute), inherit: true)) throw new ScriptRuntimeException($"{Name} can only be read");
        switch (index.Type == DataType.String ? FindMembers(index.String) : [])
        {
            case [FieldInfo { IsInitOnly: false, IsLiteral: false } field, ..]:
                field.SetValue(self, ConvertValue(value, field.FieldType, index.String));
                return true;
            case [PropertyInfo { SetMethod.IsPublic: true } property, ..]:
                ScriptCall.Run(property.SetMethod, self, ConvertValue(value, property.PropertyType, index.String));
                return true;
        }
        if (self is null || FindMembers("set_Item") is not [MethodInfo setter, ..]) return false;
        var wanted = setter.GetParameters();
        ScriptCall.Run(setter, self, ConvertValue(index, wanted[0].ParameterType, "key"), ConvertValue(value, wanted[1].ParameterType, "value"));
        return true;
    }

    object? ConvertValue(DynValue value, Type kind, string name) => ScriptValues.ConvertTo(runtime, value, kind, out var fitting) >= 0 ? fitting
        : throw new ScriptRuntimeException($"{Name}.{name} takes a {kind.Name}, not a {value.Type.ToString().ToLowerInvariant()}");

    DynValue? Item(object? self, DynValue index)
    {
        if (self is null || FindMembers("get_Item") is not [MethodInfo getter, ..]) return null;
        var key = ConvertValue(index, getter.GetParameters()[0].ParameterType, "key");
        return self is IDictionary map && !map.Contains(key!) ? DynValue.Nil : ScriptValues.From(runtime, ScriptCall.Run(getter, self, key));
    }

    public string AsString(object? self) => self?.ToString() ?? Name;
    public bool IsTypeCompatible(Type type, object? self) => type.IsInstanceOfType(self);

    public DynValue? MetaIndex(Script script, object? self, string name) => name switch
    {
        "__call" when self is null && IsOpen(Type) =>
            DynValue.NewCallback((_, given) => ScriptCall.Best(runtime, Name, Constructors, given.GetArray(1), colon: false)),
        "__len" when self is ICollection list => DynValue.NewCallback((_, _) => DynValue.NewNumber(list.Count)),
        "__pairs" when self is IEnumerable things => DynValue.NewCallback((_, _) => Iterate(things)),
        _ when operators.TryGetValue(name, out var method) && FindMembers(method) is { Length: > 0 } group =>
            DynValue.NewCallback((_, given) =>
                ScriptCall.Best(runtime, $"{Name} {name[2..]}", group.Cast<MethodBase>(), given.GetArray(), colon: false)),
        _ => null,
    };

    IEnumerable<MethodBase> Constructors => Type.GetConstructors().Where(IsAccessible);

    /// <summary>Lets scripts iterate over lists, starting at index 0, and over dictionaries by key.</summary>
    DynValue Iterate(IEnumerable things)
    {
        (object? Key, object? Value)[] all = things is IDictionary map
            ? [.. map.Keys.Cast<object>().Select(key => (key, map[key]))]
            : [.. things.Cast<object?>().Select((thing, place) => ((object?)place, thing))];
        int at = 0;
        return DynValue.NewCallback((_, _) => at == all.Length ? DynValue.Nil
            : DynValue.NewTuple(ScriptValues.From(runtime, all[at].Key), ScriptValues.From(runtime, all[at++].Value)));
    }
}

/// <summary>Gives scripts access to events: they can add and remove listeners. A field with a delegate can also be called.</summary>
static class ScriptEvents
{
    internal static DynValue Open(ScriptRuntime runtime, object? self, MemberInfo member)
    {
        var slot = new Table(runtime.Script) { ["add"] = Change(runtime, self, member, add: true),
            ["remove"] = Change(runtime, self, member, add: false) };
        if (member is FieldInfo field)
            slot.MetaTable = new(runtime.Script)
            {
                ["__call"] = DynValue.NewCallback((_, given) =>
                    field.GetValue(self) is Delegate listeners ? ScriptValues.Call(runtime, listeners, given.GetArray(1)) : DynValue.Nil),
            };
        return DynValue.NewTable(slot);
    }

    static DynValue Change(ScriptRuntime runtime, object? self, MemberInfo member, bool add) => DynValue.NewCallback((_, given) =>
    {
        var function = given[given.Count - 1];
        if (function.Type is not (DataType.Function or DataType.ClrFunction)) throw new ScriptRuntimeException($"{member.Name} takes a function");
        if (member is FieldInfo field)
        {
            var (held, listener) = ((Delegate?)field.GetValue(self), ScriptInterfaces.Over(runtime, function, field.FieldType));
            field.SetValue(self, add ? Delegate.Combine(held, listener) : Delegate.Remove(held, listener));
        }
        else if (member is EventInfo { EventHandlerType: { } kind } happening)
            ScriptCall.Run((add ? happening.AddMethod : happening.RemoveMethod)!, self, ScriptInterfaces.Over(runtime, function, kind));
        return DynValue.Nil;
    });
}
