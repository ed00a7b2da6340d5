namespace Groundwork;

/// <summary>What a routine can yield; one object may be shared by any number of routines.</summary>
public abstract class Wait
{
    /// <summary>Asked once a frame, beginning with the frame after the yield.</summary>
    internal abstract bool Over(double sinceGame);
}

public static class Waits
{
    sealed class Span(float length) : Wait { internal override bool Over(double since) => (float)(Clocks.ExactGame - since) >= length; }
    sealed class Until(Func<bool> done) : Wait { internal override bool Over(double since) => done(); }
    internal sealed class FrameEnd : Wait { internal override bool Over(double since) => true; }

    /// <summary>The first later frame whose game time is at least so much further.</summary>
    public static Wait Seconds(float length) => new Span(length);
    public static Wait For(Func<bool> done) => new Until(done);

    /// <summary>True time from this moment on, also while the game stands still; not to be shared.</summary>
    public static Wait RealSeconds(double length)
    {
        double end = Clocks.ExactReal + length;
        return For(() => Clocks.ExactReal >= end);
    }

    public static readonly Wait EndOfFrame = new FrameEnd();
}
