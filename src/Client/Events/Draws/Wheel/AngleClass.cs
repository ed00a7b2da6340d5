using Newtonsoft.Json.Linq;

/// <summary>A field of the wheel of fortune. Angles are in degrees, clockwise from the top. Its width is its probability.</summary>
/// <param name="Diamonds">Diamonds that it brings.</param>
public sealed record AngleClass(float AngleStart, float AngleEnd, int Diamonds)
{
    const float FullCircle = 360, EdgeMargin = 1, MinPointerMove = 0.2f;

    public float Share => (AngleEnd - AngleStart) / FullCircle;
    /// <summary>The second condition is for the last field, which can extend past the top.</summary>
    public bool Contains(float angle) => angle >= AngleStart && angle < AngleEnd || angle + FullCircle < AngleEnd;
    internal float Middle => (AngleStart + AngleEnd) / 2;

    /// <summary>Reads the fields in their order; the server counts them from 1.</summary>
    public static AngleClass[] Read(FuncConfigConfig? row)
    {
        var diamonds = RecordReading.TryParse(row?.Numerical2) as JArray;
        return [.. (RecordReading.TryParse(row?.Numerical5) as JArray ?? []).OfType<JArray>().Where(static one => one.Count >= 2)
            .Select((one, i) => new AngleClass((float)one[0], (float)one[1], (int?)diamonds?.ElementAtOrDefault(i) ?? 0))];
    }

    /// <summary>
    /// An angle within the field, away from its edges. It always differs from the pointer's last angle, so that the pointer visibly
    /// moves.
    /// </summary>
    /// <param name="chance">Position within the field, from 0 to 1.</param>
    /// <param name="lastAngle">The pointer's last angle.</param>
    internal float GetStopAngle(float chance, float lastAngle)
    {
        float minAngle = AngleStart + EdgeMargin, maxAngle = AngleEnd - EdgeMargin, angle = MathF.Round(minAngle + (maxAngle - minAngle) * chance, 2);
        if (MathF.Abs(angle % FullCircle - lastAngle) <= MinPointerMove)
            angle = angle + EdgeMargin < maxAngle ? angle + EdgeMargin : angle - EdgeMargin > minAngle
            ? angle - EdgeMargin : angle;
        return angle % FullCircle;
    }
}
