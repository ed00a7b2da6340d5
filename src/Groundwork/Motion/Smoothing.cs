namespace Groundwork;

/// <summary>Functions for smooth and periodic changes of values.</summary>
public static class Smoothing
{
    /// <summary>
    /// One step towards the target: fast at first, slow at the end, and never beyond it. The caller keeps <c>speed</c> between steps.
    /// </summary>
    /// <param name="time">Approximate duration of the whole movement.</param>
    public static float Damp(float value, float target, ref float speed, float time, float step)
    {
        float pull = 2 / MathF.Max(time, .0001f), x = pull * step;
        float left = 1 / (1 + x + .48f * x * x + .235f * x * x * x);
        float change = value - target, push = (speed + pull * change) * step;
        speed = (speed - pull * push) * left;
        float result = target + (change + push) * left;
        if (target > value != result > target) return result;
        speed = 0;
        return target;
    }

    /// <summary>Like <see cref="Damp(float, float, ref float, float, float)"/> for angles in degrees. Takes the shorter way around.</summary>
    public static float DampAngle(float value, float target, ref float speed, float time, float step) =>
        Damp(value, value + AngleBetween(value, target), ref speed, time, step);

    public static Vector2 Damp(Vector2 value, Vector2 target, ref Vector2 speed, float time, float step) =>
        new(Damp(value.X, target.X, ref speed.X, time, step), Damp(value.Y, target.Y, ref speed.Y, time, step));

    public static Vector3 Damp(Vector3 value, Vector3 target, ref Vector3 speed, float time, float step) =>
        new(Damp(value.X, target.X, ref speed.X, time, step), Damp(value.Y, target.Y, ref speed.Y, time, step),
            Damp(value.Z, target.Z, ref speed.Z, time, step));

    /// <summary>The shorter angle from one direction to the other, above -180 and up to 180 degrees.</summary>
    public static float AngleBetween(float from, float to) => Repeat(to - from, 360) is > 180 and var way ? way - 360 : Repeat(to - from, 360);

    /// <summary>Rises from 0 to the length and starts at 0 again. Negative times count back from the end.</summary>
    public static float Repeat(double time, float length) => length > 0 ? (float)(time - Math.Floor(time / length) * length) : 0;

    /// <summary>Rises from 0 to the length and falls back to 0, repeatedly.</summary>
    public static float PingPong(double time, float length) => length > 0 ? length - MathF.Abs(Repeat(time, 2 * length) - length) : 0;

    /// <summary>From 0 to 1, slow at both ends. Values outside this range are limited to it.</summary>
    public static float SmoothStep(float fraction)
    {
        fraction = Math.Clamp(fraction, 0, 1);
        return fraction * fraction * (3 - 2 * fraction);
    }
}
