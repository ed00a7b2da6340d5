namespace Vexal.UI;

/// <summary>The icon of a new function on its way to its place.</summary>
public partial class FunctionUnlockFlyObject : Component
{
    /// <summary>Whether the grid of functions must be seen, and which group of skills.</summary>
    [StandIn("flights of new functions")] public static Action<bool, int>? functionUnLockShowBeginEvent;
    [StandIn("flights of new functions")] public void SetContent(FunctionUnlockType type, int id) { }
    [StandIn("flights of new functions")] public void Begin(Action? callBack) => callBack?.Invoke();
}

/// <summary>What is new.</summary>
public enum FunctionUnlockType { Treasure = 1, Normal, TreasureSkill, Skill, TreasureFunc, TreasureChapter }
