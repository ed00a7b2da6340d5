/// <summary>The progress of an animation over time: 0 is the start, 1 the end.</summary>
public class TweenCurve : DataAsset
{
    public Curve curve = Curve.Ease;

    public CurveKey[] keys => curve.Keys;
    public int length => curve.Count;
    public float totalTime => curve.Duration;
    public CurveKey this[int index] => curve[index];
    public float Evaluate(float time) => curve.ValueAt(time);

    /// <summary>Position on the curve for a time and wrap mode. Looping modes use the range from 0 to 1.</summary>
    internal static float GetCurveTime(double time, int wrapMode) => wrapMode switch
    {
        0 => (float)time,
        1 => Smoothing.Repeat(time, 1),
        2 => Smoothing.PingPong(time, 1),
        _ => 0,
    };

    /// <summary>Returns an error text if the tween can't start with these values, otherwise null.</summary>
    internal static string? GetError(float delay, float duration, TweenCurve? curve) =>
        delay < 0 ? "Delaytime should not be less than zero!" :
        duration < 0.001f ? "Duration should not be less than zero!" :
        curve == null || curve!.length < 2 ? "不正确的曲线!" : null;
}
