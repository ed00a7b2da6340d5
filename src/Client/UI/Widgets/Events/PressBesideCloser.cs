namespace Vexal.UI;

/// <summary>
/// Belongs to the panel of an announcement that follows a press in the window below. That window stays visible beside the panel. A press there is
/// meant for it, so it closes the announcement and still reaches its button.
/// </summary>
public class PressBesideCloser : Component
{
    protected override void OnEnabled() => Input.Pressing += MakeWay;
    protected override void OnDisabled() => Input.Pressing -= MakeWay;

    void MakeWay()
    {
        bool isKey = Input.Presses.Count > 0;
        if (!isKey && Get<UIRect>() is { } panel && !panel.ContainsPoint(Input.Position) && Owner.FindAbove<Window>() is { IsShown: true } window)
            window.CloseImmediately();
    }
}
