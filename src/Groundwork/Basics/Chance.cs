namespace Groundwork;

/// <summary>All chance of the game comes from here, so that a test can repeat it.</summary>
public static class Chance
{
    const int Steps = 1 << 24;
    static readonly Lock gate = new();
    static Random source = new();

    public static void Seed(int seed) { lock (gate) source = new(seed); }

    /// <summary>From the first bound on, never the second; equal bounds give it back.</summary>
    public static int Int(int from, int below)
    {
        lock (gate) return from <= below ? source.Next(from, below) : from - (int)source.NextInt64((long)from - below);
    }

    /// <summary>Between the bounds, both of them possible.</summary>
    public static float Float(float from, float to)
    {
        int step;
        lock (gate) step = source.Next(Steps + 1);
        return step == Steps ? to : from + (to - from) * (step / (float)Steps);
    }
}
