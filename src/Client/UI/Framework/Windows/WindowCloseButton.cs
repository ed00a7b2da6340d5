namespace Vexal.UI;

/// <summary>
/// The close button in a window's frame. By default it calls <see cref="Window.CloseClick"/>. Inside a page of another window it then does
/// nothing, because the outer window has its own close button.
/// </summary>
public class WindowCloseButton : ButtonEx
{
    public override void OnClick(PointerEvent at)
    {
        if (!TryClick(at) || Clicked.Count > 0) return;
        if (Owner.FindAbove<Window>() is { } window && !IsInsideOtherWindow(window)) window.CloseClick();
    }

    static bool IsInsideOtherWindow(Window window) => window.At.Parent?.Owner.FindAbove<Window>() is not null;
}
