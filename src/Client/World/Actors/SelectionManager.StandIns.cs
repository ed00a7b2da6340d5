public static partial class SelectionManager
{
    /// <summary>The marks of a hall where souls are gathered.</summary>
    [StandIn("marks under the feet")] public static void ClearJHSfx() { }
}
