namespace Vexal.UI;

/// <summary>Moves the buttons of the main interface in and out.</summary>
public partial class MainPositionTween : Component
{
    /// <summary>Seconds until they go back to their usual places; 0 leaves them.</summary>
    public static float resetToDefaultTimer;
}
