namespace Groundwork;

/// <summary>One axis of a movement stick, from -1 to 1.</summary>
public sealed class StickAxis(string name)
{
    public string Name => name;
    public float Value;
}

/// <summary>
/// Input for moving the hero: axes by name, and events. A stick on the screen registers its axes and raises the events. For the keyboard this
/// class does both with "Horizontal" and "Vertical".
/// </summary>
public static class StickAxes
{
    public const string Horizontal = "Horizontal", Vertical = "Vertical";
    static readonly Dictionary<string, StickAxis> axes = [];

    public static event Action? Touched, Moved, Lifted;

    public static void Register(StickAxis axis) => axes[axis.Name] = axis;
    public static void Unregister(StickAxis axis) { if (axes.GetValueOrDefault(axis.Name) == axis) axes.Remove(axis.Name); }
    public static StickAxis? Find(string name) => axes.GetValueOrDefault(name);

    /// <summary>Value of an axis. Keys have priority over the stick on the screen. Unknown axes are 0.</summary>
    public static float Value(string name) =>
        Input.MoveDirection == default ? Find(name)?.Value ?? 0
            : name switch { Horizontal => Input.MoveDirection.X, Vertical => Input.MoveDirection.Y, _ => Find(name)?.Value ?? 0 };

    public static void RaiseTouched() => Signals.RaiseEach(Touched);
    /// <summary>Called in every frame while the stick is held, even if it hasn't moved.</summary>
    public static void RaiseMoved() => Signals.RaiseEach(Moved);
    public static void RaiseLifted() => Signals.RaiseEach(Lifted);

    internal static void Reset()
    {
        axes.Clear();
        Touched = Moved = Lifted = null;
    }
}

/// <summary>Moves the hero with W A S D and the arrow keys.</summary>
static class KeyStick
{
    static bool isMoving;

    internal static void Update()
    {
        static float Axis(Key less, Key lessToo, Key more, Key moreToo) =>
            (Input.Held(more) || Input.Held(moreToo) ? 1 : 0) - (Input.Held(less) || Input.Held(lessToo) ? 1 : 0);

        var direction = new Vector2(Axis(Key.A, Key.Left, Key.D, Key.Right), Axis(Key.S, Key.Down, Key.W, Key.Up));
        // Ctrl or Alt with a letter is a shortcut and must not move the hero.
        if (Input.Held(Key.Control) || Input.Held(Key.Alt)) direction = default;
        Input.MoveDirection = direction == default ? default : Vector2.Normalize(direction);
        if (direction != default)
        {
            if (!isMoving) StickAxes.RaiseTouched();
            isMoving = true;
            StickAxes.RaiseMoved();
        }
        else if (isMoving)
        {
            isMoving = false;
            StickAxes.RaiseLifted();
        }
    }

    internal static void Reset()
    {
        isMoving = false;
        StickAxes.Reset();
    }
}
