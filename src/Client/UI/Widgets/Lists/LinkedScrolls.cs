/// <summary>A table whose header row and first column stay visible. Three scroll areas move together, in one direction at a time.</summary>
public class ScrollRectGroup : Component, ITakesDragPrepared, ITakesDrag, ITakesWheel
{
    public enum Direction { None, Horizontal, Vertical, Both }

    ScrollArea[] m_ScrollRects = [];
    /// <summary>The only direction in which the table scrolls. With <see cref="Direction.Both"/> each drag decides.</summary>
    Direction m_OnlyDirection = Direction.Both;
    /// <summary>Length of a drag in pixels before its direction is decided.</summary>
    float m_Offset = 100;
    readonly Dictionary<Direction, ScrollArea> scrollRects = [];
    Direction m_Direction;
    Vector2 m_StartPosition;

    public Direction direction
    {
        get => m_Direction;
        set
        {
            if (m_Direction == value) return;
            m_Direction = value;
            bool scrollsHorizontally =
                value is Direction.Horizontal or Direction.Both, scrollsVertically = value is Direction.Vertical or Direction.Both;
            scrollRects[Direction.Horizontal].Horizontal = scrollsHorizontally;
            scrollRects[Direction.Vertical].Vertical = scrollsVertically;
            (scrollRects[Direction.Both].Horizontal, scrollRects[Direction.Both].Vertical) = (scrollsHorizontally, scrollsVertically);
        }
    }

    protected override void OnCreated()
    {
        foreach (var view in m_ScrollRects)
            scrollRects.Add(!view.Horizontal ? Direction.Vertical : view.Vertical ? Direction.Both : Direction.Horizontal, view);
        Initialize();
    }

    /// <summary>Scrolls to the upper left corner.</summary>
    public void Initialize()
    {
        direction = Direction.Both;
        (scrollRects[Direction.Both].HorizontalPosition, scrollRects[Direction.Both].VerticalPosition) = (0, 1);
        scrollRects[Direction.Horizontal].HorizontalPosition = 0;
        scrollRects[Direction.Vertical].VerticalPosition = 1;
    }

    public void OnDragPrepared(PointerEvent at) { foreach (var view in m_ScrollRects) view.OnDragPrepared(at); }

    public void OnDragBegin(PointerEvent at)
    {
        direction = Direction.Both;
        Begin(at);
        m_StartPosition = at.Position;
    }

    void Begin(PointerEvent at) { foreach (var view in m_ScrollRects) view.OnDragBegin(at); }

    public void OnDrag(PointerEvent at)
    {
        if (direction == Direction.Both && m_OnlyDirection != Direction.Both) direction = m_OnlyDirection;
        else if (direction == Direction.Both && GetDirection(at.Position - m_StartPosition) is { } decided)
        {
            direction = decided;
            Begin(at);
        }
        if (direction != Direction.Both) foreach (var view in m_ScrollRects) view.OnDrag(at);
    }

    Direction? GetDirection(Vector2 movement) =>
        MathF.Abs(movement.X) > m_Offset ? Direction.Horizontal : MathF.Abs(movement.Y) > m_Offset ? Direction.Vertical : null;

    public void OnDragEnd(PointerEvent at) { foreach (var view in m_ScrollRects) view.OnDragEnd(at); }

    public void OnWheel(PointerEvent at)
    {
        direction = Direction.Both;
        scrollRects[Direction.Vertical].OnWheel(at);
        scrollRects[Direction.Both].OnWheel(at);
    }
}

namespace Vexal.UI
{
    /// <summary>For a scroll area inside another one: drags across its own direction scroll the outer area.</summary>
    public class NestingScrollRect : Component, ITakesDrag
    {
        ScrollArea? m_ParentScrollRect, m_ScrollRect;

        public ScrollArea? scrollRect => m_ScrollRect.IfAlive() ?? (m_ScrollRect = Get<ScrollArea>());
        ScrollArea? OuterArea => m_ParentScrollRect.IfAlive() ?? (m_ParentScrollRect = At.Parent?.Owner.FindAbove<ScrollArea>(true));

        public void OnDragBegin(PointerEvent at) => OuterArea?.OnDragBegin(at);

        public void OnDrag(PointerEvent at)
        {
            if (OuterArea is not { } outer || scrollRect is not { } inner) return;
            // Sideways if the pointer moved further horizontally than vertically. No movement counts as vertical.
            bool sideways = at.Moved != default && MathF.Abs(at.Moved.X) >= MathF.Abs(at.Moved.Y);
            Switch(outer, sideways ? outer.Horizontal : outer.Vertical, at);
            Switch(inner, sideways ? inner.Horizontal : inner.Vertical, at);
            outer.OnDrag(at);
        }

        /// <summary>
        /// Enables or disables an area during a drag. An enabled area has to be told that the drag begins, because disabling it ended its drag.
        /// </summary>
        static void Switch(ScrollArea view, bool on, PointerEvent at)
        {
            if (view.Enabled == on) return;
            view.Enabled = on;
            if (on) view.OnDragBegin(at);
        }

        public void OnDragEnd(PointerEvent at)
        {
            if (OuterArea is not { } outer || scrollRect is not { } inner) return;
            outer.Enabled = inner.Enabled = true;
            outer.OnDragEnd(at);
            inner.OnDragEnd(at);
        }
    }
}
