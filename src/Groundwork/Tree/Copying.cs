using System.Collections;
using System.Reflection;

namespace Groundwork;

public sealed partial class TreeObject
{
    /// <summary>
    /// Copies the object with its components and descendants. References within the copied tree point to the copies. References to assets and
    /// other objects stay the same.
    /// </summary>
    public TreeObject Copy(Transform? parent = null)
    {
        var copies = new Dictionary<LiveObject, LiveObject>();
        var copy = CopyTree(this, copies);
        TreeCopying.CopyFields(copies);
        copy.At.CopyFrom(At);
        if (parent is null) TreeRoots.Add(copy); else copy.At.SetParent(parent, false);
        TreeHooks.Refresh(copy);
        return copy;
    }

    static TreeObject CopyTree(TreeObject source, Dictionary<LiveObject, LiveObject> copies)
    {
        var copy = new TreeObject(source.Name, template: true) { IsTemplate = false, Layer = source.Layer };
        copy.active = source.active;
        copies[source] = copy;
        foreach (var component in source.ComponentList)
        {
            if (component.IsDestroyed) continue;
            var copied = (Component)Activator.CreateInstance(component.GetType(), nonPublic: true)!;
            copied.FieldsSetByLayout = component.FieldsSetByLayout;
            copy.Attach(copied);
            copied.Enabled = component.Enabled;
            copies[component] = copied;
        }
        foreach (var child in source.At.Children)
        {
            var copied = CopyTree(child.Owner, copies);
            copied.At.CopyFrom(child);
            copied.At.SetParent(copy.At, false);
        }
        return copy;
    }
}

/// <summary>Copies the field values of components.</summary>
static class TreeCopying
{
    /// <summary>
    /// A field to copy. If <c>Always</c> is false, it is only copied if the layout has set it. If <c>Plain</c> is true, its value can't contain
    /// references to other objects.
    /// </summary>
    readonly record struct FieldToCopy(FieldInfo Field, bool Always, bool Plain);
    static readonly Dictionary<Type, (FieldToCopy[] Steps, FieldInfo[] Slots)> fieldsByType = [];

    internal static void CopyFields(Dictionary<LiveObject, LiveObject> copies)
    {
        foreach (var (source, copy) in copies)
        {
            if (source is not Component component) continue;
            var (fields, events) = GetFields(source.GetType());
            foreach (var field in fields)
            {
                if (!field.Always && component.FieldsSetByLayout?.Contains(field.Field.Name) != true) continue;
                var value = field.Field.GetValue(source);
                field.Field.SetValue(copy, field.Plain ? value : CopyValue(value, copies));
            }
            foreach (var eventField in events)
                if (eventField.GetValue(source) is LayoutEvent { CallCount: > 0 } stored) CopyCalls(eventField, stored, copy, copies);
        }
    }

    static void CopyCalls(FieldInfo events, LayoutEvent stored, LiveObject copy, Dictionary<LiveObject, LiveObject> copies)
    {
        if (events.GetValue(copy) is not LayoutEvent calls) events.SetValue(copy, calls = (LayoutEvent)Activator.CreateInstance(events.FieldType)!);
        calls.CopyFrom(stored, one => CopyValue(one, copies));
    }

    /// <summary>Lists the fields to copy. Event lists are separate: the copy gets a new list with the calls from the layout.</summary>
    static (FieldToCopy[] Steps, FieldInfo[] Slots) GetFields(Type type)
    {
        if (fieldsByType.TryGetValue(type, out var known)) return known;
        var (fields, events) = (new List<FieldToCopy>(), new List<FieldInfo>());
        for (var at = type; at is not null && at != typeof(Component) && at != typeof(object); at = at.BaseType)
            foreach (var field in at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (field.FieldType.IsSubclassOf(typeof(LayoutEvent))) events.Add(field);
                else if (!field.IsInitOnly && !typeof(Delegate).IsAssignableFrom(field.FieldType))
                    fields.Add(new(field, field.IsPublic || field.IsDefined(typeof(KeptAttribute)), IsPlain(field.FieldType)));
        return fieldsByType[type] = ([.. fields], [.. events]);
    }

    static bool IsPlain(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || (type.IsValueType && type.Namespace is "System.Numerics" or "Groundwork");

    static object? CopyValue(object? value, Dictionary<LiveObject, LiveObject> copies)
    {
        switch (value)
        {
            case null: return null;
            case LiveObject one: return copies.TryGetValue(one, out var copied) ? copied : one;
            case Transform transform: return copies.TryGetValue(transform.Owner, out var copiedObject) ? ((TreeObject)copiedObject).At : transform;
            case ITemplateValue record: return record.CreateCopy(inner => CopyValue(inner, copies));
            case Array array when !array.GetType().GetElementType()!.IsPrimitive:
            {
                var copy = (Array)array.Clone();
                for (int i = 0; i < copy.Length; i++) copy.SetValue(CopyValue(copy.GetValue(i), copies), i);
                return copy;
            }
            case Array numbers: return numbers.Clone();
            case IList list when list.GetType().IsGenericType:
            {
                var copy = (IList)Activator.CreateInstance(list.GetType())!;
                foreach (var item in list) copy.Add(CopyValue(item, copies));
                return copy;
            }
            default: return IsRecord(value.GetType()) ? CopyRecord(value, copies) : value;
        }
    }

    /// <summary>True for small data classes, which are copied instead of shared.</summary>
    static bool IsRecord(Type type) =>
        type.IsDefined(typeof(SerializableAttribute)) && type is { IsPrimitive: false, IsEnum: false } && type != typeof(string)
            && type.Namespace?.StartsWith("System") != true;

    static object CopyRecord(object value, Dictionary<LiveObject, LiveObject> copies)
    {
        var copy = Activator.CreateInstance(value.GetType(), nonPublic: true)!;
        foreach (var field in GetFields(value.GetType()).Steps) field.Field.SetValue(copy, CopyValue(field.Field.GetValue(value), copies));
        return copy;
    }
}

/// <summary>A value in a component that copies itself and replaces its own references to copied objects.</summary>
public interface ITemplateValue
{
    object CreateCopy(Func<object?, object?> findCopy);
}
