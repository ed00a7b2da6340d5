namespace Groundwork;

/// <summary>
/// Converts pointer input to events. The topmost object under the pointer receives them, or its nearest parent with a matching handler. All
/// enabled components of that object are called.
/// </summary>
static class PointerRouter
{
    internal const int Mouse = -1;
    /// <summary>Distance in pixels after which a press becomes a drag.</summary>
    const float DragStart = 10;

    /// <summary>A button or finger that is held down.</summary>
    sealed class HeldButton(PointerEvent pointerEvent)
    {
        internal readonly PointerEvent Event = pointerEvent;
        /// <summary>The object that received the press and will receive the release.</summary>
        internal TreeObject? Pressed;
        internal TreeObject? Clicks, Drags;
    }

    /// <summary>The state of the mouse or of one finger.</summary>
    sealed class Track(int finger)
    {
        internal readonly int Finger = finger;
        internal readonly PointerEvent Hover = new() { Finger = finger };
        internal readonly List<TreeObject> Over = [], Now = [];
        internal readonly List<HeldButton> Holds = [];
        internal Vector2 At;
        /// <summary>True if the window has lost the pointer. Nothing is under it until it moves again.</summary>
        internal bool IsOutside;
    }

    static readonly List<Track> tracks = [];

    static Track GetTrack(int finger)
    {
        foreach (var track in tracks) if (track.Finger == finger) return track;
        var made = new Track(finger) { At = Input.Position };
        tracks.Add(made);
        return made;
    }

    internal static void Move(int finger, Vector2 to)
    {
        var track = GetTrack(finger);
        (track.At, track.IsOutside) = (to, false);
    }

    /// <summary>
    /// Called after all input events of a frame. Continues drags, and raises enter and exit events for objects that have moved under the pointer.
    /// </summary>
    internal static void Follow()
    {
        for (int i = 0; i < tracks.Count; i++) UpdateTrack(tracks[i]);
    }

    internal static void Press(int finger, int button, Vector2 at)
    {
        var track = GetTrack(finger);
        track.At = at;
        UpdateTrack(track);
        if (!Pointer.IsEnabled) return;
        var pointerEvent = new PointerEvent { Finger = finger, Button = button, Position = at, PressedAt = at };
        UpdateHit(pointerEvent);
        TextEntry.Current?.OnPointerPressed(pointerEvent.Hit);
        var hold = new HeldButton(pointerEvent);
        track.Holds.Add(hold);
        if (pointerEvent.Hit is not { } first) return;
        hold.Clicks = FindHandler<ITakesClick>(first);
        hold.Drags = pointerEvent.DraggedOn = FindHandler<ITakesDrag>(first);
        hold.Pressed = pointerEvent.PressedOn = FindHandler<ITakesDown>(first) ?? hold.Clicks;
        CallHandlers<ITakesDown>(hold.Pressed, pointerEvent, static (one, at) => one.OnDown(at));
        CallHandlers<ITakesDragPrepared>(hold.Drags, pointerEvent, static (one, at) => one.OnDragPrepared(at));
    }

    internal static void Release(int finger, int button, Vector2 at)
    {
        var track = GetTrack(finger);
        track.At = at;
        UpdateTrack(track);
        if (track.Holds.Find(one => one.Event.Button == button) is { } hold)
        {
            track.Holds.Remove(hold);
            UpdateHit(hold.Event);
            Finish(hold, Pointer.IsEnabled);
        }
        if (finger != Mouse) { LeaveAll(track); tracks.Remove(track); }
    }

    static void Finish(HeldButton hold, bool clicks)
    {
        var pointerEvent = hold.Event;
        CallHandlers<ITakesUp>(hold.Pressed, pointerEvent, static (one, at) => one.OnUp(at));
        if (clicks && hold.Clicks.OrNullIfDestroyed() is { IsActiveInTree: true } target && pointerEvent.Hit.OrNullIfDestroyed() is { } under
            && FindHandler<ITakesClick>(under) == target)
            CallHandlers<ITakesClick>(target, pointerEvent, static (one, at) => one.OnClick(at));
        if (!pointerEvent.Dragging) return;
        CallHandlers<ITakesDrag>(hold.Drags, pointerEvent, static (one, at) => one.OnDragEnd(at));
        pointerEvent.Dragging = false;
    }

    /// <summary>Ends all presses without clicks. Called when the window loses the focus or pointer events are disabled.</summary>
    internal static void CancelAll()
    {
        foreach (var track in tracks.ToArray())
        {
            CancelAll(track);
            track.IsOutside = true;
            if (track.Finger != Mouse) tracks.Remove(track);
        }
    }

    static void CancelAll(Track track)
    {
        foreach (var hold in track.Holds.ToArray()) Finish(hold, false);
        track.Holds.Clear();
        LeaveAll(track);
    }

    internal static void Wheel(Vector2 notches)
    {
        var track = GetTrack(Mouse);
        UpdateTrack(track);
        if (!Pointer.IsEnabled || track.Hover.Hit.OrNullIfDestroyed() is not { } first) return;
        // The row under the pointer may have been reused elsewhere since the last frame.
        if (!first.IsActiveInTree && HitSearch.All(track.At).Find(static one => one.IsActiveInTree) is { } next) first = next;
        track.Hover.Wheel = notches;
        CallHandlers<ITakesWheel>(FindHandler<ITakesWheel>(first), track.Hover, static (one, at) => one.OnWheel(at));
    }

    /// <summary>Sends a complete two-finger gesture to the object that handles drags at this position.</summary>
    internal static void Pinch(Vector2 at, Action spread)
    {
        var pointerEvent = new PointerEvent { Position = at, PressedAt = at, Dragging = true };
        UpdateHit(pointerEvent);
        if (!Pointer.IsEnabled || pointerEvent.Hit is not { } first || FindHandler<ITakesDrag>(first) is not { } target) { spread(); return; }
        pointerEvent.DraggedOn = target;
        CallHandlers<ITakesDrag>(target, pointerEvent, static (one, at) => one.OnDragBegin(at));
        spread();
        CallHandlers<ITakesDrag>(target, pointerEvent, static (one, at) => one.OnDrag(at));
        CallHandlers<ITakesDrag>(target, pointerEvent, static (one, at) => one.OnDragEnd(at));
    }

    static void UpdateTrack(Track track)
    {
        if (!Pointer.IsEnabled || track.IsOutside)
        {
            CancelAll(track);
            return;
        }
        track.Hover.Moved = track.At - track.Hover.Position;
        track.Hover.Position = track.At;
        UpdateHit(track.Hover);
        for (int i = 0; i < track.Holds.Count; i++) Drag(track.Holds[i], track.Hover);
        Hover(track);
    }

    static void Drag(HeldButton hold, PointerEvent now)
    {
        var pointerEvent = hold.Event;
        pointerEvent.Moved = now.Position - pointerEvent.Position;
        if (pointerEvent.Moved == default) return;
        (pointerEvent.Position, pointerEvent.Hit, pointerEvent.HitPoint) = (now.Position, now.Hit, now.HitPoint);
        if (hold.Drags.OrNullIfDestroyed() is not { IsActiveInTree: true } target) return;
        if (!pointerEvent.Dragging)
        {
            if (Vector2.Distance(pointerEvent.Position, pointerEvent.PressedAt) < DragStart) return;
            pointerEvent.Dragging = true;
            // If a button is inside a scroll area, dragging releases it without a click, because the player wants to scroll.
            if (hold.Pressed != target) { CallHandlers<ITakesUp>(hold.Pressed, pointerEvent, static (one, at) => one.OnUp(at)); hold.Pressed = null; }
            if (hold.Clicks != target) hold.Clicks = null;
            CallHandlers<ITakesDrag>(target, pointerEvent, static (one, at) => one.OnDragBegin(at));
        }
        CallHandlers<ITakesDrag>(target, pointerEvent, static (one, at) => one.OnDrag(at));
    }

    static void UpdateHit(PointerEvent pointerEvent)
    {
        pointerEvent.Hit = HitSearch.First(pointerEvent.Position);
        if (pointerEvent.Hit is not null) { pointerEvent.HitPoint = new(ScreenSpace.ToPlane(pointerEvent.Position), 0); return; }
        if (Pointer.World?.Invoke(pointerEvent.Position) is not { } world) return;
        (pointerEvent.Hit, pointerEvent.HitPoint, pointerEvent.Camera) = (world.On, world.Point, world.By);
    }

    static void Hover(Track track)
    {
        track.Now.Clear();
        for (var at = track.Hover.Hit.OrNullIfDestroyed()?.At; at is not null; at = at.Parent) track.Now.Add(at.Owner);
        for (int i = 0; i < track.Over.Count; i++)
            if (!track.Now.Contains(track.Over[i])) CallHandlers<ITakesExit>(track.Over[i], track.Hover, static (one, at) => one.OnExit(at));
        for (int i = 0; i < track.Now.Count; i++)
            if (!track.Over.Contains(track.Now[i])) CallHandlers<ITakesEnter>(track.Now[i], track.Hover, static (one, at) => one.OnEnter(at));
        track.Over.Clear();
        track.Over.AddRange(track.Now);
    }

    static void LeaveAll(Track track)
    {
        track.Hover.Hit = null;
        if (track.Over.Count > 0) Hover(track);
    }

    /// <summary>The nearest object, from this one upwards, with an enabled handler of this type.</summary>
    static TreeObject? FindHandler<T>(TreeObject from) where T : class, ITakesPointer
    {
        for (var at = from.At; at is not null; at = at.Parent)
            foreach (var part in at.Owner.Parts)
                if (part is T && part.IsActiveAndEnabled && (typeof(T) != typeof(ITakesDrag) || ((ITakesDrag)(object)part).TakesDrag))
                    return at.Owner;
        return null;
    }

    static void CallHandlers<T>(TreeObject? on, PointerEvent pointerEvent, Action<T, PointerEvent> call) where T : class, ITakesPointer
    {
        if (on.OrNullIfDestroyed() is not { IsActiveInTree: true } there) return;
        // Components added by a handler don't receive this event.
        for (int i = 0, count = there.Parts.Count; i < count && i < there.Parts.Count; i++)
        {
            var part = there.Parts[i];
            if (part is not T handler || !part.IsActiveAndEnabled) continue;
            try { call(handler, pointerEvent); }
            catch (Exception failure) { LogBook.Exception(failure, $"{part.GetType().Name} on {there.Name}, {typeof(T).Name}"); }
        }
    }

    internal static void Reset()
    {
        tracks.Clear();
        Pointer.IsEnabled = true;
        Pointer.World = null;
    }
}
