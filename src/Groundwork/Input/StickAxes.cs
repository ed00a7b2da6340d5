namespace Groundwork;

/// <summary>One direction of a movement stick on the screen, from -1 to 1.</summary>
public sealed class StickAxis(string name)
{
    public string Name => name;
    public float Value;
}

/// <summary>
/// The movement stick as the game reads it: axes by name, and three notices. A stick on the screen registers its axes and
/// sends the notices; the keyboard does the same for "Horizontal" and "Vertical" by itself.
/// </summary>
public static class StickAxes
{
    public const string Horizontal = "Horizontal", Vertical = "Vertical";
    static readonly Dictionary<string, StickAxis> axes = [];

    public static event Action? Touched, Moved, Lifted;

    public static void Register(StickAxis axis) => axes[axis.Name] = axis;
    public static void Unregister(StickAxis axis) { if (axes.GetValueOrDefault(axis.Name) == axis) axes.Remove(axis.Name); }
    public static StickAxis? Find(string name) => axes.GetValueOrDefault(name);

    /// <summary>Held keys go before the stick on the screen; an unknown axis rests.</summary>
    public static float Value(string name) =>
        Input.MoveDirection == default ? Find(name)?.Value ?? 0 : name switch { Horizontal => Input.MoveDirection.X, Vertical => Input.MoveDirection.Y, _ => Find(name)?.Value ?? 0 };

    public static void TellTouched() => Signals.RaiseEach(Touched);
    /// <summary>Every frame while the stick is held, whether it moved or not.</summary>
    public static void TellMoved() => Signals.RaiseEach(Moved);
    public static void TellLifted() => Signals.RaiseEach(Lifted);

    internal static void Reset()
    {
        axes.Clear();
        Touched = Moved = Lifted = null;
    }
}

/// <summary>Walking with W A S D and the arrows.</summary>
static class KeyStick
{
    static bool held;

    internal static void Follow()
    {
        static float Axis(Key less, Key lessToo, Key more, Key moreToo) =>
            (Input.Held(more) || Input.Held(moreToo) ? 1 : 0) - (Input.Held(less) || Input.Held(lessToo) ? 1 : 0);

        var way = new Vector2(Axis(Key.A, Key.Left, Key.D, Key.Right), Axis(Key.S, Key.Down, Key.W, Key.Up));
        // A letter with Ctrl or Alt is a command, no step.
        if (Input.Held(Key.Control) || Input.Held(Key.Alt)) way = default;
        Input.MoveDirection = way == default ? default : Vector2.Normalize(way);
        if (way != default)
        {
            if (!held) StickAxes.TellTouched();
            held = true;
            StickAxes.TellMoved();
        }
        else if (held)
        {
            held = false;
            StickAxes.TellLifted();
        }
    }

    internal static void Reset()
    {
        held = false;
        StickAxes.Reset();
    }
}
