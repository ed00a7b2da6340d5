namespace Groundwork;

/// <summary>An object in the scene or in the interface, with a name, a position, children and components.</summary>
public sealed partial class TreeObject : LiveObject
{
    internal readonly List<Component> Parts = [];
    bool active = true;

    /// <summary>Creates an object, by default at the top level of the scene.</summary>
    public TreeObject(string name, Transform? parent = null) : this(name, template: false) { if (parent is not null) At.SetParent(parent, false); }

    TreeObject(string name, bool template)
    {
        Name = name;
        At = new Transform(this);
        IsTemplate = template;
        if (template) return;
        TreeRoots.Add(this);
        IsActiveInTree = true;
    }

    /// <summary>Creates a prefab: an object outside the scene whose hooks never run. Copies of it belong to the scene.</summary>
    public static TreeObject Template(string name) => new(name, template: true);

    internal bool IsTemplate { get; private set; }
    internal bool IsKept { get; private set; }

    public Transform At { get; }
    public int Layer { get; set; }
    public bool IsActiveInTree { get; internal set; }
    public IReadOnlyList<Component> Components => Parts;

    /// <summary>The object's own flag. The object is only active if all its parents are active too.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || IsDestroyed) return;
            active = value;
            TreeHooks.Refresh(this);
        }
    }

    public T Add<T>() where T : Component => (T)Add(typeof(T));

    public Component Add(Type type)
    {
        var part = (Component)Activator.CreateInstance(type, nonPublic: true)!;
        Attach(part);
        TreeHooks.Arrive(part);
        return part;
    }

    /// <summary>Adds a component and sets its fields before any of its hooks are called.</summary>
    public T Add<T>(Action<T> fill) where T : Component
    {
        var part = (T)Activator.CreateInstance(typeof(T), nonPublic: true)!;
        Attach(part);
        fill(part);
        TreeHooks.Arrive(part);
        return part;
    }

    internal void Attach(Component part)
    {
        part.Owner = this;
        Parts.Add(part);
        if (part is UIRect box) At.Box = box;
    }

    public T? Get<T>() where T : class
    {
        foreach (var part in Parts) if (part is T found && !part.IsDestroyed) return found;
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var part in Parts) if (!part.IsDestroyed && type.IsInstanceOfType(part)) return part;
        return null;
    }

    /// <summary>Finds a component by the name of its class.</summary>
    public Component? Get(string typeName)
    {
        foreach (var part in Parts)
            for (var type = part.GetType(); !part.IsDestroyed && type != typeof(Component); type = type.BaseType!)
                if (type.Name == typeName) return part;
        return null;
    }

    public IEnumerable<T> GetAll<T>() where T : class => Parts.Where(part => !part.IsDestroyed).OfType<T>().ToArray();

    public T GetOrAdd<T>() where T : Component => Get<T>() ?? Add<T>();

    /// <summary>Keeps the object when another scene is loaded. It is moved to the top level.</summary>
    public void KeepBetweenScenes()
    {
        At.SetParent(null, true);
        IsKept = true;
    }

    /// <summary>Destroys the object at the end of the frame, or after some seconds of game time.</summary>
    public void Destroy(float after = 0) => DestroyQueue.Add(this, after);
    public void DestroyNow() => TreeHooks.Remove(this);
}
