namespace Vexal.UI;

// Closing a window always succeeds, even if its own hooks throw, because otherwise the player could not get rid of it.
public abstract partial class Window
{
    /// <summary>Closes the window with its animation. Does nothing if it isn't open.</summary>
    public Window Close()
    {
        if (!IsShown) return this;
        SetListening(false);
        RunClosingHook(OnPreClose);
        windowTimer = 0;
        if (playAnimation) windowInfo.tween?.Play(true);
        WindowCenter.Instance.NotifyBeforeClose(this);
        windowInfo.raycastTarget = false;
        windowState = WindowState.Closing;
        executedActiveWindow = false;
        return this;
    }

    /// <summary>The window whose closing hooks are running. Objects hidden by these hooks belong to this window.</summary>
    internal static Window? ClosingWindow { get; private set; }

    void RunClosingHook(Action steps)
    {
        var before = ClosingWindow;
        ClosingWindow = this;
        WindowCenter.Guard(Name, steps);
        ClosingWindow = before;
    }

    void OnClosing()
    {
        WindowCenter.Instance.NotifyAfterClose(this);
        Hide();
        FinishClosing();
    }

    public Window CloseImmediately()
    {
        closedSinceOpening = true;
        SetListening(false);
        RunClosingHook(OnPreClose);
        windowInfo.raycastTarget = false;
        WindowCenter.Instance.NotifyBeforeClose(this);
        Hide();
        WindowCenter.Instance.NotifyAfterClose(this);
        FinishClosing();
        return this;
    }

    void FinishClosing()
    {
        RunClosingHook(OnAfterClose);
        executedActiveWindow = false;
        WindowCenter.Instance.JumpNotifyAfterClose(this);
    }

    /// <summary>Windows of the base layer are only moved out of sight, so that their objects keep running. All others are deactivated.</summary>
    void Hide()
    {
        if (windowInfo.needMask && windowMask.IfAlive() is { } mask)
        {
            CameraUtility.StopShotCut(mask);
            mask.At.SetParentEx(At, Vector3.Zero, Quaternion.Identity, Vector3.One);
            mask.At.MoveFirst();
        }
        if (windowInfo.windowType != WindowType.Base) Owner.Active = false;
        else
        {
            Enabled = false;
            At.SetParentEx(WindowCenter.Instance.uiRoot.recycleBin?.At, Vector3.Zero, Vector3.Zero, Vector3.One);
        }
        windowState = WindowState.Closed;
    }
}
