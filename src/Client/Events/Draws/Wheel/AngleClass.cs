using Newtonsoft.Json.Linq;

/// <summary>A field of the mill wheel. Angles count clockwise from the top; it is as wide as it is likely.</summary>
/// <param name="Holds">Diamonds.</param>
public sealed record AngleClass(float AngleStart, float AngleEnd, int Holds)
{
    const float Round = 360, Edge = 1, Alike = 0.2f;

    public float Share => (AngleEnd - AngleStart) / Round;
    /// <summary>The last one may go on past the top.</summary>
    public bool Has(float angle) => angle >= AngleStart && angle < AngleEnd || angle + Round < AngleEnd;
    internal float Middle => (AngleStart + AngleEnd) / 2;

    /// <summary>In their order, which the server counts from 1.</summary>
    public static AngleClass[] Read(FuncConfigConfig? row)
    {
        var holds = RecordReading.TryParse(row?.Numerical2) as JArray;
        return [.. (RecordReading.TryParse(row?.Numerical5) as JArray ?? []).OfType<JArray>().Where(static one => one.Count >= 2)
            .Select((one, i) => new AngleClass((float)one[0], (float)one[1], (int?)holds?.ElementAtOrDefault(i) ?? 0))];
    }

    /// <summary>Somewhere within, off its edges, and never where the pointer stands already: one shall see it move.</summary>
    /// <param name="chance">From 0 to 1.</param>
    internal float Stop(float chance, float before)
    {
        float least = AngleStart + Edge, most = AngleEnd - Edge, at = MathF.Round(least + (most - least) * chance, 2);
        if (MathF.Abs(at % Round - before) <= Alike) at = at + Edge < most ? at + Edge : at - Edge > least ? at - Edge : at;
        return at % Round;
    }
}
