namespace Groundwork;

/// <summary>
/// One step of a value towards its target like a damped spring: fast at first, soft at the end, never beyond. The caller
/// keeps the speed from step to step.
/// </summary>
public static class Smoothing
{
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
    public static float DampAngle(float value, float target, ref float speed, float time, float step)
    {
        float way = target - value - MathF.Floor((target - value) / 360) * 360;
        return Damp(value, value + (way > 180 ? way - 360 : way), ref speed, time, step);
    }

    public static Vector2 Damp(Vector2 value, Vector2 target, ref Vector2 speed, float time, float step) =>
        new(Damp(value.X, target.X, ref speed.X, time, step), Damp(value.Y, target.Y, ref speed.Y, time, step));

    public static Vector3 Damp(Vector3 value, Vector3 target, ref Vector3 speed, float time, float step) =>
        new(Damp(value.X, target.X, ref speed.X, time, step), Damp(value.Y, target.Y, ref speed.Y, time, step), Damp(value.Z, target.Z, ref speed.Z, time, step));
}
