namespace Groundwork;

/// <summary>
/// A pointer event of a finger or the left mouse button. Other mouse buttons raise none. The same object is used from the press to the release.
/// </summary>
public sealed class PointerEvent
{
    public Vector2 Position, Moved, Wheel;
    /// <summary>Number of the finger on a touch screen; -1 for the mouse.</summary>
    public int Finger = PointerRouter.Mouse;
    /// <summary>The camera through which the object was pressed; null for that of the interface.</summary>
    public Camera? Camera;
    /// <summary>The topmost object under the pointer.</summary>
    public TreeObject? Hit;
    /// <summary>The point of <see cref="Hit"/> that is under the pointer.</summary>
    public Vector3 HitPoint;
    public TreeObject? PressedOn, DraggedOn;
    /// <summary>Position at which the button was pressed.</summary>
    public Vector2 PressedAt;
    public bool Dragging;
}

public interface ITakesPointer;
public interface ITakesDown : ITakesPointer { void OnDown(PointerEvent e); }
public interface ITakesUp : ITakesPointer { void OnUp(PointerEvent e); }
public interface ITakesEnter : ITakesPointer { void OnEnter(PointerEvent e); }
public interface ITakesExit : ITakesPointer { void OnExit(PointerEvent e); }
public interface ITakesClick : ITakesPointer { void OnClick(PointerEvent e); }
/// <summary>Called when the pointer is pressed on an object that can be dragged.</summary>
public interface ITakesDragPrepared : ITakesPointer { void OnDragPrepared(PointerEvent e); }
public interface ITakesDrag : ITakesPointer
{
    /// <summary>If false, a drag that starts here is handled by a parent.</summary>
    bool TakesDrag => true;
    void OnDragBegin(PointerEvent e) { }
    void OnDrag(PointerEvent e);
    void OnDragEnd(PointerEvent e) { }
}
public interface ITakesWheel : ITakesPointer { void OnWheel(PointerEvent e); }

/// <summary>Asked for every hit on its object or a descendant. If it returns false, the hit is ignored.</summary>
public interface IHitFilter
{
    bool AllowsHit(Vector2 screen, Camera? camera);
}

/// <summary>An object in the world under the pointer, and the camera that sees it.</summary>
public readonly record struct WorldHit(TreeObject Target, Vector3 Point, Camera Camera);

/// <summary>Finds the objects under the pointer and calls their event handlers.</summary>
public static class Pointer
{
    /// <summary>False to disable all pointer events.</summary>
    public static bool IsEnabled { get; set; } = true;
    /// <summary>True while the handlers of a press, a click or a drag run. What changes then is the player's doing.</summary>
    public static bool IsHandlingEvent => PointerRouter.IsHandlingEvent;
    public static bool IsOverInterface => HitSearch.FindFirst(Input.Position) is not null;

    /// <summary>Finds the object in the world under the pointer. Called if there is no widget.</summary>
    public static Func<Vector2, WorldHit?>? FindInWorld { get; set; }

    /// <summary>
    /// Called when something closes or opens that changes what is under the pointer. If the player has double-clicked there, the second click
    /// doesn't go to what he hasn't seen.
    /// </summary>
    /// <param name="evenOnSameButton">True for a dialog: a click on its button may have opened the same dialog again with another text.</param>
    public static void IgnoreSecondClick(bool evenOnSameButton = false) => PointerRouter.IgnoreSecondClick(evenOnSameButton);

    /// <summary>
    /// Call this when something appears, vanishes or changes without the player's press. A press there does nothing for a moment, because it was
    /// meant for what the player saw before.
    /// </summary>
    public static void IgnoreLatePress(TreeObject changed) => PointerRouter.IgnoreLatePress(changed);

    /// <summary>True if a click in the middle of this object would go to it now: nothing covers it, and it hasn't just changed.</summary>
    public static bool CanClick(UIRect target) => IsEnabled && PointerRouter.CanClick(target);

    /// <summary>All widgets at a point that can be clicked, the topmost first.</summary>
    public static List<TreeObject> HitsAt(Vector2 screen) => HitSearch.FindAll(screen);

    /// <summary>Calls a handler on the first enabled component of the object that has it. Parents aren't searched.</summary>
    public static bool CallHandler<T>(TreeObject? target, Action<T> call) where T : class, ITakesPointer
    {
        if (target.IfAlive() is not { IsActiveInTree: true } there) return false;
        foreach (var component in there.ComponentList)
            if (component is T handler && component.IsActiveAndEnabled) { call(handler); return true; }
        return false;
    }
}
