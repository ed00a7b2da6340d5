namespace Vexal.UI;

public abstract partial class Window
{
    /// <summary>Closes with the window's animation. A window that is not open stays as it is.</summary>
    public Window Close()
    {
        if (!IsShown) return this;
        OnPreClose();
        windowTimer = 0;
        if (playAnimation) windowInfo.tween?.Play(true);
        Guard(() => WindowCenter.Instance.NotifyBeforeClose(this));
        windowInfo.raycastTarget = false;
        windowState = WindowState.Closing;
        executedActiveWindow = false;
        return this;
    }

    void OnClosing()
    {
        Guard(() => WindowCenter.Instance.NotifyAfterClose(this));
        Hide();
        OnAfterClose();
        executedActiveWindow = false;
        Guard(() => WindowCenter.Instance.JumpNotifyAfterClose(this));
    }

    public Window CloseImmediately()
    {
        OnPreClose();
        windowInfo.raycastTarget = false;
        Guard(() => WindowCenter.Instance.NotifyBeforeClose(this));
        Hide();
        Guard(() => WindowCenter.Instance.NotifyAfterClose(this));
        OnAfterClose();
        executedActiveWindow = false;
        Guard(() => WindowCenter.Instance.JumpNotifyAfterClose(this));
        return this;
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
