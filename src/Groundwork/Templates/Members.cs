/*
 * Finds by reflection what a layout may set on a class and keeps the result per type, so each
 * class is examined once. The constructor fills two tables, one by exact name and one ignoring
 * case, and Find asks them in that order. Fields are entered before properties, so a field wins
 * over a property with the same plain name.
 */
using System.Reflection;

namespace Groundwork;

/// <summary>
/// The fields and properties of a class that layouts can set, including private and inherited ones. They are found by their exact name, or
/// ignoring case and the prefix "m_".
/// </summary>
sealed class Members
{
    /// <summary>
    /// Exactly one of Field and Property is set, which is why the other can be used without a
    /// check.
    /// </summary>
    internal sealed record Member(string Name, Type Type, FieldInfo? Field, PropertyInfo? Property)
    {
        internal object? Get(object target) => Field is not null ? Field.GetValue(target) : Property!.CanRead ? Property.GetValue(target) : null;

        internal void Set(object target, object? value)
        {
            if (Field is null) { Property!.SetValue(target, value); return; }
            Field.SetValue(target, value);
            // Only fields are recorded here; a value set through a property leaves no entry.
            if (target is Component component) (component.FieldsSetByLayout ??= []).Add(Field.Name);
        }
    }

    static readonly Dictionary<Type, Members> cache = [];
    readonly Dictionary<string, Member> exact = new(StringComparer.Ordinal), loose = new(StringComparer.OrdinalIgnoreCase);

    internal static Members GetMembers(Type type)
    {
        lock (cache) return cache.TryGetValue(type, out var found) ? found : cache[type] = new(type);
    }

    internal static Member? Find(Type type, string name)
    {
        var all = GetMembers(type);
        return all.exact.TryGetValue(name, out var found) || all.loose.TryGetValue(name, out found) ? found : null;
    }

    /// <summary>In order of declaration, starting with those of base classes.</summary>
    internal IEnumerable<Member> Fields => exact.Values.Where(member => member.Field is not null);

    /// <summary>
    /// Reflection on a subclass doesn't return the private fields of its base classes, so each
    /// class is asked only for its own members.
    /// </summary>
    const BindingFlags DeclaredMembers = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    Members(Type type)
    {
        var classes = new List<Type>();
        for (var at = type; at is not null && at != typeof(Component) && at != typeof(LiveObject) && at != typeof(object); at = at.BaseType)
            classes.Insert(0, at);
        // Base classes come first, so a subclass field with the same plain name replaces the
        // inherited one in the loose table. Read-only fields are left out unless they hold a
        // LayoutEvent.
        foreach (var at in classes)
            foreach (var field in at.GetFields(DeclaredMembers))
                if (!typeof(Delegate).IsAssignableFrom(field.FieldType) && (!field.IsInitOnly || field.FieldType.IsSubclassOf(typeof(LayoutEvent))))
                    Add(new(field.Name, field.FieldType, field, null), GetPlainName(field.Name));
        // This runs from the subclass down to its bases because the first property of a name is
        // kept. A settable auto-property is usually skipped: its backing field has already claimed
        // the name, so its value is written without calling the setter.
        for (int i = classes.Count - 1; i >= 0; i--)
            foreach (var property in classes[i].GetProperties(DeclaredMembers))
                if (property.SetMethod is not null && property.GetIndexParameters().Length == 0 && !loose.ContainsKey(property.Name))
                    Add(new(property.Name, property.PropertyType, null, property), property.Name);
    }

    /// <summary>
    /// "m_Title" can be found as "title" and as "M_TITLE". The full name is only added if free, so
    /// it can't displace another member's plain name.
    /// </summary>
    void Add(Member member, string plain)
    {
        exact[member.Name] = member;
        loose[plain] = member;
        loose.TryAdd(member.Name, member);
    }

    /// <summary>Returns "Title" for "m_Title" and for the backing field of the property Title.</summary>
    static string GetPlainName(string name) =>
        name.StartsWith('<') ? name[1..name.IndexOf('>')] : name.StartsWith("m_", StringComparison.Ordinal) ? name[2..] : name;
}
