/// <summary>Where assets come from. Outside an editor there is one answer.</summary>
public static partial class AssetSource
{
    public static bool uiFromEditor => false;
}
