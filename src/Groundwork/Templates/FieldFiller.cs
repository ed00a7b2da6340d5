using System.Collections;
using System.Xml.Linq;
using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>The surroundings of a value that is being read: reports errors and resolves references.</summary>
interface IFillContext
{
    /// <summary>Logs that a value is invalid. Reading continues.</summary>
    void Warn(string message);
    /// <summary>Finds an object or component of the same layout by "#Name". If there is none, logs a warning and returns null.</summary>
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
    internal static void FillAll(object target, XElement from, IFillContext place, Func<string, bool>? skip = null)
    {
        foreach (var given in from.Attributes())
            if (skip?.Invoke(given.Name.LocalName) != true) Fill(target, given.Name.LocalName, given.Value, place);
        foreach (var child in from.Elements()) Fill(target, child, place);
    }

    internal static void Fill(object target, string name, string text, IFillContext place)
    {
        if (target is Component part && name == "enabled") { part.Enabled = text is "true" or "1"; return; }
        if (Members.Find(target.GetType(), name) is { } slot) Set(target, slot, text, place);
        else place.Warn($"{target.GetType().Name} has no field '{name}'");
    }

    internal static void Set(object target, Members.Slot slot, string text, IFillContext place)
    {
        if (slot.Type.IsSubclassOf(typeof(LayoutEvent))) { place.RunWhenComplete(() => StoreCalls(target, slot, text, place)); return; }
        if (text.Contains('#') && IsReferenceType(slot.Type)) { place.RunWhenComplete(() => SetValue(target, slot, text, place)); return; }
        SetValue(target, slot, text, place);
    }

    static void SetValue(object target, Members.Slot slot, string text, IFillContext place)
    {
        try { slot.Set(target, Value(slot.Type, text, place)); }
        catch (Exception failure) when (failure is FormatException or OverflowException or ArgumentException)
        {
            place.Warn($"{target.GetType().Name}.{slot.Name}: {failure.Message}");
        }
    }

    static void Fill(object target, XElement child, IFillContext place)
    {
        if (Members.Find(target.GetType(), child.Name.LocalName) is not { } slot) { place.Warn($"{target.GetType().Name} has no field '{child.Name.LocalName}'"); return; }
        if (slot.Type.IsSubclassOf(typeof(LayoutEvent)))
            foreach (var call in child.Elements())
                place.RunWhenComplete(() => StoreCall(target, slot, ReadAttribute(call, "on") ?? "", ReadAttribute(call, "method") ?? "", ReadAttribute(call, "value"), place));
        else if (!child.HasElements && !child.HasAttributes) Set(target, slot, child.Value.Trim(), place);
        else slot.Set(target, ReadObject(slot.Type, child, slot.Get(target), place));
    }

    /// <summary>Creates an object or a list from an element.</summary>
    static object? ReadObject(Type type, XElement from, object? present, IFillContext place)
    {
        if (ItemType(type) is { } itemType)
        {
            var items = new List<object?>();
            foreach (var child in from.Elements()) { int at = items.Count; items.Add(null); Item(itemType, child, place, value => items[at] = value); }
            var list = Collect(type, itemType, items);
            // References can't be resolved yet, so the same list is filled again later.
            if (IsReferenceType(itemType)) place.RunWhenComplete(() => Refill(list, items));
            return list;
        }
        var made = ClassNames.Find(from.Name.LocalName) is { IsAbstract: false } named && type.IsAssignableFrom(named) ? named : type;
        var record = present is not null && present.GetType() == made && !made.IsValueType ? present : CreateInstance(made, place);
        if (record is null) return null;
        FillAll(record, from, place);
        return record;
    }

    static void Item(Type type, XElement child, IFillContext place, Action<object?> give)
    {
        if (child.HasElements || child.HasAttributes) { give(ReadObject(type, child, null, place)); return; }
        var text = child.Value.Trim();
        if (text == "" && !ValueText.CanRead(type) && !IsReferenceType(type)) { give(ReadObject(type, child, null, place)); return; }
        if (IsReferenceType(type)) place.RunWhenComplete(() => give(Value(type, text, place)));
        else try { give(Value(type, text, place)); } catch (FormatException failure) { place.Warn(failure.Message); give(GetDefault(type)); }
    }

    static object? CreateInstance(Type type, IFillContext place)
    {
        try { return Activator.CreateInstance(type, nonPublic: true); }
        catch (MissingMethodException) { place.Warn($"{type.Name} cannot be made without values"); return null; }
    }

    internal static Type? ItemType(Type type) =>
        type.IsArray ? type.GetElementType() : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)
            ? type.GetGenericArguments()[0] : null;

    internal static object Collect(Type type, Type itemType, List<object?> items)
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
        typeof(LiveObject).IsAssignableFrom(type) || type == typeof(Transform) || (ItemType(type) is { } item && IsReferenceType(item));

    internal static object? Value(Type type, string text, IFillContext place)
    {
        if (ItemType(type) is { } itemType)
        {
            var parts = text.Contains(',') ? text.Split(',', StringSplitOptions.TrimEntries) : itemType == typeof(string)
                || ValueText.HasParser(itemType) ? [text] : ValueText.SplitWords(text);
            return Collect(type, itemType, [.. parts.Where(part => part != "").Select(part => Value(itemType, part, place))]);
        }
        if (!IsReferenceType(type)) return ValueText.Read(type, text);
        if (text is "" or "none") return null;
        if (text[0] == '#') return place.FindReference(text[1..], type);
        var asset = AssetFinder.Find(type, text);
        if (asset is null) place.Warn($"there is no {type.Name} '{text}'");
        return asset;
    }

    /// <summary>Parses event calls such as "Close", "Choose(3)" or "#Panel.Show(true)". Several are separated by ";".</summary>
    static void StoreCalls(object target, Members.Slot slot, string text, IFillContext place)
    {
        foreach (var one in text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            int open = one.IndexOf('('), dot = one.LastIndexOf('.', open < 0 ? one.Length - 1 : open);
            var value = open < 0 ? null : one[(open + 1)..].TrimEnd(')');
            StoreCall(target, slot, dot < 0 ? "" : one[..dot], one[(dot + 1)..(open < 0 ? one.Length : open)], value == "" ? null : value, place);
        }
    }

    static void StoreCall(object target, Members.Slot slot, string on, string method, string? value, IFillContext place)
    {
        if (slot.Get(target) is not LayoutEvent calls) slot.Set(target, calls = (LayoutEvent)Activator.CreateInstance(slot.Type)!);
        if (place.FindReference(on.TrimStart('#') + "." + method, typeof(LayoutCall)) is Component listener)
            calls.Store(new(listener, method, value));
    }
}
