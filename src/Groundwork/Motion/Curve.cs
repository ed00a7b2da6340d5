namespace Groundwork;

/// <summary>A point of a curve, with the slopes before (In) and after it (Out).</summary>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>A value that changes smoothly over time between its keys. Before the first and after the last key it is constant.</summary>
public sealed class Curve
{
    readonly CurveKey[] keys;

    public Curve(params CurveKey[] keys)
    {
        this.keys = [.. keys];
        this.keys.SortStably(static (a, b) => a.Time.CompareTo(b.Time));
    }

    /// <summary>From 0 to 1 in one second, slow at both ends.</summary>
    public static Curve Ease { get; } = new(new CurveKey(0, 0), new CurveKey(1, 1));
    public static Curve Line { get; } = new(new CurveKey(0, 0, 1, 1), new CurveKey(1, 1, 1, 1));

    public int Count => keys.Length;
    public CurveKey this[int index] => keys[index];
    public CurveKey[] Keys => [.. keys];
    /// <summary>Time between the first and the last key.</summary>
    public float Duration => keys.Length > 0 ? keys[^1].Time - keys[0].Time : 0;

    public float ValueAt(float time)
    {
        if (keys.Length == 0) return 0;
        if (!(time > keys[0].Time)) return keys[0].Value;
        if (time >= keys[^1].Time) return keys[^1].Value;
        int next = 1;
        while (keys[next].Time <= time) next++;
        return Interpolate(keys[next - 1], keys[next], time);
    }

    static float Interpolate(in CurveKey a, in CurveKey b, float time)
    {
        float length = b.Time - a.Time, s = (time - a.Time) / length, s2 = s * s, s3 = s2 * s;
        return (2 * s3 - 3 * s2 + 1) * a.Value + (s3 - 2 * s2 + s) * length * a.Out + (3 * s2 - 2 * s3) * b.Value + (s3 - s2) * length * b.In;
    }

    /// <summary>
    /// Parses "ease", "line", or keys separated by commas: "0 0, 0.6 1.2, 1 1". Each key has a time, a value, and optionally one or two slopes.
    /// </summary>
    public static Curve Parse(string text) => text.Trim() switch
    {
        "" or "ease" => Ease,
        "line" => Line,
        var keys => new([.. keys.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(ParseKey)]),
    };

    static CurveKey ParseKey(string text)
    {
        float[] n = [.. ValueText.SplitWords(text).Select(ValueText.Number)];
        return n.Length is >= 2 and <= 4 ? new(n[0], n[1], n.Length > 2 ? n[2] : 0, n[^1] is var last && n.Length > 2 ? last : 0)
            : throw new FormatException($"'{text}' is no key of a curve: time, value, slope in, slope out");
    }
}
