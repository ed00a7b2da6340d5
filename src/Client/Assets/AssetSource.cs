/// <summary>Where assets come from. Outside an editor there is one answer.</summary>
public static partial class AssetSource
{
    public static bool allFromEditor => false;
    public static bool audioFromEditor => false;
    public static bool effectFromEditor => false;
    public static bool sceneFromEditor => false;
    public static bool mobFromEditor => false;
    public static bool refdataFromEditor => false;
    public static bool shaderFromEditor => false;
    public static bool uiFromEditor => false;
    public static bool builtInFromEditor => false;
}
