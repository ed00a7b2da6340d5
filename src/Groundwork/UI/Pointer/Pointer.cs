namespace Groundwork;

/// <summary>One event of the pointer, as its handlers see it. From press to release it is the same object.</summary>
public sealed class PointerEvent
{
    public Vector2 Position, Moved, Wheel;
    /// <summary>0 = primary.</summary>
    public int Button;
    /// <summary>The finger on a touch screen; -1 = the mouse.</summary>
    public int Finger = PointerRouter.Mouse;
    /// <summary>Camera through which the pointer went down; null = the interface's own.</summary>
    public Viewer? By;
    /// <summary>The first thing under the pointer now, and where it was hit.</summary>
    public TreeObject? Hit;
    public Vector3 HitPoint;
    public TreeObject? PressedOn, DraggedOn;
    /// <summary>Where the button went down.</summary>
    public Vector2 PressedAt;
    public bool Dragging;
}

public interface ITakesPointer;
public interface ITakesDown : ITakesPointer { void OnDown(PointerEvent at); }
public interface ITakesUp : ITakesPointer { void OnUp(PointerEvent at); }
public interface ITakesEnter : ITakesPointer { void OnEnter(PointerEvent at); }
public interface ITakesExit : ITakesPointer { void OnExit(PointerEvent at); }
public interface ITakesClick : ITakesPointer { void OnClick(PointerEvent at); }
/// <summary>The pointer went down on something that could be dragged.</summary>
public interface ITakesDragPrepared : ITakesPointer { void OnDragPrepared(PointerEvent at); }
public interface ITakesDrag : ITakesPointer
{
    /// <summary>Off: a drag that begins here moves what stands around.</summary>
    bool TakesDrag => true;
    void OnDragBegin(PointerEvent at) { }
    void OnDrag(PointerEvent at);
    void OnDragEnd(PointerEvent at) { }
}
public interface ITakesWheel : ITakesPointer { void OnWheel(PointerEvent at); }

/// <summary>Asked for every hit on its object or anything below; one "no" drops the hit.</summary>
public interface IHitFilter
{
    bool Lets(Vector2 screen, Viewer? by);
}

/// <summary>Something in the 3D world under the pointer, seen through a camera.</summary>
public readonly record struct WorldHit(TreeObject On, Vector3 Point, Viewer By);

/// <summary>Finds what lies under the pointer and hands events on.</summary>
public static class Pointer
{
    /// <summary>Off: nothing hears the pointer.</summary>
    public static bool On { get; set; } = true;
    public static bool OverInterface => HitSearch.First(Input.Position) is not null;

    /// <summary>Asked when no part of the interface lies under the pointer.</summary>
    public static Func<Vector2, WorldHit?>? World { get; set; }

    /// <summary>Everything of the interface at a point that takes hits, the uppermost first.</summary>
    public static List<TreeObject> HitsAt(Vector2 screen) => HitSearch.All(screen);

    /// <summary>Runs one kind of handler on one object, not on its parents: the first enabled component that has it.</summary>
    public static bool Run<T>(TreeObject? on, Action<T> call) where T : class, ITakesPointer
    {
        if (on.Live() is not { ActiveInTree: true } there) return false;
        foreach (var part in there.Parts)
            if (part is T handler && part.IsActiveAndEnabled) { call(handler); return true; }
        return false;
    }
}
