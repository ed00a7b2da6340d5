using System.Runtime.InteropServices;

namespace Groundwork;

/// <summary>
/// Queues input events from the window or from tests. They are processed in order in the pointer phase of the next frame. Positions are in pixels
/// from the lower left. On a slow computer, a whole tap or drag can arrive in one frame. Its parts are then processed in successive frames.
/// </summary>
public static class InputFeed
{
    internal enum Kind { Move, Press, Release, Wheel, Touch, TouchMove, TouchEnd, KeyDown, KeyUp, Text, UnfinishedText, LostFocus, Leave }
    internal readonly record struct InputEvent(Kind Kind, Vector2 At = default, int Number = 0, string? Text = null, bool IsRepeat = false,
        int Length = 0, Key Letter = Key.None)
    {
        /// <summary>Real time at which the player did this. Everything before the last frame has been processed already.</summary>
        internal double Time { get; } = Math.Max(Clocks.ExactReal - Age, lastProcessed);
        /// <summary>The last frame before the event was queued.</summary>
        internal long Frame { get; } = Clocks.Frame;
    }

    /// <summary>Number of frames for which an event can wait. Otherwise quick clicks on a slow computer would take effect later and later.</summary>
    const int MaxWaitFrames = 2;

    static readonly List<InputEvent> queued = [], current = [];
    /// <summary>Keys that were pressed and released in the same frame. They count as held until the next one.</summary>
    static readonly List<Key> tappedKeys = [];
    /// <summary>
    /// A press that was ignored as the second one of a double click, until its release. If the pointer moves meanwhile, the player drags, and the
    /// press counts after all.
    /// </summary>
    static (int Finger, Vector2 At)? ignoredPress;
    /// <summary>Time in which a second press of Enter or Space can be ignored.</summary>
    const double SecondKeySeconds = 0.4;
    static (Key Key, double Time) lastConfirmation;
    /// <summary>
    /// Real time from which the player can see that a window has closed since <see cref="lastConfirmation"/>; infinite until the next frame begins,
    /// null if none has.
    /// </summary>
    static double? closingSeenAt;

    /// <summary>
    /// Seconds since the player did what is queued next. The window sets it, because events arrive late after a long frame. After hours of play it
    /// can be too high: the system's clock for events may be slower than the one of the game.
    /// </summary>
    public static double Age { get; set; }
    /// <summary>The player has pressed Escape in this frame, perhaps in a text field. The window under the pointer may close now.</summary>
    static bool hasPressedEscape;
    /// <summary>Real time at which events were last processed.</summary>
    static double lastProcessed;
    /// <summary>Real time at which the player did what is being processed.</summary>
    internal static double EventTime { get; private set; }

    public static void Move(Vector2 to) => queued.Add(new(Kind.Move, to));
    /// <param name="button">0 left, 1 right, 2 middle.</param>
    public static void Press(Vector2 at, int button = 0) => queued.Add(new(Kind.Press, at, button));
    public static void Release(Vector2 at, int button = 0) => queued.Add(new(Kind.Release, at, button));
    /// <summary>The mouse has left the window, so nothing is under it. A drag goes on outside.</summary>
    public static void LeaveWindow() => queued.Add(new(Kind.Leave));
    /// <summary>In steps of the wheel. A positive y turns it away from the player.</summary>
    public static void Wheel(Vector2 notches) => queued.Add(new(Kind.Wheel, notches));

    /// <summary>Fingers on a touch screen, numbered from 0. Don't report them as mouse events as well.</summary>
    public static void Touch(int finger, Vector2 at) => queued.Add(new(Kind.Touch, at, finger));
    public static void TouchMove(int finger, Vector2 to) => queued.Add(new(Kind.TouchMove, to, finger));
    public static void TouchEnd(int finger, Vector2 at) => queued.Add(new(Kind.TouchEnd, at, finger));

    /// <param name="key">Letters and digits by their place on an American keyboard.</param>
    /// <param name="isRepeat">True if the keyboard repeats a held key.</param>
    /// <param name="letter">What is printed on the key, for shortcuts such as Ctrl+A in text fields; by default the same.</param>
    public static void KeyDown(Key key, bool isRepeat = false, Key? letter = null) =>
        queued.Add(new(Kind.KeyDown, default, (int)key, null, isRepeat, 0, letter ?? key));
    public static void KeyUp(Key key) => queued.Add(new(Kind.KeyUp, default, (int)key));

    /// <summary>Text from the keyboard or an input method.</summary>
    public static void Text(string typed) => queued.Add(new(Kind.Text, default, 0, typed));
    /// <summary>The unfinished text of an input method; empty if it was cancelled.</summary>
    public static void SetUnfinishedText(string text, int caret = 0, int length = 0) =>
        queued.Add(new(Kind.UnfinishedText, default, caret, text, false, length));

    /// <summary>
    /// Called when something closes that the player may just have confirmed with Enter or Space. If he has pressed the key once too often, the
    /// second press doesn't go to what was behind it.
    /// </summary>
    public static void IgnoreSecondKey() => closingSeenAt = double.PositiveInfinity;

    /// <summary>The window has lost the focus, so all keys, buttons and fingers count as released.</summary>
    public static void LoseFocus() => queued.Add(new(Kind.LostFocus));

    /// <summary>Called once per frame. Updates <see cref="Input"/> first, and then notifies the widgets.</summary>
    internal static void ProcessEvents()
    {
        lastProcessed = Clocks.ExactReal;
        if (closingSeenAt == double.PositiveInfinity) closingSeenAt = lastProcessed;
        PointerRouter.BeginFrame(lastProcessed);
        foreach (var key in tappedKeys) ReleaseKey(key);
        tappedKeys.Clear();
        hasPressedEscape = false;
        current.Clear();
        current.AddRange(queued);
        queued.Clear();
        var pointer = Input.Position;
        int count = 0;
        for (; count < current.Count && !MustWait(current[count]); count++)
            try { Process(current[count]); }
            catch (Exception failure) { LogBook.Exception(failure, $"Input: {current[count].Kind}"); }
        queued.InsertRange(0, CollectionsMarshal.AsSpan(current)[count..]);
        if (Input.IsActive || Input.Position != pointer || Input.Wheel != default) Input.ActiveTime = lastProcessed;
        PointerRouter.UpdateAll();
        KeyStick.Update();
    }

    /// <summary>
    /// True if an event has to wait for the next frame, so that code that runs once per frame sees the event before it: where the pointer was
    /// pressed, that it was dragged, and that it was held at all.
    /// </summary>
    static bool MustWait(InputEvent inputEvent)
    {
        if (Clocks.Frame - inputEvent.Frame > MaxWaitFrames) return false;
        bool isPressed = Input.DownButtons != 0 || Input.Fingers.Exists(static finger => finger.Began);
        return inputEvent.Kind switch
        {
            Kind.Move or Kind.TouchMove => isPressed,
            Kind.Release or Kind.TouchEnd => isPressed || PointerRouter.HasNewDrag,
            Kind.Press or Kind.Touch => hasPressedEscape,
            _ => false,
        };
    }

    static void Process(InputEvent inputEvent)
    {
        EventTime = inputEvent.Time;
        Input.HasTyped |= inputEvent.Kind is Kind.KeyDown or Kind.Text or Kind.UnfinishedText;
        switch (inputEvent.Kind)
        {
            case Kind.Move: MoveMouse(inputEvent.At); break;
            case Kind.Press: Press(inputEvent); break;
            case Kind.Release: Release(inputEvent); break;
            case Kind.Wheel: TurnWheel(inputEvent.At); break;
            case Kind.Touch: PressFinger(inputEvent.Number, inputEvent.At); break;
            case Kind.TouchMove: DragFinger(inputEvent.Number, inputEvent.At); break;
            case Kind.TouchEnd: ReleaseFinger(inputEvent.Number, inputEvent.At); break;
            case Kind.KeyDown: OnKeyDown((Key)inputEvent.Number, inputEvent.IsRepeat, inputEvent.Letter); break;
            case Kind.KeyUp: OnKeyUp((Key)inputEvent.Number); break;
            case Kind.Text: TextEntry.Current?.InsertTyped(inputEvent.Text!); break;
            case Kind.UnfinishedText: TextEntry.Current?.SetUnfinishedText(inputEvent.Text!, inputEvent.Number); break;
            case Kind.LostFocus: ReleaseAll(); break;
            case Kind.Leave: PointerRouter.LeaveWindow(); break;
        }
    }

    static void MoveMouse(Vector2 at)
    {
        BeginIgnoredDrag(PointerRouter.Mouse, at);
        Input.Position = at;
        if (Input.ButtonHeld()) MoveFinger(0, at);
        PointerRouter.Move(PointerRouter.Mouse, at);
    }

    static void Press(InputEvent inputEvent)
    {
        MoveMouse(inputEvent.At);
        int bit = 1 << inputEvent.Number;
        if ((Input.HeldButtons & bit) != 0) return;
        if (inputEvent.Number == 0)
        {
            PressUnlessIgnored(PointerRouter.Mouse, inputEvent.At);
            return;
        }
        Input.HeldButtons |= bit;
        Input.DownButtons |= bit;
    }

    static void PressUnlessIgnored(int finger, Vector2 at)
    {
        if (!PointerRouter.IsIgnored(finger, at))
        {
            BeginPress(finger, at);
            return;
        }
        ignoredPress = (finger, at);
        // If a player says that a click did nothing, the log shows whether this was the reason.
        LogBook.Info("A press at {0:0}, {1:0} is ignored, because what was there has just changed", at.X, at.Y);
    }

    /// <summary>The mouse counts as the first finger, and the first finger as the left mouse button, for code that only checks one of them.</summary>
    static void BeginPress(int finger, Vector2 at)
    {
        Input.PressTime = EventTime;
        Input.RaisePressing();
        AddFinger(Math.Max(finger, 0), at);
        if (finger <= 0) PressLeftButton(at);
        PointerRouter.Press(finger, at);
    }

    static void BeginIgnoredDrag(int finger, Vector2 to)
    {
        if (ignoredPress is not { } press || press.Finger != finger || !PointerRouter.IsDrag(press.At, to)) return;
        ignoredPress = null;
        BeginPress(finger, press.At);
    }

    static void Release(InputEvent inputEvent)
    {
        MoveMouse(inputEvent.At);
        if (inputEvent.Number == 0) ignoredPress = null;
        int bit = 1 << inputEvent.Number;
        if ((Input.HeldButtons & bit) == 0) return;
        Input.HeldButtons &= ~bit;
        Input.UpButtons |= bit;
        if (inputEvent.Number != 0) return;
        EndFinger(0, inputEvent.At);
        PointerRouter.Release(PointerRouter.Mouse, inputEvent.At);
    }

    static void TurnWheel(Vector2 notches)
    {
        Input.Wheel += notches;
        if (Input.Held(Key.Control) && Input.IsMultiTouch) Pinch(notches.Y); else PointerRouter.Wheel(notches);
    }

    /// <summary>
    /// With Ctrl, the mouse wheel simulates two fingers that move apart or together around the pointer. Widgets receive the whole gesture in one
    /// frame.
    /// </summary>
    static void Pinch(float notches)
    {
        const float apart = 100, step = 1.1f;
        if (Input.Fingers.Count > 1) return;
        bool held = Input.Fingers.Count == 1;
        var middle = Input.Position;
        SetFingers(apart, true);
        PointerRouter.Pinch(middle, () => SetFingers(apart * MathF.Pow(step, notches), false));
        for (int i = held ? 1 : 0; i < Input.Fingers.Count; i++) Input.Fingers[i] = Input.Fingers[i] with { Ended = true };

        void SetFingers(float width, bool began)
        {
            var half = new Vector2(width / 2, 0);
            Input.Fingers.Clear();
            Input.Fingers.Add(new(0, held ? middle : middle - half, default, began && !held, false));
            Input.Fingers.Add(new(1, held ? middle + half * 2 : middle + half, default, began, false));
        }
    }

    static void PressFinger(int finger, Vector2 at)
    {
        if (finger == 0 || Input.IsMultiTouch) PressUnlessIgnored(finger, at);
    }

    static void DragFinger(int finger, Vector2 to)
    {
        BeginIgnoredDrag(finger, to);
        if (!MoveFinger(finger, to)) return;
        if (finger == 0) Input.Position = to;
        PointerRouter.Move(finger, to);
    }

    static void ReleaseFinger(int finger, Vector2 at)
    {
        if (ignoredPress?.Finger == finger) ignoredPress = null;
        if (!EndFinger(finger, at)) return;
        if (finger == 0) ReleaseLeftButton(at);
        PointerRouter.Release(finger, at);
    }

    static void PressLeftButton(Vector2 at)
    {
        Input.Position = at;
        Input.HeldButtons |= 1;
        Input.DownButtons |= 1;
    }

    static void ReleaseLeftButton(Vector2 at)
    {
        Input.Position = at;
        Input.HeldButtons &= ~1;
        Input.UpButtons |= 1;
    }

    static void AddFinger(int finger, Vector2 at)
    {
        Input.Fingers.RemoveAll(one => one.Finger == finger);
        Input.Fingers.Add(new(finger, at, default, true, false));
        Input.Fingers.Sort(static (a, b) => a.Finger - b.Finger);
    }

    static bool MoveFinger(int finger, Vector2 to)
    {
        int index = Input.Fingers.FindIndex(one => one.Finger == finger && !one.Ended);
        if (index < 0) return false;
        var before = Input.Fingers[index];
        Input.Fingers[index] = before with { Position = to, Moved = before.Moved + to - before.Position };
        return true;
    }

    static bool EndFinger(int finger, Vector2 at)
    {
        if (!MoveFinger(finger, at)) return false;
        int index = Input.Fingers.FindIndex(one => one.Finger == finger);
        Input.Fingers[index] = Input.Fingers[index] with { Ended = true };
        return true;
    }

    static void OnKeyDown(Key key, bool isRepeat, Key letter)
    {
        hasPressedEscape |= key == Key.Escape;
        // Keys typed into a text field must not control the hero or close windows.
        if (TextEntry.Current is { } entry && key is not (Key.Shift or Key.Control or Key.Alt) && key is < Key.F1 or > Key.F12)
        {
            Input.PressTime = EventTime;
            // An Enter that is still held may have closed the window above the text field.
            if (!IsSecondKey(key) && !(isRepeat && key == Key.Enter && !entry.ManyLines)) entry.OnKey(letter);
            return;
        }
        bool isNew = tappedKeys.Remove(key) | Input.HeldKeys.Add(key);
        if (!isNew || isRepeat || IsIgnored(key)) return;
        Input.DownKeys.Add(key);
        Input.PressTime = EventTime;
        Input.RaisePressing();
    }

    static void OnKeyUp(Key key)
    {
        // In a text field, Ctrl and Shift only count for what is typed while they are held.
        if (Input.Down(key) && TextEntry.Current is null) tappedKeys.Add(key); else ReleaseKey(key);
    }

    static void ReleaseKey(Key key)
    {
        if (Input.HeldKeys.Remove(key)) Input.UpKeys.Add(key);
    }

    static bool IsIgnored(Key key)
    {
        if (key is not (Key.Enter or Key.Space)) return false;
        if (IsSecondKey(key)) return true;
        (lastConfirmation, closingSeenAt) = ((key, EventTime), null);
        return false;
    }

    static bool IsSecondKey(Key key) => closingSeenAt is { } seen && key == lastConfirmation.Key
        && EventTime < Math.Max(lastConfirmation.Time + SecondKeySeconds, seen);

    static void ReleaseAll()
    {
        tappedKeys.Clear();
        foreach (var key in Input.HeldKeys) Input.UpKeys.Add(key);
        Input.HeldKeys.Clear();
        Input.UpButtons |= Input.HeldButtons;
        Input.HeldButtons = 0;
        ignoredPress = null;
        for (int i = 0; i < Input.Fingers.Count; i++) Input.Fingers[i] = Input.Fingers[i] with { Ended = true };
        PointerRouter.CancelAll();
        TextEntry.Current?.SetUnfinishedText("", 0);
    }

    internal static void Reset()
    {
        queued.Clear();
        tappedKeys.Clear();
        Age = EventTime = lastProcessed = 0;
        ignoredPress = null;
        (lastConfirmation, closingSeenAt) = (default, null);
        Input.Reset();
        PointerRouter.Reset();
        KeyStick.Reset();
    }
}
