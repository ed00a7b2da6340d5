using System.Collections;

namespace Vexal.UI;

/// <summary>
/// Pointer of the wheel of fortune. It speeds up, slows down, and makes one more round before it stops. Angles are in degrees, clockwise from the
/// top; speeds are in degrees per second.
/// </summary>
public class RotatePointer : Component
{
    const float FullCircle = 360;

    [Kept] float MinSpeed = 400, MaxSpeed = 800, SpeedTime = 1, ContinuousTime = 4, SettlingTime = 1;

    public float Angle { get; private set; }

    public void SetAngle(float at)
    {
        Angle = at % FullCircle;
        At.LocalAngles = new(0, 0, -Angle);
    }

    internal float GetSpeed(float time) => MinSpeed + (MaxSpeed - MinSpeed) * Math.Clamp(Math.Min(time, ContinuousTime - time) / SpeedTime, 0, 1);

    /// <param name="isSkipped">Returns true if the player wants to skip the animation. It is checked in every frame.</param>
    public IEnumerator Spin(float goal, Func<bool> isSkipped)
    {
        for (float time = 0; time < ContinuousTime && !isSkipped(); time += Clocks.Step)
        {
            SetAngle(Angle + GetSpeed(time) * Clocks.Step);
            yield return null;
        }
        float from = Angle, distance = FullCircle + (goal - from + FullCircle) % FullCircle;
        for (float time = 0; time < SettlingTime && !isSkipped(); time += Clocks.Step)
        {
            SetAngle(from + distance * (1 - MathF.Pow(1 - time / SettlingTime, 2)));
            yield return null;
        }
        SetAngle(goal);
    }
}
