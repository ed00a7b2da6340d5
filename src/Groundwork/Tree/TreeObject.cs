namespace Groundwork;

/// <summary>An object in the scene or in the interface, with a name, a position, children and components.</summary>
public sealed partial class TreeObject : LiveObject
{
    internal readonly List<Component> ComponentList = [];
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
    public static TreeObject CreateTemplate(string name) => new(name, template: true);

    internal bool IsTemplate { get; private set; }
    internal bool IsKept { get; private set; }

    public Transform At { get; }
    public int Layer { get; set; }
    public bool IsActiveInTree { get; internal set; }
    public IReadOnlyList<Component> Components => ComponentList;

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
        var component = (Component)Activator.CreateInstance(type, nonPublic: true)!;
        Attach(component);
        TreeHooks.OnComponentAdded(component);
        return component;
    }

    /// <summary>Adds a component and sets its fields before any of its hooks are called.</summary>
    public T Add<T>(Action<T> fill) where T : Component
    {
        var component = (T)Activator.CreateInstance(typeof(T), nonPublic: true)!;
        Attach(component);
        fill(component);
        TreeHooks.OnComponentAdded(component);
        return component;
    }

    internal void Attach(Component component)
    {
        component.Owner = this;
        ComponentList.Add(component);
        if (component is UIRect box) At.Rect = box;
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in ComponentList) if (component is T found && !component.IsDestroyed) return found;
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var component in ComponentList) if (!component.IsDestroyed && type.IsInstanceOfType(component)) return component;
        return null;
    }

    /// <summary>Finds a component by the name of its class.</summary>
    public Component? Get(string typeName)
    {
        foreach (var component in ComponentList)
            for (var type = component.GetType(); !component.IsDestroyed && type != typeof(Component); type = type.BaseType!)
                if (type.Name == typeName) return component;
        return null;
    }

    public IEnumerable<T> GetAll<T>() where T : class => ComponentList.Where(component => !component.IsDestroyed).OfType<T>().ToArray();

    public T GetOrAdd<T>() where T : Component => Get<T>() ?? Add<T>();

    /// <summary>Keeps the object when another scene is loaded. It is moved to the top level.</summary>
    public void KeepBetweenScenes()
    {
        At.SetParent(null, true);
        IsKept = true;
    }

    /// <summary>Destroys the object at the end of the frame, or after some seconds of game time.</summary>
    public void Destroy(float after = 0) => DestroyQueue.Add(this, after);
    public void DestroyNow() => TreeHooks.Destroy(this);
}
