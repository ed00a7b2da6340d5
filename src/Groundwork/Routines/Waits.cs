namespace Groundwork;

/// <summary>Values that a coroutine can yield to wait. Several coroutines may share one object.</summary>
public abstract class Wait
{
    /// <summary>Returns true when the wait is over. Called once per frame, starting with the next one.</summary>
    internal abstract bool IsOver(double startTime);
}

public static class Waits
{
    sealed class Span(float length) : Wait { internal override bool IsOver(double startTime) => (float)(Clocks.ExactGame - startTime) >= length; }
    sealed class Until(Func<bool> done) : Wait { internal override bool IsOver(double startTime) => done(); }
    internal sealed class FrameEnd : Wait { internal override bool IsOver(double startTime) => true; }

    /// <summary>Waits for this much game time.</summary>
    public static Wait Seconds(float length) => new Span(length);
    public static Wait For(Func<bool> done) => new Until(done);

    /// <summary>Waits in real time, starting now, even if the game is paused. Each coroutine needs its own object.</summary>
    public static Wait RealSeconds(double length)
    {
        double end = Clocks.ExactReal + length;
        return For(() => Clocks.ExactReal >= end);
    }

    public static readonly Wait EndOfFrame = new FrameEnd();
}
