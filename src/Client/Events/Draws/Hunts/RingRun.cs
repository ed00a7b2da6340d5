namespace Vexal.UI;

/// <summary>How the light runs round a ring until it rests on what was found.</summary>
static class RingRun
{
    const float Shortest = 0.005f, Longest = 0.6f, Unit = 0.05f;
    const int LastOfMany = 9, Braking = 4;

    /// <summary>
    /// The places that it touches, each with the seconds until it leaves; it passes its goal once and rests there when it comes again.
    /// </summary>
    /// <param name="turn">The first run begins slowly, the last of ten slows down before its goal, the others hurry.</param>
    internal static IEnumerable<(int Place, float Wait)> Steps(int turn, int from, int goal, int places)
    {
        float wait = turn switch { 0 => 0.15f, LastOfMany => Shortest, _ => 0.1f };
        bool passed = false;
        for (int at = from % places + 1; ; at = at % places + 1)
        {
            if (at == goal && passed)
            {
                yield return (at, 0);
                yield break;
            }
            int left = (goal - at + places) % places;
            passed |= at == goal;
            wait = turn switch
            {
                0 => MathF.Max(Shortest, wait - 0.3f * Unit),
                LastOfMany => left > Braking || !passed ? Shortest : MathF.Min(Longest, wait + 2 * Unit),
                _ => MathF.Max(Shortest, wait - 0.5f * Unit),
            };
            yield return (at, wait);
        }
    }
}
