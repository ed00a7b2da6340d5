/// <summary>A class with one instance, made at the first access: <c>class PlayerDatas : Singleton&lt;PlayerDatas&gt;</c>.</summary>
public abstract class Singleton<T> where T : class, new()
{
    static T? m_Instance;

    public static T Instance => m_Instance ??= new T();
}

/// <summary>
/// A component with one instance on an object of its own, made at the first access and kept when another scene comes:
/// <c>class WindowCenter : SingletonMonobehaviour&lt;WindowCenter&gt;</c>.
/// </summary>
public abstract class SingletonMonobehaviour<T> : Component where T : SingletonMonobehaviour<T>
{
    static readonly Lock s_Root = new();
    static T? s_Instance;

    public static T Instance => s_Instance.Live() ?? Make();

    /// <summary>Whether there is one; never makes it.</summary>
    public static bool IsValid() => s_Instance.Live() is not null;

    static T Make()
    {
        lock (s_Root)
        {
            if (s_Instance.Live() is { } made) return made;
            foreach (var stray in TreeRoots.Components<T>()) stray.Owner.Destroy();
            var home = new TreeObject(typeof(T).Name);
            // In its place before its hooks run, because these may ask for the instance.
            home.Add<T>(part => s_Instance = part);
            home.Keep();
            return s_Instance!;
        }
    }

    /// <summary>A stray one that goes leaves the living one in its place.</summary>
    protected override void OnDestroyed()
    {
        if (ReferenceEquals(s_Instance, this)) s_Instance = null;
    }
}
