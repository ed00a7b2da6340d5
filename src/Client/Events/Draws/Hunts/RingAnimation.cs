namespace Vexal.UI;

/// <summary>Computes how the light runs round the ring of a treasure hunt.</summary>
static class RingAnimation
{
    const float startDelayTime = 0.15f, endDelayTime = 0.005f, otherDelayTime = 0.1f, minTimeInter = 0.005f, maxTimeInter = 0.6f, Unit = 0.05f;
    const int LastDraw = 9, BrakingPlaces = 4;

    /// <summary>
    /// True if the light comes to this place. If the table of prizes lacks a place, the light never comes to the last ones and would run for ever.
    /// </summary>
    internal static bool CanReach(int goal, List<XBGetItem> ring) => goal <= ring.Count && ring.Exists(place => place.gridIndex == goal);

    /// <summary>
    /// The places that the light passes, each with the seconds that it stays there. It passes the goal once and stops there the second
    /// time.
    /// </summary>
    /// <param name="drawIndex">Index of the result within a multiple draw. The first run starts slowly, the last one (index 9) slows down
    /// before its goal, the others are fast.</param>
    internal static IEnumerable<(int Place, float Wait)> Steps(int drawIndex, int from, int goal, int placeCount)
    {
        float wait = drawIndex switch { 0 => startDelayTime, LastDraw => endDelayTime, _ => otherDelayTime };
        bool hasPassedGoal = false;
        for (int at = from % placeCount + 1; ; at = at % placeCount + 1)
        {
            if (at == goal && hasPassedGoal)
            {
                yield return (at, 0);
                yield break;
            }
            int left = (goal - at + placeCount) % placeCount;
            hasPassedGoal |= at == goal;
            wait = drawIndex switch
            {
                0 => MathF.Max(minTimeInter, wait - 0.3f * Unit),
                LastDraw => left > BrakingPlaces || !hasPassedGoal ? endDelayTime : MathF.Min(maxTimeInter, wait + 2 * Unit),
                _ => MathF.Max(minTimeInter, wait - 0.5f * Unit),
            };
            yield return (at, wait);
        }
    }
}
