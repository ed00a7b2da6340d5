/*
 * Answers the interpreter when a script reads, writes, calls or computes with a .NET object or
 * class. Index, SetIndex and MetaIndex are the entry points, and a null self stands for the class
 * itself. They look members up by name through FindMembers, convert values with ScriptValues and
 * leave calls to ScriptCall. Reflection results are shared by all runtimes, while ScriptClass
 * objects and their cached functions belong to one runtime. Events and delegate fields go to
 * ScriptEvents, which returns a table with functions to add and remove listeners.
 */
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
    /// <summary>
    /// FlattenHierarchy adds the public static members of base classes, which reflection otherwise
    /// leaves out.
    /// </summary>
    const BindingFlags PublicMembers = BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static | BindingFlags.FlattenHierarchy;
    static readonly ConcurrentDictionary<Type, Dictionary<string, MemberInfo[]>> members = new();
    /// <summary>
    /// The keys are weak, so a runtime can be collected together with its classes, even though each
    /// ScriptClass refers back to it.
    /// </summary>
    static readonly ConditionalWeakTable<ScriptRuntime, Dictionary<Type, ScriptClass>> cache = [];
    static readonly Dictionary<string, string> operators = new()
    {
        ["__add"] = "op_Addition", ["__sub"] = "op_Subtraction", ["__mul"] = "op_Multiply", ["__div"] = "op_Division",
        ["__unm"] = "op_UnaryNegation", ["__lt"] = "op_LessThan", ["__le"] = "op_LessThanOrEqual",
    };

    readonly ScriptRuntime runtime;
    /// <summary>
    /// Holds only functions, by name. Values of fields and properties can change and are read anew
    /// each time.
    /// </summary>
    readonly Dictionary<string, DynValue> methods = [];

    ScriptClass(ScriptRuntime runtime, Type type) => (this.runtime, Type) = (runtime, type);

    public string Name => Type.Name;
    public Type Type { get; }

    internal static ScriptClass GetOrCreate(ScriptRuntime runtime, Type type)
    {
        var classes = cache.GetOrCreateValue(runtime);
        return classes.TryGetValue(type, out var one) ? one : classes[type] = new(runtime, type);
    }

    /// <summary>
    /// The value holds a null object, which is how FillTypeParameters recognises a class given as a
    /// type argument.
    /// </summary>
    internal static DynValue GetStatic(ScriptRuntime runtime, Type type) => UserData.CreateStatic(GetOrCreate(runtime, type));

    /// <summary>
    /// An unknown name gives an empty array, so callers can match list patterns without a null
    /// check.
    /// </summary>
    MemberInfo[] FindMembers(string name) => members.GetOrAdd(Type, Find).GetValueOrDefault(name) ?? [];

    static Dictionary<string, MemberInfo[]> Find(Type type) =>
        (IsVisibleToScripts(type) ? type.GetMembers(PublicMembers).Where(IsAccessible) : [])
        .GroupBy(member => member.Name).ToDictionary(same => same.Key, same => same.ToArray());

    // Scripts can hold objects of other libraries but not access their members, because those could lead to files and programs.
    static bool IsAccessible(MemberInfo member) => (member.DeclaringType != typeof(object) || member.Name == nameof(ToString))
        && !member.IsDefined(typeof(HiddenFromLuaAttribute)) && !member.DeclaringType!.IsDefined(typeof(HiddenFromLuaAttribute));

    /// <summary>
    /// The mark on a base class does not hide a derived class, hence inherit: false. Members
    /// declared in the marked base stay hidden all the same, because IsAccessible checks the
    /// declaring type.
    /// </summary>
    static bool IsVisibleToScripts(Type type) => !type.IsDefined(typeof(HiddenFromLuaAttribute), inherit: false) && IsOurs(type);

    static bool IsOurs(Type type) => ClassNames.IsRegistered(type.Assembly) || type == typeof(DateTime) || type == typeof(TimeSpan)
        || type.Namespace is "System.Numerics" or "System.Collections.Generic";

    public DynValue? Index(Script script, object? self, DynValue index, bool direct)
    {
        if (index.Type != DataType.String) return GetItem(self, index);
        var name = index.String;
        if (methods.TryGetValue(name, out var method)) return method;
        var found = FindMembers(name);
        // The first member decides the kind. Methods match no case and go on to the group below,
        // as does a property without a public getter.
        switch (found)
        {
            case [EventInfo, ..]: return ScriptEvents.Wrap(runtime, self, found[0]);
            case [FieldInfo { FieldType: var kind }, ..] when kind.IsSubclassOf(typeof(Delegate)): return ScriptEvents.Wrap(runtime, self, found[0]);
            case [FieldInfo field, ..]: return ScriptValues.From(runtime, field.GetValue(self));
            case [PropertyInfo { GetMethod.IsPublic: true } property, ..]: return ScriptValues.From(runtime,
                ScriptCall.Run(property.GetMethod, self));
            case [Type nested, ..]: return GetStatic(runtime, nested);
        }
        // The class's own methods come first and so win over extension methods of equal cost.
        // Extensions are found by name alone; whether they suit the object shows only when the
        // call converts its first argument.
        MethodBase[] group = [.. found.OfType<MethodInfo>(), .. ScriptExtensions.FindByName(name)];
        // In a dictionary, members come before keys: map["Count"] reads the property, while
        // map["sword"] looks up the key. Null means that there is no such member, unlike nil,
        // which is a value.
        if (group.Length == 0) return self is IDictionary ? GetItem(self, index) : null;
        // One function serves all objects of this type, because the object arrives among the
        // arguments and self is not captured.
        return methods[name] = DynValue.NewCallback((_, args) =>
            ScriptCall.CallBestOverload(runtime, $"{Name}.{name}", group, args.GetArray(), args.IsMethodCall), name);
    }

    public bool SetIndex(Script script, object? self, DynValue index, DynValue value, bool direct)
    {
        // Stands before all other steps, so it also covers properties and indexers. Derived
        // classes inherit the restriction.
        if (Type.IsDefined(typeof(ScriptsReadOnlyAttribute), inherit: true)) throw new ScriptRuntimeException($"{Name} can only be read");
        // A key that is not a string matches no member and goes straight to the indexer. Constants
        // and readonly fields match no case either.
        switch (index.Type == DataType.String ? FindMembers(index.String) : [])
        {
            case [FieldInfo { IsInitOnly: false, IsLiteral: false } field, ..]:
                field.SetValue(self, ConvertValue(value, field.FieldType, index.String));
                return true;
            case [PropertyInfo { SetMethod.IsPublic: true } property, ..]:
                ScriptCall.Run(property.SetMethod, self, ConvertValue(value, property.PropertyType, index.String));
                return true;
        }
        // False tells the interpreter that nothing was written. A class without an object has no
        // indexer to write to.
        if (self is null || FindMembers("set_Item") is not [MethodInfo setter, ..]) return false;
        var parameters = setter.GetParameters();
        ScriptCall.Run(setter, self, ConvertValue(index, parameters[0].ParameterType, "key"),
            ConvertValue(value, parameters[1].ParameterType, "value"));
        return true;
    }

    /// <summary>
    /// A negative cost means that the value can't be converted. The error names the .NET type, so a
    /// float field reports "Single".
    /// </summary>
    object? ConvertValue(DynValue value, Type kind, string name) => ScriptValues.ConvertTo(runtime, value, kind, out var converted) >= 0 ? converted
        : throw new ScriptRuntimeException($"{Name}.{name} takes a {kind.Name}, not a {value.Type.ToString().ToLowerInvariant()}");

    DynValue? GetItem(object? self, DynValue index)
    {
        if (self is null || FindMembers("get_Item") is not [MethodInfo getter, ..]) return null;
        var key = ConvertValue(index, getter.GetParameters()[0].ParameterType, "key");
        // A missing dictionary key gives nil, where the indexer would throw. A list index out of
        // range still throws, and ScriptCall.Run turns that into a script error.
        return self is IDictionary map && !map.Contains(key!) ? DynValue.Nil : ScriptValues.From(runtime, ScriptCall.Run(getter, self, key));
    }

    public string AsString(object? self) => self?.ToString() ?? Name;
    public bool IsTypeCompatible(Type type, object? self) => type.IsInstanceOfType(self);

    /// <summary>
    /// Null means that the operation is not offered. For "__call" the first argument is the class
    /// itself and is skipped. Operators are static and need both operands, so hasColon must be
    /// false or the left one would be dropped.
    /// </summary>
    public DynValue? MetaIndex(Script script, object? self, string name) => name switch
    {
        "__call" when self is null && IsVisibleToScripts(Type) =>
            DynValue.NewCallback((_, args) => ScriptCall.CallBestOverload(runtime, Name, Constructors, args.GetArray(1), hasColon: false)),
        "__len" when self is ICollection list => DynValue.NewCallback((_, _) => DynValue.NewNumber(list.Count)),
        "__pairs" when self is IEnumerable items => DynValue.NewCallback((_, _) => Iterate(items)),
        _ when operators.TryGetValue(name, out var method) && FindMembers(method) is { Length: > 0 } group =>
            DynValue.NewCallback((_, args) =>
                ScriptCall.CallBestOverload(runtime, $"{Name} {name[2..]}", group.Cast<MethodBase>(), args.GetArray(), hasColon: false)),
        _ => null,
    };

    IEnumerable<MethodBase> Constructors => Type.GetConstructors().Where(IsAccessible);

    /// <summary>Lets scripts iterate over lists, starting at index 0, and over dictionaries by key.</summary>
    DynValue Iterate(IEnumerable items)
    {
        (object? Key, object? Value)[] all = items is IDictionary map
            ? [.. map.Keys.Cast<object>().Select(key => (key, map[key]))]
            : [.. items.Cast<object?>().Select((thing, place) => ((object?)place, thing))];
        // The items were copied above, so a script may change the collection inside its loop. The
        // position must advance only after the key is read: a list of "a" and "b" gives (0, "a"),
        // (1, "b"), then nil.
        int at = 0;
        return DynValue.NewCallback((_, _) => at == all.Length ? DynValue.Nil
            : DynValue.NewTuple(ScriptValues.From(runtime, all[at].Key), ScriptValues.From(runtime, all[at++].Value)));
    }
}

/// <summary>Gives scripts access to events: they can add and remove listeners. A field with a delegate can also be called.</summary>
static class ScriptEvents
{
    internal static DynValue Wrap(ScriptRuntime runtime, object? self, MemberInfo member)
    {
        var slot = new Table(runtime.Script) { ["add"] = CreateChangeFunction(runtime, self, member, add: true),
            ["remove"] = CreateChangeFunction(runtime, self, member, add: false) };
        // Outside its class, an event can only be added to or removed from, so only fields become
        // callable. A field without listeners returns nil.
        if (member is FieldInfo field)
            slot.MetaTable = new(runtime.Script)
            {
                ["__call"] = DynValue.NewCallback((_, args) =>
                    field.GetValue(self) is Delegate listeners ? ScriptValues.Call(runtime, listeners, args.GetArray(1)) : DynValue.Nil),
            };
        return DynValue.NewTable(slot);
    }

    static DynValue CreateChangeFunction(ScriptRuntime runtime, object? self, MemberInfo member, bool add) => DynValue.NewCallback((_, args) =>
    {
        // Taking the last argument makes both slot.add(f) and slot:add(f) work.
        var function = args[args.Count - 1];
        if (function.Type is not (DataType.Function or DataType.ClrFunction)) throw new ScriptRuntimeException($"{member.Name} takes a function");
        if (member is FieldInfo field)
        {
            var (listeners, listener) = ((Delegate?)field.GetValue(self), ScriptInterfaces.Wrap(runtime, function, field.FieldType));
            // Removing works because Wrap returns the same delegate for the same function and
            // type. Removing the last listener leaves null in the field.
            field.SetValue(self, add ? Delegate.Combine(listeners, listener) : Delegate.Remove(listeners, listener));
        }
        else if (member is EventInfo { EventHandlerType: { } kind } eventInfo)
            ScriptCall.Run((add ? eventInfo.AddMethod : eventInfo.RemoveMethod)!, self, ScriptInterfaces.Wrap(runtime, function, kind));
        return DynValue.Nil;
    });
}
