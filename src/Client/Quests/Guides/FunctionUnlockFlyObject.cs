namespace Vexal.UI;

/// <summary>The icon of a new function on its way to its place.</summary>
public partial class FunctionUnlockFlyObject : Component
{
    /// <summary>Whether the grid of functions must be seen, and which group of skills.</summary>
    [StandIn("flights of new functions")] public static Action<bool, int>? functionUnLockShowBeginEvent;
}
