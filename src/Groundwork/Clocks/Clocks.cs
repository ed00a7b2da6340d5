using System.Diagnostics;

namespace Groundwork;

/// <summary>The source of real time: the computer's clock, or one that a test controls.</summary>
public class ClockSource
{
    readonly Stopwatch watch = Stopwatch.StartNew();
    public virtual double Real => watch.Elapsed.TotalSeconds;
    public virtual DateTime LocalTime => DateTime.Now;
}

/// <summary>A clock that only moves when <see cref="Move"/> is called.</summary>
public sealed class ManualClock : ClockSource
{
    double real;
    public DateTime Start = new(2026, 1, 5, 12, 0, 0);
    public override double Real => real;
    public override DateTime LocalTime => Start.AddSeconds(real);
    public void Move(double seconds) => real += seconds;
}

/// <summary>
/// The clocks of the game. Use <see cref="Game"/> for times that stop when the game is paused, and <see cref="Real"/> for times that players must
/// not be able to change with the computer's clock.
/// </summary>
public static class Clocks
{
    internal const double MaxStep = 1.0 / 3, FixedStep = 0.02;
    static double game, step, rawStep;
    static double? fixedStep;

    public static ClockSource Source = new();

    /// <summary>Length of this frame in game time, at most a third of a second. Within OnFixedStep it is the fixed step.</summary>
    public static float Step => (float)(fixedStep ?? step);
    /// <summary>
    /// The number of steps for a fast movement in this frame, each at most a thirtieth of a second long. In a single long step it would miss what is
    /// on its way.
    /// </summary>
    public static int ShortSteps => Math.Max(1, (int)MathF.Ceiling(Step * 30 - .01f));
    /// <summary>Length of this frame in real time, without limit.</summary>
    public static float RawStep => (float)rawStep;
    /// <summary>Game time at the start of this frame. After days it advances in visible steps, so movements use <see cref="ExactGame"/>.</summary>
    public static float Game => (float)game;
    public static double ExactGame => game;
    /// <summary>Real time in seconds since the program started. It also advances within a frame.</summary>
    public static float Real => (float)Source.Real;
    public static double ExactReal => Source.Real;
    /// <summary>The computer's local time.</summary>
    public static DateTime Now => Source.LocalTime;
    /// <summary>Real time in milliseconds since the program started, as 32 bits that wrap around.</summary>
    public static uint Ticks => (uint)(ulong)(Source.Real * 1000);
    /// <summary>Speed of game time; 0 pauses the game.</summary>
    public static float Scale { get; set; } = 1;
    public static long Frame { get; private set; }

    internal static void Begin(double realStep)
    {
        Frame++;
        rawStep = Math.Max(0, realStep);
        step = Math.Min(rawStep * Scale, MaxStep);
        game += step;
    }

    internal static void EnterFixed() => fixedStep = FixedStep;
    internal static void LeaveFixed() => fixedStep = null;

    internal static void Reset()
    {
        game = step = rawStep = 0;
        fixedStep = null;
        Frame = 0;
        Scale = 1;
    }
}
