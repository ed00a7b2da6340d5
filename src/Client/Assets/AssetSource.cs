/// <summary>
/// Whether assets of each kind come from an editor project instead of packs. This build has no editor, so every value is false and setters do
/// nothing.
/// </summary>
public static partial class AssetSource
{
    public static bool audioFromEditor { get => false; set { } }
    public static bool videoFromEditor { get => false; set { } }
    public static bool effectFromEditor { get => false; set { } }
    public static bool mobFromEditor { get => false; set { } }
    public static bool refdataFromEditor { get => false; set { } }
    public static bool sceneFromEditor { get => false; set { } }
    public static bool shaderFromEditor { get => false; set { } }
    public static bool uiFromEditor { get => false; set { } }
    public static bool builtInFromEditor { get => false; set { } }
    public static bool luaFromEditor { get => false; set { } }
    public static bool patchFromEditor { get => false; set { } }
    public static bool allFromEditor { get => false; set { } }
}
