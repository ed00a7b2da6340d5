namespace Vexal.UI;

// Whatever a window's own steps do wrong, it goes: the player could not get rid of it.
public abstract partial class Window
{
    /// <summary>Closes with the window's animation. A window that is not open stays as it is.</summary>
    public Window Close()
    {
        if (!IsShown) return this;
        Hear(false);
        WindowCenter.Guard(Name, OnPreClose);
        windowTimer = 0;
        if (playAnimation) windowInfo.tween?.Play(true);
        WindowCenter.Instance.NotifyBeforeClose(this);
        windowInfo.raycastTarget = false;
        windowState = WindowState.Closing;
        executedActiveWindow = false;
        return this;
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
        WindowCenter.Guard(Name, OnPreClose);
        windowInfo.raycastTarget = false;
        WindowCenter.Instance.NotifyBeforeClose(this);
        Hide();
        WindowCenter.Instance.NotifyAfterClose(this);
        Leave();
        return this;
    }

    void Leave()
    {
        WindowCenter.Guard(Name, OnAfterClose);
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
