namespace Groundwork;

/// <summary>The source of all random numbers in the game. Tests can set its seed.</summary>
public static class Chance
{
    const int Steps = 1 << 24;
    static readonly Lock gate = new();
    static Random source = new();

    public static void Seed(int seed) { lock (gate) source = new(seed); }

    /// <summary>A random integer from the first value up to, but not including, the second. If both are equal, returns that value.
    /// If the second is smaller, counts down to it.</summary>
    public static int Int(int from, int below)
    {
        lock (gate) return from <= below ? source.Next(from, below) : from - (int)source.NextInt64((long)from - below);
    }

    /// <summary>A random number between the two values, both included.</summary>
    public static float Float(float from, float to)
    {
        int step;
        lock (gate) step = source.Next(Steps + 1);
        return step == Steps ? to : from + (to - from) * (step / (float)Steps);
    }
}
