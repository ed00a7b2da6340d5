using System.Diagnostics;

namespace Groundwork;

/// <summary>Where real time comes from: the machine, or a test that moves it by hand.</summary>
public class ClockSource
{
    readonly Stopwatch watch = Stopwatch.StartNew();
    public virtual double Real => watch.Elapsed.TotalSeconds;
    public virtual DateTime Device => DateTime.Now;
}

/// <summary>A clock that stands still until somebody moves it.</summary>
public sealed class HandClock : ClockSource
{
    double real;
    public DateTime Start = new(2026, 1, 5, 12, 0, 0);
    public override double Real => real;
    public override DateTime Device => Start.AddSeconds(real);
    public void Move(double seconds) => real += seconds;
}

/// <summary>
/// The six clocks of the game. They differ on purpose: what is paused with the game stands on <see cref="Game"/>,
/// what a player could trick by setting his watch stands on <see cref="Real"/>.
/// </summary>
public static class Clocks
{
    internal const double LongestStep = 1.0 / 3, FixedStep = 0.02;
    static double game, step, rawStep;
    static double? fixedStep;

    public static ClockSource Source = new();

    /// <summary>Scaled length of this frame, at most a third of a second; inside a fixed step its fixed length.</summary>
    public static float Step => (float)(fixedStep ?? step);
    /// <summary>Length of this frame, neither scaled nor capped.</summary>
    public static float RawStep => (float)rawStep;
    /// <summary>Sum of all steps at the start of this frame.</summary>
    public static float Game => (float)game;
    internal static double ExactGame => game;
    /// <summary>Seconds since the program began; moves within a frame, whatever the time scale.</summary>
    public static float Real => (float)Source.Real;
    public static double ExactReal => Source.Real;
    /// <summary>The local wall clock of the device.</summary>
    public static DateTime Device => Source.Device;
    /// <summary>Milliseconds since the program began, wrapping at 32 bits.</summary>
    public static uint Ticks => (uint)(ulong)(Source.Real * 1000);
    /// <summary>Speed of game time: 0 stands still.</summary>
    public static float Scale { get; set; } = 1;
    public static long Frame { get; private set; }

    internal static void Begin(double realStep)
    {
        Frame++;
        rawStep = Math.Max(0, realStep);
        step = Math.Min(rawStep * Scale, LongestStep);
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
