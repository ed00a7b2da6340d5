namespace Groundwork;

/// <summary>Ways of getting from one value to another: damped like a spring, round and round, there and back.</summary>
public static class Smoothing
{
    /// <summary>One step towards the target: fast at first, soft at the end, never beyond. The caller keeps the speed from step to step.</summary>
    /// <param name="time">About how long the way takes.</param>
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

    /// <summary>The shorter way round, in degrees.</summary>
    public static float DampAngle(float value, float target, ref float speed, float time, float step) =>
        Damp(value, value + AngleBetween(value, target), ref speed, time, step);

    public static Vector2 Damp(Vector2 value, Vector2 target, ref Vector2 speed, float time, float step) =>
        new(Damp(value.X, target.X, ref speed.X, time, step), Damp(value.Y, target.Y, ref speed.Y, time, step));

    public static Vector3 Damp(Vector3 value, Vector3 target, ref Vector3 speed, float time, float step) =>
        new(Damp(value.X, target.X, ref speed.X, time, step), Damp(value.Y, target.Y, ref speed.Y, time, step), Damp(value.Z, target.Z, ref speed.Z, time, step));

    /// <summary>Degrees from one direction to another by the shorter way, above -180 and up to 180.</summary>
    public static float AngleBetween(float from, float to) => Repeat(to - from, 360) is > 180 and var way ? way - 360 : Repeat(to - from, 360);

    /// <summary>0 up to the length, then from 0 again; negative times count from its end.</summary>
    public static float Repeat(float time, float length) => length > 0 ? time - MathF.Floor(time / length) * length : 0;

    /// <summary>Up to the length and back to 0, again and again.</summary>
    public static float PingPong(float time, float length) => length > 0 ? length - MathF.Abs(Repeat(time, 2 * length) - length) : 0;

    /// <summary>0 to 1 with a soft start and end; outside that range it stays at the nearer end.</summary>
    public static float SmoothStep(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }
}
