using System.Collections;
using System.Xml.Linq;
using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>The surroundings of a value that is being read: reports errors and resolves references.</summary>
interface IFillContext
{
    /// <summary>Logs that a value is invalid. Reading continues.</summary>
    void Warn(string message);
    /// <summary>
    /// Finds an object or component of the same layout by its name. If there is none, logs a warning and returns null. With the type <see
    /// cref="LayoutCall"/> the text is "Name.Method", and the result is the component that has the method.
    /// </summary>
    object? FindReference(string text, Type type);
    /// <summary>Runs the action after the whole tree was created, because references may point to later elements.</summary>
    void RunWhenComplete(Action fill);
}

/// <summary>For data assets and hooks of animation machines, which have no surrounding layout.</summary>
sealed class FillContext(string where) : IFillContext
{
    readonly List<Action> pendingActions = [];
    public void Warn(string message) => LogBook.Warning("{0}: {1}", where, message);
    public object? FindReference(string text, Type type) { Warn($"'#{text}' refers to an element, and there is none here"); return null; }
    public void RunWhenComplete(Action fill) => pendingActions.Add(fill);
    internal void Finish() { for (int i = 0; i < pendingActions.Count; i++) pendingActions[i](); }
}

/// <summary>Sets the fields of components, data assets and other objects from XML attributes and elements.</summary>
static class FieldFiller
{
    /// <summary>Attributes set simple fields. Child elements set fields with objects, lists or event calls.</summary>
    internal static void FillAll(object target, XElement from, IFillContext context, Func<string, bool>? skip = null)
    {
        foreach (var attribute in from.Attributes())
            if (skip?.Invoke(attribute.Name.LocalName) != true) Fill(target, attribute.Name.LocalName, attribute.Value, context);
        foreach (var child in from.Elements()) Fill(target, child, context);
    }

    internal static void Fill(object target, string name, string text, IFillContext context)
    {
        if (target is Component component && name == "enabled") { component.Enabled = text is "true" or "1"; return; }
        if (Members.Find(target.GetType(), name) is { } member) Set(target, member, text, context);
        else context.Warn($"{target.GetType().Name} has no field '{name}'");
    }

    internal static void Set(object target, Members.Member member, string text, IFillContext context)
    {
        if (member.Type.IsSubclassOf(typeof(LayoutEvent))) { context.RunWhenComplete(() => StoreCalls(target, member, text, context)); return; }
        if (text.Contains('#') && IsReferenceType(member.Type)) { context.RunWhenComplete(() => SetValue(target, member, text, context)); return; }
        SetValue(target, member, text, context);
    }

    static void SetValue(object target, Members.Member member, string text, IFillContext context)
    {
        try { member.Set(target, ReadValue(member.Type, text, context)); }
        catch (Exception failure) when (failure is FormatException or OverflowException or ArgumentException)
        {
            context.Warn($"{target.GetType().Name}.{member.Name}: {failure.Message}");
        }
    }

    static void Fill(object target, XElement child, IFillContext context)
    {
        if (Members.Find(target.GetType(), child.Name.LocalName) is not { } member)
        {
            context.Warn($"{target.GetType().Name} has no field '{child.Name.LocalName}'");
            return;
        }
        if (member.Type.IsSubclassOf(typeof(LayoutEvent)))
            foreach (var call in child.Elements())
                context.RunWhenComplete(() => StoreCall(target, member, ReadAttribute(call, "on") ?? "", ReadAttribute(call, "method") ?? "",
                    ReadAttribute(call, "value"), context));
        else if (!child.HasElements && !child.HasAttributes) Set(target, member, child.Value.Trim(), context);
        else member.Set(target, ReadObject(member.Type, child, member.Get(target), context));
    }

    /// <summary>Creates an object or a list from an element.</summary>
    static object? ReadObject(Type type, XElement from, object? present, IFillContext context)
    {
        if (GetItemType(type) is { } itemType)
        {
            var items = new List<object?>();
            foreach (var child in from.Elements())
            {
                int at = items.Count;
                items.Add(null);
                ReadItem(itemType, child, context, value => items[at] = value);
            }
            var list = CreateList(type, itemType, items);
            // References can't be resolved yet, so the same list is filled again later.
            if (IsReferenceType(itemType)) context.RunWhenComplete(() => Refill(list, items));
            return list;
        }
        var newType = ClassNames.Find(from.Name.LocalName) is { IsAbstract: false } named && type.IsAssignableFrom(named) ? named : type;
        var record = present is not null && present.GetType() == newType && !newType.IsValueType ? present : CreateInstance(newType, context);
        if (record is null) return null;
        FillAll(record, from, context);
        return record;
    }

    static void ReadItem(Type type, XElement child, IFillContext context, Action<object?> setItem)
    {
        if (child.HasElements || child.HasAttributes) { setItem(ReadObject(type, child, null, context)); return; }
        var text = child.Value.Trim();
        if (text == "" && !ValueText.CanRead(type) && !IsReferenceType(type)) { setItem(ReadObject(type, child, null, context)); return; }
        if (IsReferenceType(type)) context.RunWhenComplete(() => setItem(ReadValue(type, text, context)));
        else
            try { setItem(ReadValue(type, text, context)); } catch (FormatException failure)
            {
                context.Warn(failure.Message);
                setItem(GetDefault(type));
            }
    }

    static object? CreateInstance(Type type, IFillContext context)
    {
        try { return Activator.CreateInstance(type, nonPublic: true); }
        catch (MissingMethodException) { context.Warn($"{type.Name} cannot be made without values"); return null; }
    }

    internal static Type? GetItemType(Type type) =>
        type.IsArray ? type.GetElementType() : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)
            ? type.GetGenericArguments()[0] : null;

    internal static object CreateList(Type type, Type itemType, List<object?> items)
    {
        if (type.IsArray)
        {
            var array = Array.CreateInstance(itemType, items.Count);
            for (int i = 0; i < items.Count; i++) array.SetValue(items[i] ?? GetDefault(itemType), i);
            return array;
        }
        var list = (IList)Activator.CreateInstance(type)!;
        foreach (var item in items) list.Add(item ?? GetDefault(itemType));
        return list;
    }

    static void Refill(object list, List<object?> items)
    {
        for (int i = 0; i < items.Count; i++) ((IList)list)[i] = items[i];
    }

    static object? GetDefault(Type type) => type.IsValueType ? Activator.CreateInstance(type) : null;

    /// <summary>True for types that texts refer to by name: objects, components and assets.</summary>
    static bool IsReferenceType(Type type) =>
        typeof(LiveObject).IsAssignableFrom(type) || type == typeof(Transform) || (GetItemType(type) is { } item && IsReferenceType(item));

    internal static object? ReadValue(Type type, string text, IFillContext context)
    {
        if (GetItemType(type) is { } itemType)
        {
            var parts = text.Contains(',') ? text.Split(',', StringSplitOptions.TrimEntries) : itemType == typeof(string)
                || ValueText.HasParser(itemType) ? [text] : ValueText.SplitWords(text);
            return CreateList(type, itemType, [.. parts.Where(part => part != "").Select(part => ReadValue(itemType, part, context))]);
        }
        if (!IsReferenceType(type)) return ValueText.Read(type, text);
        if (text is "" or "none") return null;
        if (text[0] == '#') return context.FindReference(text[1..], type);
        var asset = AssetFinder.Find(type, text);
        if (asset is null) context.Warn($"there is no {type.Name} '{text}'");
        return asset;
    }

    /// <summary>Parses event calls such as "Close", "Choose(3)" or "#Panel.Show(true)". Several are separated by ";".</summary>
    static void StoreCalls(object target, Members.Member member, string text, IFillContext context)
    {
        foreach (var one in text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            int open = one.IndexOf('('), dot = one.LastIndexOf('.', open < 0 ? one.Length - 1 : open);
            var value = open < 0 ? null : one[(open + 1)..].TrimEnd(')');
            StoreCall(target, member, dot < 0 ? "" : one[..dot], one[(dot + 1)..(open < 0 ? one.Length : open)], value == "" ? null : value, context);
        }
    }

    static void StoreCall(object target, Members.Member member, string targetName, string method, string? value, IFillContext context)
    {
        if (member.Get(target) is not LayoutEvent calls) member.Set(target, calls = (LayoutEvent)Activator.CreateInstance(member.Type)!);
        if (context.FindReference(targetName.TrimStart('#') + "." + method, typeof(LayoutCall)) is Component listener)
            calls.Store(new(listener, method, value));
    }
}
