namespace Vexal.UI;

/// <summary>Moves its object to the position from the layout, then calls back.</summary>
public partial class ScreenMoveTo : Component
{
    [Kept] Vector2 m_To = new(0, 120);
    [Kept] float m_Duration = 1;

    public void Begin(Action? callBack, bool disableOnEnd)
    {
        Enabled = true;
        PropertyAnimation.Slide(Owner.GetOrAdd<UIRect>(), m_To, m_Duration).OnCompleted(() =>
        {
            callBack?.Invoke();
            if (disableOnEnd) Enabled = false;
        });
    }
}
