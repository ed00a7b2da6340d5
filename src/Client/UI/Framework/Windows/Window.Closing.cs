namespace Vexal.UI;

// Whatever a window's own steps do wrong, it goes: the player could not get rid of it.
public abstract partial class Window
{
    /// <summary>Closes with the window's animation. A window that is not open stays as it is.</summary>
    public Window Close()
    {
        if (!IsShown) return this;
        Hear(false);
        Part(OnPreClose);
        windowTimer = 0;
        if (playAnimation) windowInfo.tween?.Play(true);
        WindowCenter.Instance.NotifyBeforeClose(this);
        windowInfo.raycastTarget = false;
        windowState = WindowState.Closing;
        executedActiveWindow = false;
        return this;
    }

    /// <summary>The window whose last steps run: what it puts away is its own and nobody else's.</summary>
    internal static Window? Leaving { get; private set; }

    void Part(Action steps)
    {
        var before = Leaving;
        Leaving = this;
        WindowCenter.Guard(Name, steps);
        Leaving = before;
    }

    void OnClosing()
    {
        WindowCenter.Instance.NotifyAfterClose(this);
        Hide();
        Leave();
    }

    public Window CloseImmediately()
    {
        Hear(false);
        Part(OnPreClose);
        windowInfo.raycastTarget = false;
        WindowCenter.Instance.NotifyBeforeClose(this);
        Hide();
        WindowCenter.Instance.NotifyAfterClose(this);
        Leave();
        return this;
    }

    void Leave()
    {
        Part(OnAfterClose);
        executedActiveWindow = false;
        WindowCenter.Instance.JumpNotifyAfterClose(this);
    }

    /// <summary>Windows of the lowest layer only move out of sight, so that their objects go on; all others are switched off.</summary>
    void Hide()
    {
        if (windowInfo.needMask && windowMask.Live() is { } mask)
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
