/// <summary>
/// Where assets come from, kind by kind. Only somebody who works on the game in an editor could choose; outside of it there is one answer,
/// and choosing does nothing.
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
