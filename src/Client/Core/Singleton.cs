/// <summary>
/// Base of classes with a single instance, which is created on first access: <c>class PlayerDatas : Singleton&lt;PlayerDatas&gt;</c>.
/// </summary>
public abstract class Singleton<T> where T : class, new()
{
    static T? m_Instance;

    public static T Instance => m_Instance ??= new T();
}

/// <summary>
/// Base of components with a single instance. It is created on first access, on an object of its own that stays when the scene changes: <c>class
/// WindowCenter : SingletonMonobehaviour&lt;WindowCenter&gt;</c>.
/// </summary>
public abstract class SingletonMonobehaviour<T> : Component where T : SingletonMonobehaviour<T>
{
    static readonly Lock s_Root = new();
    static T? s_Instance;

    public static T Instance => s_Instance.IfAlive() ?? CreateInstance();

    /// <summary>True if the instance exists. Unlike <see cref="Instance"/>, this never creates it.</summary>
    public static bool IsValid() => s_Instance.IfAlive() is not null;

    static T CreateInstance()
    {
        lock (s_Root)
        {
            if (s_Instance.IfAlive() is { } made) return made;
            foreach (var duplicate in TreeRoots.FindComponents<T>()) duplicate.Owner.Destroy();
            var holder = new TreeObject(typeof(T).Name);
            // Assigned before the component's hooks run, because they may access Instance.
            holder.Add<T>(part => s_Instance = part);
            holder.KeepBetweenScenes();
            return s_Instance!;
        }
    }

    /// <summary>Clears the instance only if this is the registered one, not a duplicate.</summary>
    protected override void OnDestroyed()
    {
        if (ReferenceEquals(s_Instance, this)) s_Instance = null;
    }
}
