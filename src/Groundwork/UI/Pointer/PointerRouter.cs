namespace Groundwork;

/// <summary>
/// Converts pointer input to events. The topmost object under the pointer receives them, or its nearest parent with a matching handler. All
/// enabled components of that object are called. Only the left mouse button and fingers raise events.
/// </summary>
static class PointerRouter
{
    internal const int Mouse = -1;
    /// <summary>Distance in pixels after which a press becomes a drag.</summary>
    const float DragStart = 10;
    /// <summary>Longest time between the two clicks of a double click.</summary>
    const double DoubleClickSeconds = 0.3;
    /// <summary>Longest distance in pixels between two taps of a finger that count as a double click. Fingers are less precise than a mouse.</summary>
    const float DoubleTapDistance = 40;

    /// <summary>A press that has not been released yet.</summary>
    sealed class HeldPress(PointerEvent pointerEvent)
    {
        internal readonly PointerEvent Event = pointerEvent;
        /// <summary>The object that received the press and will receive the release.</summary>
        internal TreeObject? PressTarget;
        internal TreeObject? ClickTarget, DragTarget;
        /// <summary>True if the pressed object is in the world.</summary>
        internal readonly bool IsInWorld = pointerEvent.Camera is not null;
        /// <summary>Where the press became a drag. On a slow computer the pointer can be far from there when the frame begins.</summary>
        internal Vector2? DragStartedAt;
    }

    /// <summary>The state of the mouse or of one finger.</summary>
    sealed class PointerState(int finger)
    {
        internal readonly int Finger = finger;
        internal readonly PointerEvent Hover = new() { Finger = finger };
        internal readonly List<TreeObject> LastHovered = [], Hovered = [];
        internal HeldPress? Held;
        internal Vector2 Position;
        /// <summary>True if the window has lost the pointer. Nothing is under it until it moves again.</summary>
        internal bool IsOutside;
    }

    static readonly List<PointerState> pointers = [];
    static Vector2 lastClickPosition;
    static double lastClickTime = double.NegativeInfinity;
    static TreeObject? lastClickTarget;
    /// <summary>
    /// Real time from which the player can see that a window has opened or closed since the last click; infinite until the next frame begins, null
    /// if none has.
    /// </summary>
    static double? changeSeenAt;

    internal static void IgnoreSecondClick(bool evenOnSameButton)
    {
        changeSeenAt = double.PositiveInfinity;
        if (evenOnSameButton) lastClickTarget = null;
    }

    /// <summary>
    /// True if this press comes just after a change, or if it belongs to a double click whose first click has opened or closed something. If that
    /// wasn't a dialog and the clicked button is still there, for example an arrow that turns pages, the player wants to press it again. A window can
    /// take long to open. A player who meanwhile clicks again doesn't see it yet.
    /// </summary>
    internal static bool IsIgnored(int finger, Vector2 press) => IsLate(press, InputFeed.EventTime)
        || changeSeenAt is { } seen && InputFeed.EventTime < Math.Max(lastClickTime + DoubleClickSeconds, seen)
        && Vector2.Distance(press, lastClickPosition) < (finger == Mouse ? DragStart : DoubleTapDistance)
        && !(lastClickTarget.IfAlive() is { } clicked && HitSearch.FindFirst(press) is { } under && FindButton(under) == clicked);

    /// <summary>True while a handler of an event runs.</summary>
    internal static bool IsHandlingEvent { get; private set; }

    /// <summary>Seconds after a change in which a press was still meant for what the player saw before.</summary>
    const double LatePressSeconds = 0.7;

    /// <summary>Something that has changed without the player's press, and where he could press it before, in the plane of the interface.</summary>
    sealed record Change(TreeObject Changed, Extent[] Places)
    {
        /// <summary>Real time from which the player can see the change; infinite until the next frame begins.</summary>
        internal double SeenAt = double.PositiveInfinity;
        internal bool IsNew(double now) => now < SeenAt + LatePressSeconds;
    }

    static readonly List<Change> changes = [];

    internal static void IgnoreLatePress(TreeObject changed)
    {
        changes.RemoveAll(static one => !one.IsNew(Clocks.ExactReal));
        // What has just vanished was still drawn. Some code notices a change one frame later.
        changes.Add(new(changed, [.. changed.FindAllBelow<Drawable>(inactiveToo: true)
            .Where(static one => one.TakesHits && one.MeshCache.LastDrawnFrame >= Clocks.Frame - 2).Select(GetVisibleArea)]));
    }

    /// <summary>The area of a widget without what a list or another parent cuts off.</summary>
    static Extent GetVisibleArea(Drawable widget)
    {
        var (min, max) = (new Vector2(float.NegativeInfinity), new Vector2(float.PositiveInfinity));
        for (var at = widget.At; at is not null; at = at.Parent)
        {
            if (at.Rect is not { } box || at != widget.At && at.Owner.Get<ClipBox>() is null && at.Owner.Get<StencilBox>() is null) continue;
            var area = GetExtent(box);
            (min, max) = (Vector2.Max(min, area.Min), Vector2.Min(max, area.Max));
        }
        return Extent.Between(min, max);
    }

    static Extent GetExtent(UIRect box)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        box.GetCorners(corners);
        return Extent.Between(new(corners[0].X, corners[0].Y), new(corners[2].X, corners[2].Y));
    }

    /// <summary>True if a press at this real time would be meant for something that isn't there any more.</summary>
    internal static bool IsLate(Vector2 press, double time)
    {
        if (!changes.Exists(one => one.IsNew(time))) return false;
        var (point, hit) = (ScreenSpace.ToPlane(press), HitSearch.FindFirst(press));
        return changes.Exists(one => one.IsNew(time)
            && (Array.Exists(one.Places, place => place.Contains(point)) || hit is not null && IsInside(hit, one.Changed)));
    }

    internal static bool CanClick(UIRect target)
    {
        var middle = ScreenSpace.FromPlane(GetExtent(target).Center);
        return HitSearch.FindFirst(middle) is { } hit && IsInside(hit, target.Owner) && !IsLate(middle, Input.PressTime);
    }

    static bool IsInside(TreeObject part, TreeObject whole)
    {
        for (var at = part.At; at is not null; at = at.Parent) if (at.Owner == whole) return true;
        return false;
    }

    /// <summary>Some buttons, such as those of skills, react to the press and not to a click.</summary>
    static TreeObject? FindButton(TreeObject from) => FindHandler<ITakesClick>(from) ?? FindHandler<ITakesDown>(from);

    internal static bool IsDrag(Vector2 from, Vector2 to) => Vector2.Distance(from, to) >= DragStart;

    static PointerState GetPointer(int finger)
    {
        foreach (var pointer in pointers) if (pointer.Finger == finger) return pointer;
        var made = new PointerState(finger) { Position = Input.Position };
        pointers.Add(made);
        return made;
    }

    internal static void Move(int finger, Vector2 to)
    {
        var pointer = GetPointer(finger);
        (pointer.Position, pointer.IsOutside) = (to, false);
        if (pointer.Held is { DragStartedAt: null } held && IsDrag(held.Event.PressedAt, to)) held.DragStartedAt = to;
    }

    /// <param name="now">Real time. Later events happened when the player could see the last frame.</param>
    internal static void BeginFrame(double now)
    {
        if (changeSeenAt == double.PositiveInfinity) changeSeenAt = now;
        foreach (var change in changes) if (change.SeenAt == double.PositiveInfinity) change.SeenAt = now;
    }

    /// <summary>True if a pointer has been dragged since the widgets were last notified.</summary>
    internal static bool HasNewDrag => pointers.Exists(static pointer => pointer.Held is { DragTarget: not null, Event: var pressed }
        && pressed.Position != pointer.Position && IsDrag(pressed.PressedAt, pointer.Position));

    internal static void LeaveWindow()
    {
        if (GetPointer(Mouse) is { Held: null } pointer) pointer.IsOutside = true;
    }

    /// <summary>
    /// Called after all input events of a frame. Continues drags, and raises enter and exit events for objects that have moved under the pointer.
    /// </summary>
    internal static void UpdateAll()
    {
        for (int i = 0; i < pointers.Count; i++) UpdatePointer(pointers[i]);
    }

    internal static void Press(int finger, Vector2 at)
    {
        var pointer = GetPointer(finger);
        pointer.Position = at;
        UpdatePointer(pointer);
        if (!Pointer.IsEnabled) return;
        var pointerEvent = new PointerEvent { Finger = finger, Position = at, PressedAt = at };
        UpdateHit(pointerEvent);
        TextEntry.Current?.OnPointerPressed(pointerEvent.Hit);
        var held = pointer.Held = new(pointerEvent);
        if (pointerEvent.Hit is not { } first) return;
        held.ClickTarget = FindHandler<ITakesClick>(first);
        held.DragTarget = pointerEvent.DraggedOn = FindHandler<ITakesDrag>(first);
        held.PressTarget = pointerEvent.PressedOn = FindHandler<ITakesDown>(first) ?? held.ClickTarget;
        CallHandlers<ITakesDown>(held.PressTarget, pointerEvent, static (one, at) => one.OnDown(at));
        CallHandlers<ITakesDragPrepared>(held.DragTarget, pointerEvent, static (one, at) => one.OnDragPrepared(at));
    }

    internal static void Release(int finger, Vector2 at)
    {
        var pointer = GetPointer(finger);
        pointer.Position = at;
        UpdatePointer(pointer);
        if (pointer.Held is { } held)
        {
            pointer.Held = null;
            UpdateHit(held.Event);
            (lastClickPosition, lastClickTime) = (at, InputFeed.EventTime);
            (lastClickTarget, changeSeenAt) = (held.ClickTarget ?? held.PressTarget, null);
            Finish(held, Pointer.IsEnabled);
        }
        if (finger != Mouse) { LeaveAll(pointer); pointers.Remove(pointer); }
    }

    static void Finish(HeldPress held, bool canClick)
    {
        var pointerEvent = held.Event;
        CallHandlers<ITakesUp>(held.PressTarget, pointerEvent, static (one, at) => one.OnUp(at));
        if (canClick && held.ClickTarget.IfAlive() is { IsActiveInTree: true } target && IsStillOn(held, target))
            CallHandlers<ITakesClick>(target, pointerEvent, static (one, at) => one.OnClick(at));
        else if (held.ClickTarget is not null && !pointerEvent.Dragging)
            // If a player says that a click did nothing, the log shows whether this was the reason.
            LogBook.Info("A click at {0:0}, {1:0} does nothing, because its target has changed", pointerEvent.PressedAt.X, pointerEvent.PressedAt.Y);
        if (!pointerEvent.Dragging) return;
        CallHandlers<ITakesDrag>(held.DragTarget, pointerEvent, static (one, at) => one.OnDragEnd(at));
        pointerEvent.Dragging = false;
    }

    /// <summary>
    /// True if the pointer is still on the pressed object. In the world, the object or the camera may have moved since the press. The click counts
    /// all the same.
    /// </summary>
    static bool IsStillOn(HeldPress held, TreeObject target) =>
        held.Event.Hit.IfAlive() is { } under && FindHandler<ITakesClick>(under) == target
        || held.IsInWorld && !IsDrag(held.Event.PressedAt, held.Event.Position) && HitSearch.FindFirst(held.Event.Position) is null;

    /// <summary>Ends all presses without clicks. Called when the window loses the focus or pointer events are disabled.</summary>
    internal static void CancelAll()
    {
        foreach (var pointer in pointers.ToArray())
        {
            CancelAll(pointer);
            pointer.IsOutside = true;
            if (pointer.Finger != Mouse) pointers.Remove(pointer);
        }
    }

    static void CancelAll(PointerState pointer)
    {
        if (pointer.Held is { } held)
        {
            pointer.Held = null;
            Finish(held, false);
        }
        LeaveAll(pointer);
    }

    internal static void Wheel(Vector2 notches)
    {
        var pointer = GetPointer(Mouse);
        // The player may have come back to the window without moving the mouse.
        pointer.IsOutside = false;
        UpdatePointer(pointer);
        if (!Pointer.IsEnabled || pointer.Hover.Hit.IfAlive() is not { } first) return;
        // The row under the pointer may have been reused elsewhere since the last frame.
        if (!first.IsActiveInTree && HitSearch.FindAll(pointer.Position).Find(static one => one.IsActiveInTree) is { } next) first = next;
        pointer.Hover.Wheel = notches;
        CallHandlers<ITakesWheel>(FindHandler<ITakesWheel>(first), pointer.Hover, static (one, at) => one.OnWheel(at));
    }

    /// <summary>Sends a complete two-finger gesture to the object that handles drags at this position.</summary>
    internal static void Pinch(Vector2 at, Action moveFingers)
    {
        var pointerEvent = new PointerEvent { Position = at, PressedAt = at, Dragging = true };
        UpdateHit(pointerEvent);
        if (!Pointer.IsEnabled || pointerEvent.Hit is not { } first || FindHandler<ITakesDrag>(first) is not { } target) { moveFingers(); return; }
        pointerEvent.DraggedOn = target;
        CallHandlers<ITakesDrag>(target, pointerEvent, static (one, at) => one.OnDragBegin(at));
        moveFingers();
        CallHandlers<ITakesDrag>(target, pointerEvent, static (one, at) => one.OnDrag(at));
        CallHandlers<ITakesDrag>(target, pointerEvent, static (one, at) => one.OnDragEnd(at));
    }

    static void UpdatePointer(PointerState pointer)
    {
        if (!Pointer.IsEnabled || pointer.IsOutside)
        {
            CancelAll(pointer);
            return;
        }
        pointer.Hover.Moved = pointer.Position - pointer.Hover.Position;
        pointer.Hover.Position = pointer.Position;
        UpdateHit(pointer.Hover);
        if (pointer.Held is { } held) Drag(held, pointer.Hover);
        Hover(pointer);
    }

    static void Drag(HeldPress held, PointerEvent now)
    {
        var pointerEvent = held.Event;
        pointerEvent.Moved = now.Position - pointerEvent.Position;
        if (pointerEvent.Moved == default) return;
        (pointerEvent.Position, pointerEvent.Hit, pointerEvent.HitPoint) = (now.Position, now.Hit, now.HitPoint);
        if (held.DragTarget.IfAlive() is not { IsActiveInTree: true } target) return;
        if (!pointerEvent.Dragging)
        {
            if (!IsDrag(pointerEvent.PressedAt, pointerEvent.Position)) return;
            pointerEvent.Dragging = true;
            // If a button is inside a scroll area, dragging releases it without a click, because the player wants to scroll.
            if (held.PressTarget != target)
            {
                CallHandlers<ITakesUp>(held.PressTarget, pointerEvent, static (one, at) => one.OnUp(at));
                held.PressTarget = null;
            }
            if (held.ClickTarget != target) held.ClickTarget = null;
            pointerEvent.Position = held.DragStartedAt ?? now.Position;
            CallHandlers<ITakesDrag>(target, pointerEvent, static (one, at) => one.OnDragBegin(at));
            pointerEvent.Position = now.Position;
        }
        CallHandlers<ITakesDrag>(target, pointerEvent, static (one, at) => one.OnDrag(at));
    }

    static void UpdateHit(PointerEvent pointerEvent)
    {
        pointerEvent.Hit = HitSearch.FindFirst(pointerEvent.Position);
        if (pointerEvent.Hit is not null) { pointerEvent.HitPoint = new(ScreenSpace.ToPlane(pointerEvent.Position), 0); return; }
        if (Pointer.FindInWorld?.Invoke(pointerEvent.Position) is not { } world) return;
        (pointerEvent.Hit, pointerEvent.HitPoint, pointerEvent.Camera) = (world.Target, world.Point, world.Camera);
    }

    static void Hover(PointerState pointer)
    {
        pointer.Hovered.Clear();
        for (var at = pointer.Hover.Hit.IfAlive()?.At; at is not null; at = at.Parent) pointer.Hovered.Add(at.Owner);
        for (int i = 0; i < pointer.LastHovered.Count; i++)
            if (!pointer.Hovered.Contains(pointer.LastHovered[i]))
                CallHandlers<ITakesExit>(pointer.LastHovered[i], pointer.Hover, static (one, at) => one.OnExit(at));
        for (int i = 0; i < pointer.Hovered.Count; i++)
            if (!pointer.LastHovered.Contains(pointer.Hovered[i]))
                CallHandlers<ITakesEnter>(pointer.Hovered[i], pointer.Hover, static (one, at) => one.OnEnter(at));
        pointer.LastHovered.Clear();
        pointer.LastHovered.AddRange(pointer.Hovered);
    }

    static void LeaveAll(PointerState pointer)
    {
        pointer.Hover.Hit = null;
        if (pointer.LastHovered.Count > 0) Hover(pointer);
    }

    /// <summary>The nearest object, from this one upwards, with an enabled handler of this type.</summary>
    static TreeObject? FindHandler<T>(TreeObject from) where T : class, ITakesPointer
    {
        for (var at = from.At; at is not null; at = at.Parent)
            foreach (var component in at.Owner.ComponentList)
                if (component is T && component.IsActiveAndEnabled && (typeof(T) != typeof(ITakesDrag) || ((ITakesDrag)(object)component).TakesDrag))
                    return at.Owner;
        return null;
    }

    static void CallHandlers<T>(TreeObject? target, PointerEvent pointerEvent, Action<T, PointerEvent> call) where T : class, ITakesPointer
    {
        if (target.IfAlive() is not { IsActiveInTree: true } there) return;
        bool wasHandling = IsHandlingEvent;
        IsHandlingEvent = true;
        // Components added by a handler don't receive this event.
        for (int i = 0, count = there.ComponentList.Count; i < count && i < there.ComponentList.Count; i++)
        {
            var component = there.ComponentList[i];
            if (component is not T handler || !component.IsActiveAndEnabled) continue;
            try { call(handler, pointerEvent); }
            catch (Exception failure) { LogBook.Exception(failure, $"{component.GetType().Name} on {there.Name}, {typeof(T).Name}"); }
        }
        IsHandlingEvent = wasHandling;
    }

    internal static void Reset()
    {
        pointers.Clear();
        lastClickTime = double.NegativeInfinity;
        changes.Clear();
        (lastClickTarget, changeSeenAt) = (null, null);
        Pointer.IsEnabled = true;
        Pointer.FindInWorld = null;
    }
}
