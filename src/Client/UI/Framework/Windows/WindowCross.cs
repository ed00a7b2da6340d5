namespace Vexal.UI;

/// <summary>
/// The cross in a window's frame. Without a listener of the window's own it calls the window's <see cref="Window.CloseClick"/>.
/// In a page that another window shows it does nothing then, because the window around the page has a cross as well.
/// </summary>
public class WindowCross : ButtonEx
{
    public override void OnClick(PointerEvent at)
    {
        if (!TryClick(at) || Clicked.Count > 0) return;
        if (Owner.Above<Window>() is { } window && !IsPage(window)) window.CloseClick();
    }

    static bool IsPage(Window window) => window.At.Parent?.Owner.Above<Window>() is not null;
}
