namespace Vexal.UI;

/// <summary>Covers the screen while a map loads.</summary>
public static partial class LoadingWin
{
    public static bool isCrossServerOneVsOne;
}
