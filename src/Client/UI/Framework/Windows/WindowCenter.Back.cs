namespace Vexal.UI;

public partial class WindowCenter
{
    /// <summary>
    /// Leaves the topmost window as its own button would; over the world alone it closes the grid of functions. Where nothing is left
    /// to leave, the player is asked whether he wants to leave the game. Windows without any button only tell something and stand in
    /// nobody's way.
    /// </summary>
    public void GoBack()
    {
        var top = windows.Keys.Select(Get)
            .Where(window => window.Live() is { IsShown: true } shown && !WindowConfig.IsChildWindow(shown.Name) && shown.Owner.Below<PressButton>() is not null)
            .MaxBy(window => (window!.windowInfo.windowType, window.At.Order));
        if (top is { windowState: Window.WindowState.Opening } || top?.OnEscape() == true) return;
        if (top is not null && WayOut(top)?.Owner.Get<PressButton>() is { } way) way.OnClick(new());
        // What goes with a press beside it goes with this key, too.
        else if (top is { windowInfo.clickEmptyToClose: true }) top.CloseClick();
        else if (top is MainInterfaceWin && !MainPositionTween.isDefaultState) MainPositionTween.Switch(true);
        else Open<ExitGameWin>();
    }

    /// <summary>The page of a tab may have a cross of its own: the frame around it goes all the same.</summary>
    static WayBack? WayOut(Window top) =>
        top.Owner.AllBelow<WayBack>().Find(way => way.At.Owner.Above<Window>() == top) ?? top.Owner.Below<WayBack>();
}
