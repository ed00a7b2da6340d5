namespace Groundwork;

/// <summary>Finds assets that a layout or data asset refers to by name, such as sprites, layouts, materials and sounds.</summary>
public static class AssetFinder
{
    static readonly Dictionary<Type, Func<string, LiveObject?>> finders = new()
    {
        [typeof(Sprite)] = Sprites.Find,
        [typeof(Texture)] = name => Sprites.Find(name)?.Texture,
        [typeof(TreeObject)] = Layouts.GetTemplate,
        [typeof(SoundClip)] = SoundClip.Find,
        [typeof(MotionClip)] = MotionClip.Find,
        [typeof(MachineAsset)] = MachineAsset.Find,
    };

    /// <summary>Registers the method that finds assets of a type by name.</summary>
    public static void Add<T>(Func<string, T?> find) where T : LiveObject => finders[typeof(T)] = find;

    public static object? Find(Type type, string name)
    {
        for (var current = type; current is not null && current != typeof(LiveObject); current = current.BaseType)
            if (finders.TryGetValue(current, out var find)) return find(name) is { } found && type.IsInstanceOfType(found) ? found : null;
        if (type == typeof(Transform)) return Layouts.GetTemplate(name)?.At;
        return typeof(Component).IsAssignableFrom(type) ? Layouts.GetTemplate(name)?.Get(type) : null;
    }
}
