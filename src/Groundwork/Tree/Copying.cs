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
        var twins = new Dictionary<LiveObject, LiveObject>();
        var copy = CopyTree(this, twins);
        TreeCopying.CopyFields(twins);
        copy.At.CopyFrom(At);
        if (parent is null) TreeRoots.Add(copy); else copy.At.SetParent(parent, false);
        TreeHooks.Refresh(copy);
        return copy;
    }

    static TreeObject CopyTree(TreeObject source, Dictionary<LiveObject, LiveObject> twins)
    {
        var copy = new TreeObject(source.Name, template: true) { IsTemplate = false, Layer = source.Layer };
        copy.active = source.active;
        twins[source] = copy;
        foreach (var part in source.Parts)
        {
            if (part.IsDestroyed) continue;
            var twin = (Component)Activator.CreateInstance(part.GetType(), nonPublic: true)!;
            twin.FieldsSetByLayout = part.FieldsSetByLayout;
            copy.Attach(twin);
            twin.Enabled = part.Enabled;
            twins[part] = twin;
        }
        foreach (var child in source.At.Children)
        {
            var twin = CopyTree(child.Owner, twins);
            twin.At.CopyFrom(child);
            twin.At.SetParent(copy.At, false);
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
    readonly record struct Step(FieldInfo Field, bool Always, bool Plain);
    static readonly Dictionary<Type, (Step[] Steps, FieldInfo[] Slots)> fieldsByType = [];

    internal static void CopyFields(Dictionary<LiveObject, LiveObject> twins)
    {
        foreach (var (source, copy) in twins)
        {
            if (source is not Component part) continue;
            var (steps, slots) = GetFields(source.GetType());
            foreach (var step in steps)
            {
                if (!step.Always && part.FieldsSetByLayout?.Contains(step.Field.Name) != true) continue;
                var value = step.Field.GetValue(source);
                step.Field.SetValue(copy, step.Plain ? value : CopyValue(value, twins));
            }
            foreach (var slot in slots)
                if (slot.GetValue(source) is LayoutEvent { CallCount: > 0 } stored) CopyCalls(slot, stored, copy, twins);
        }
    }

    static void CopyCalls(FieldInfo slots, LayoutEvent stored, LiveObject copy, Dictionary<LiveObject, LiveObject> twins)
    {
        if (slots.GetValue(copy) is not LayoutEvent calls) slots.SetValue(copy, calls = (LayoutEvent)Activator.CreateInstance(slots.FieldType)!);
        calls.CopyFrom(stored, one => CopyValue(one, twins));
    }

    /// <summary>Lists the fields to copy. Event lists are separate: the copy gets a new list with the calls from the layout.</summary>
    static (Step[] Steps, FieldInfo[] Slots) GetFields(Type type)
    {
        if (fieldsByType.TryGetValue(type, out var known)) return known;
        var (steps, slots) = (new List<Step>(), new List<FieldInfo>());
        for (var at = type; at is not null && at != typeof(Component) && at != typeof(object); at = at.BaseType)
            foreach (var field in at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (field.FieldType.IsSubclassOf(typeof(LayoutEvent))) slots.Add(field);
                else if (!field.IsInitOnly && !typeof(Delegate).IsAssignableFrom(field.FieldType))
                    steps.Add(new(field, field.IsPublic || field.IsDefined(typeof(KeptAttribute)), IsPlain(field.FieldType)));
        return fieldsByType[type] = ([.. steps], [.. slots]);
    }

    static bool IsPlain(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || (type.IsValueType && type.Namespace is "System.Numerics" or "Groundwork");

    static object? CopyValue(object? value, Dictionary<LiveObject, LiveObject> twins)
    {
        switch (value)
        {
            case null: return null;
            case LiveObject one: return twins.TryGetValue(one, out var twin) ? twin : one;
            case Transform place: return twins.TryGetValue(place.Owner, out var moved) ? ((TreeObject)moved).At : place;
            case ITemplateValue record: return record.CreateCopy(inner => CopyValue(inner, twins));
            case Array array when !array.GetType().GetElementType()!.IsPrimitive:
            {
                var copy = (Array)array.Clone();
                for (int i = 0; i < copy.Length; i++) copy.SetValue(CopyValue(copy.GetValue(i), twins), i);
                return copy;
            }
            case Array numbers: return numbers.Clone();
            case IList list when list.GetType().IsGenericType:
            {
                var copy = (IList)Activator.CreateInstance(list.GetType())!;
                foreach (var item in list) copy.Add(CopyValue(item, twins));
                return copy;
            }
            default: return IsRecord(value.GetType()) ? CopyRecord(value, twins) : value;
        }
    }

    /// <summary>True for small data classes, which are copied instead of shared.</summary>
    static bool IsRecord(Type type) =>
        type.IsDefined(typeof(SerializableAttribute)) && type is { IsPrimitive: false, IsEnum: false } && type != typeof(string)
            && type.Namespace?.StartsWith("System") != true;

    static object CopyRecord(object value, Dictionary<LiveObject, LiveObject> twins)
    {
        var copy = Activator.CreateInstance(value.GetType(), nonPublic: true)!;
        foreach (var step in GetFields(value.GetType()).Steps) step.Field.SetValue(copy, CopyValue(step.Field.GetValue(value), twins));
        return copy;
    }
}

/// <summary>A value in a component that copies itself and replaces its own references to copied objects.</summary>
public interface ITemplateValue
{
    object CreateCopy(Func<object?, object?> carry);
}
