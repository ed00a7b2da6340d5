using System.Collections;

namespace Vexal.UI;

/// <summary>
/// Pointer of the wheel of fortune. It speeds up, slows down, and makes one more round before it stops. Angles are in degrees, clockwise from the
/// top; speeds are in degrees per second.
/// </summary>
public class RotatePointer : Component
{
    const float Round = 360;

    [Kept] float MinSpeed = 400, MaxSpeed = 800, SpeedTime = 1, ContinuousTime = 4, SettlingTime = 1;

    public float Angle { get; private set; }

    public void Rest(float at)
    {
        Angle = at % Round;
        At.LocalAngles = new(0, 0, -Angle);
    }

    internal float SpeedAt(float time) => MinSpeed + (MaxSpeed - MinSpeed) * Math.Clamp(Math.Min(time, ContinuousTime - time) / SpeedTime, 0, 1);

    /// <param name="skips">Returns true if the player wants to skip the animation. It is checked in every frame.</param>
    public IEnumerator Turn(float goal, Func<bool> skips)
    {
        for (float time = 0; time < ContinuousTime && !skips(); time += Clocks.Step)
        {
            Rest(Angle + SpeedAt(time) * Clocks.Step);
            yield return null;
        }
        float from = Angle, way = Round + (goal - from + Round) % Round;
        for (float time = 0; time < SettlingTime && !skips(); time += Clocks.Step)
        {
            Rest(from + way * (1 - MathF.Pow(1 - time / SettlingTime, 2)));
            yield return null;
        }
        Rest(goal);
    }
}
