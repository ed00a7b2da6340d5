using System.Collections;

namespace Vexal.UI;

/// <summary>
/// The pointer of the mill wheel. It gathers speed, runs, slows down and settles after one more round. Angles count clockwise from the top;
/// speeds are degrees a second.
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

    /// <param name="skips">Whoever wants to see at once what he has won needn't wait, also while it turns.</param>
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
