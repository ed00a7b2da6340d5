namespace Vexal.UI;

/// <summary>Moves its object over the screen, then tells.</summary>
[StandIn("motions of the main interface")]
public partial class ScreenMoveTo : Component
{
    Vector2 m_Way = new(0, 120);
    float m_Duration = 1;

    public void Begin(Action? onEnd, bool disableOnEnd)
    {
        Owner.GetOrAdd<Box>().Anchored = default;
        Flow.Slide(Owner.GetOrAdd<Box>(), m_Way, m_Duration).AtEnd(() => onEnd?.Invoke());
    }
}
