namespace Vexal.UI;

public partial class WindowCenter
{
    /// <summary>
    /// Handles the back key. Clicks the close button of the topmost window. In the game world it folds the grid of functions. If there is
    /// nothing to close, it asks whether the player wants to leave the game. Windows without buttons are ignored. While the screen is locked or a
    /// cutscene plays, the key does nothing.
    /// </summary>
    public void GoBack()
    {
        if (IsOpen<LockedScreenWin>() || IsInterfaceHidden) return;
        var top = windows.Keys.Select(Get)
            .Where(window => window.IfAlive() is { IsShown: true } shown && !WindowConfig.IsChildWindow(shown.Name)
            && shown.Owner.FindBelow<PressButton>() is not null)
            .MaxBy(window => (window!.windowInfo.windowType, window.At.Order));
        if (top is { windowState: Window.WindowState.Opening } || top?.OnEscape() == true) return;
        if (top is not null && FindCloseButton(top)?.Owner.Get<PressButton>() is { } closeButton) closeButton.OnClick(new());
        // Windows that close with a click beside them also close with this key.
        else if (top is { windowInfo.clickEmptyToClose: true }) top.CloseClick();
        else if (top is MainInterfaceWin && !MainPositionTween.isDefaultState) MainPositionTween.Switch(true);
        else if (!MustBeAnswered(top)) Open<ExitGameWin>();
    }

    /// <summary>
    /// True for windows over the game world that the player can't close with this key, such as a victory. They have a button or close themselves.
    /// </summary>
    static bool MustBeAnswered(Window? top) => StageLoad.Instance.stageType == Stage.E_StageType.Dungeon
        && top?.windowInfo.windowType is WindowType.Normal or WindowType.Modal;

    /// <summary>Returns the window's close button. One that belongs to the window's own frame is preferred to one in a page.</summary>
    static EscapeTarget? FindCloseButton(Window top) =>
        top.Owner.FindAllBelow<EscapeTarget>().Find(closeButton => closeButton.At.Owner.FindAbove<Window>() == top)
        ?? top.Owner.FindBelow<EscapeTarget>();
}
