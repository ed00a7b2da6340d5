namespace Vexal.UI;

/// <summary>
/// Belongs to the panel of an announcement that follows a press in the window below. That window stays visible beside the panel. A press there is
/// meant for it, so it closes the announcement and still reaches its button. The same goes for the window's tabs at the left. The announcement covers
/// some of them, but the player knows where they are.
/// </summary>
public class PressBesideCloser : Component
{
    /// <summary>Distance in pixels within which the pointer is still on the same button.</summary>
    const float SameButtonDistance = 40;
    Vector2 pointerAtOpening;

    protected override void OnEnabled()
    {
        pointerAtOpening = Input.Position;
        Input.Pressing += MakeWay;
    }

    protected override void OnDisabled() => Input.Pressing -= MakeWay;

    void MakeWay()
    {
        // The pointer is still on the button that has led to the announcement. A player who only wants to close it must not pay once more.
        if (Vector2.Distance(Input.Position, pointerAtOpening) < SameButtonDistance) return;
        bool isKey = Input.Presses.Count > 0;
        if (!isKey && Get<UIRect>() is { } panel && !panel.ContainsPoint(Input.Position) && Owner.FindAbove<Window>() is { IsShown: true } window)
            window.CloseImmediately();
    }
}
