namespace Groundwork;

/// <summary>One event of the pointer, as its handlers see it.</summary>
public sealed class PointerEvent
{
    public Vector2 Position, Moved, Wheel;
    /// <summary>0 = primary.</summary>
    public int Button;
    /// <summary>Camera through which the pointer went down; null = the interface's own.</summary>
    public Viewer? By;
    /// <summary>The first thing under the pointer, and where it was hit.</summary>
    public TreeObject? Hit;
    public Vector3 HitPoint;
    public TreeObject? PressedOn, DraggedOn;
    public bool Dragging;
}

public interface ITakesPointer;
public interface ITakesDown : ITakesPointer { void OnDown(PointerEvent at); }
public interface ITakesUp : ITakesPointer { void OnUp(PointerEvent at); }
public interface ITakesEnter : ITakesPointer { void OnEnter(PointerEvent at); }
public interface ITakesExit : ITakesPointer { void OnExit(PointerEvent at); }
public interface ITakesClick : ITakesPointer { void OnClick(PointerEvent at); }
public interface ITakesSubmit : ITakesPointer { void OnSubmit(PointerEvent at); }
public interface ITakesDragPrepared : ITakesPointer { void OnDragPrepared(PointerEvent at); }
public interface ITakesDrag : ITakesPointer
{
    void OnDragBegin(PointerEvent at);
    void OnDrag(PointerEvent at);
    void OnDragEnd(PointerEvent at);
}
public interface ITakesWheel : ITakesPointer { void OnWheel(PointerEvent at); }

/// <summary>Asked for every hit on its object or anything below; one "no" drops the hit.</summary>
public interface IHitFilter
{
    bool Lets(Vector2 screen, Viewer? by);
}

/// <summary>Finds what lies under the pointer and hands events on.</summary>
public static class Pointer
{
    /// <summary>Off: nothing in the interface hears the pointer.</summary>
    public static bool On { get; set; } = true;
    public static bool OverInterface => HitsAt(Input.Position).Count > 0;
    /// <summary>Everything at a point that takes hits, the uppermost first.</summary>
    public static List<TreeObject> HitsAt(Vector2 screen) => [];
    /// <summary>Runs one kind of handler on one object, not on its parents.</summary>
    public static bool Run<T>(TreeObject? on, Action<T> call) where T : class, ITakesPointer
    {
        if (on.Live()?.Get<T>() is not { } handler) return false;
        call(handler);
        return true;
    }
}
