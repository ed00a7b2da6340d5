namespace Groundwork;

public enum Key { None, Escape, Enter, Tab, Space, Backspace, Delete, Left, Right, Up, Down, Home, End, F1, F2, F3, F4, F5, F6, F7, F8, F9,
    F10, F11, F12,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z, N0, N1, N2, N3, N4, N5, N6, N7, N8, N9, Shift, Control, Alt,
    PageUp, PageDown }

public record struct Touch(int Finger, Vector2 Position, Vector2 Moved, bool Began, bool Ended);

/// <summary>State of keys and pointer in this frame. Updated by <see cref="InputFeed"/>.</summary>
public static class Input
{
    internal static readonly HashSet<Key> HeldKeys = [], UpKeys = [];
    internal static readonly List<Key> DownKeys = [];
    internal static int HeldButtons, DownButtons, UpButtons;
    internal static readonly List<Touch> Fingers = [];
    internal static bool HasTyped;
    static readonly List<Touch> first = [];
    static bool isMultiTouch = true;

    public static bool Held(Key key) => HeldKeys.Contains(key);
    /// <summary>True if the key was pressed in this frame. Keys typed into a text field aren't reported.</summary>
    public static bool Down(Key key) => DownKeys.Contains(key);
    /// <summary>The keys pressed in this frame, in order. On a slow computer a key can be in it twice.</summary>
    public static IReadOnlyList<Key> Presses => DownKeys;
    public static bool Up(Key key) => UpKeys.Contains(key);

    /// <summary>Real time at which the player last pressed a key or the pointer. After a long frame that was long before this one.</summary>
    public static double PressTime { get; internal set; }
    /// <summary>Real time at which the player last pressed or held anything, turned the wheel or moved the pointer.</summary>
    public static double ActiveTime { get; internal set; }

    /// <summary>Raised when the player presses the pointer or a key, before anything reacts to it.</summary>
    public static event Action? Pressing;
    internal static void RaisePressing() => Pressing?.Invoke();

    /// <summary>True if the player is using the keyboard or the pointer in this frame.</summary>
    public static bool IsActive => HasTyped || HeldKeys.Count > 0 || HeldButtons != 0 || DownButtons != 0 || Fingers.Count > 0;

    /// <summary>What is printed on the key that has this letter on an American keyboard. Set by the window.</summary>
    public static Func<char, char> FindLetter { get; set; } = static place => place;

    /// <summary>In pixels from the lower left.</summary>
    public static Vector2 Position { get; internal set; }
    public static Vector2 Wheel { get; internal set; }
    public static bool ButtonHeld(int button = 0) => (HeldButtons & 1 << button) != 0;
    public static bool ButtonDown(int button = 0) => (DownButtons & 1 << button) != 0;
    public static bool ButtonUp(int button = 0) => (UpButtons & 1 << button) != 0;

    /// <summary>The current touches. The mouse counts as the first one while its left button is held and in the frame of its release.</summary>
    public static IReadOnlyList<Touch> Touches
    {
        get
        {
            if (isMultiTouch || Fingers.Count < 2) return Fingers;
            first.Clear();
            first.Add(Fingers[0]);
            return first;
        }
    }

    /// <summary>False to ignore all fingers but the first.</summary>
    public static bool IsMultiTouch { get => isMultiTouch; set => isMultiTouch = value; }

    /// <summary>Direction of the arrow keys or W A S D, with a length of at most 1.</summary>
    public static Vector2 MoveDirection { get; internal set; }

    /// <summary>Clears what only belonged to the last frame, at the start of a new one.</summary>
    internal static void BeginFrame()
    {
        DownKeys.Clear();
        UpKeys.Clear();
        DownButtons = UpButtons = 0;
        HasTyped = false;
        Wheel = default;
        for (int i = Fingers.Count - 1; i >= 0; i--)
            if (Fingers[i].Ended) Fingers.RemoveAt(i); else Fingers[i] = Fingers[i] with { Began = false, Moved = default };
    }

    internal static void Reset()
    {
        BeginFrame();
        HeldKeys.Clear();
        Fingers.Clear();
        HeldButtons = 0;
        PressTime = ActiveTime = 0;
        Position = MoveDirection = default;
        isMultiTouch = true;
    }
}
