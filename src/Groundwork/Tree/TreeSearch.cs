namespace Groundwork;

public sealed partial class TreeObject
{
    /// <summary>The first component in this object and its descendants, searched depth first.</summary>
    public T? FindBelow<T>(bool inactiveToo = false) where T : class
    {
        if (!inactiveToo && !IsActiveInTree && !IsTemplate) return null;
        if (Get<T>() is { } here) return here;
        foreach (var child in At.Children)
            if ((inactiveToo || child.Owner.Active) && child.Owner.FindBelow<T>(inactiveToo) is { } found) return found;
        return null;
    }

    public List<T> FindAllBelow<T>(bool inactiveToo = false) where T : class
    {
        var found = new List<T>();
        Collect(this, found, inactiveToo);
        return found;

        static void Collect(TreeObject current, List<T> found, bool inactiveToo)
        {
            if (!inactiveToo && !current.Active) return;
            foreach (var component in current.ComponentList) if (component is T one && !component.IsDestroyed) found.Add(one);
            foreach (var child in current.At.Children) Collect(child.Owner, found, inactiveToo);
        }
    }

    /// <summary>The nearest component in this object and its parents.</summary>
    public T? FindAbove<T>(bool inactiveToo = false) where T : class
    {
        for (var at = At; at is not null; at = at.Parent)
            if ((inactiveToo || at.Owner.IsActiveInTree) && at.Owner.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>Finds a descendant by its path "a/b/c", even if it is inactive.</summary>
    public TreeObject? Find(string path)
    {
        var at = At;
        foreach (var name in path.Split('/'))
        {
            Transform? next = null;
            foreach (var child in at.Children) if (child.Owner.Name == name) { next = child; break; }
            if (next is null) return null;
            at = next;
        }
        return at.Owner;
    }

    /// <summary>Finds a descendant by name, searched depth first.</summary>
    public TreeObject? FindDeep(string name)
    {
        foreach (var child in At.Children)
        {
            if (child.Owner.Name == name) return child.Owner;
            if (child.Owner.FindDeep(name) is { } found) return found;
        }
        return null;
    }
}

/// <summary>The top-level objects of the scene, and searches in the whole scene.</summary>
public static class TreeRoots
{
    static readonly List<TreeObject> roots = [];
    public static IReadOnlyList<TreeObject> All => roots;

    internal static void Add(TreeObject one) => roots.Add(one);
    internal static void Remove(TreeObject one) => roots.Remove(one);
    internal static int IndexOf(TreeObject one) => roots.IndexOf(one);

    /// <summary>Finds an active object by name.</summary>
    public static TreeObject? Find(string name)
    {
        foreach (var root in roots)
        {
            if (!root.Active) continue;
            if (root.Name == name) return root;
            if (Search(root, name) is { } found) return found;
        }
        return null;

        static TreeObject? Search(TreeObject current, string name)
        {
            foreach (var child in current.At.Children)
            {
                if (!child.Owner.Active) continue;
                if (child.Owner.Name == name) return child.Owner;
                if (Search(child.Owner, name) is { } found) return found;
            }
            return null;
        }
    }

    /// <summary>All active components of a type.</summary>
    public static List<T> FindComponents<T>() where T : class => [.. roots.SelectMany(root => root.FindAllBelow<T>())];

    /// <summary>Destroys all objects at once, except those that are kept between scenes.</summary>
    public static void Clear()
    {
        foreach (var root in roots.ToArray()) if (!root.IsKept) root.DestroyNow();
    }

    internal static void Reset()
    {
        foreach (var root in roots.ToArray()) root.DestroyNow();
        roots.Clear();
    }
}
