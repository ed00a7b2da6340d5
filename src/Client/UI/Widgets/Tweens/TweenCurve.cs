/// <summary>The shape of a motion: 0 is its start, 1 its end.</summary>
public class TweenCurve : DataAsset
{
    public Curve curve = Curve.Ease;

    public CurveKey[] keys => curve.Keys;
    public int length => curve.Count;
    public float totalTime => curve.Span;
    public CurveKey this[int index] => curve[index];
    public float Evaluate(float time) => curve.At(time);

    /// <summary>Where on the curve a run stands: loops use the first unit of its time.</summary>
    internal static float Phase(float time, int wrapMode) => wrapMode switch
    {
        0 => time,
        1 => Smoothing.Repeat(time, 1),
        2 => Smoothing.PingPong(time, 1),
        _ => 0,
    };

    /// <summary>What is wrong with a run that should start, or null.</summary>
    internal static string? Problem(float delay, float duration, TweenCurve? curve) =>
        delay < 0 ? "Delaytime should not be less than zero!" :
        duration < 0.001f ? "Duration should not be less than zero!" :
        curve == null || curve!.length < 2 ? "不正确的曲线!" : null;
}
