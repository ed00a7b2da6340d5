/// <summary>The layers of windows. <see cref="Flag"/> is returned for unknown windows.</summary>
public enum WindowType { Base, Normal, Modal, Tip, System, Loading, Flag = 99 }

namespace Vexal.UI
{
    /// <summary>Settings of a window in its layout: layer, animation, and background.</summary>
    public class WindowInfo : Component, IHitFilter
    {
        WindowType m_WindowType = WindowType.Normal;
        Tween? m_Tween;
        bool m_ClickEmptyToClose, m_NeedMask, m_FullScreen, m_RaycastTarget = true;

        public WindowType windowType { get => m_WindowType; set => m_WindowType = value; }
        /// <summary>Played when the window opens, and in reverse when it closes.</summary>
        public Tween? tween { get => m_Tween.IfAlive(); set => m_Tween = value; }
        /// <summary>True if a click beside the content closes the window.</summary>
        public bool clickEmptyToClose { get => m_ClickEmptyToClose; set => m_ClickEmptyToClose = value; }
        /// <summary>True if a blurred image of the screen is shown behind the window.</summary>
        public bool needMask { get => m_NeedMask; set => m_NeedMask = value; }
        public bool fullScreen { get => m_FullScreen; set => m_FullScreen = value; }
        /// <summary>False while the window opens or closes, so that its widgets can't be clicked.</summary>
        public bool raycastTarget { get => m_RaycastTarget; set => m_RaycastTarget = value; }

        /// <summary>For editing layouts: stretches the window to the size of its layer.</summary>
        [PublicApi] public void FindParent() { if (Window.GetLayer(windowType) is { } layer) Owner.GetOrAdd<UIRect>().MatchWhith(layer); }

        bool IHitFilter.AllowsHit(Vector2 screen, Camera? by) => m_RaycastTarget;
    }

    /// <summary>A full-screen cover that fades in and out.</summary>
    [PublicApi] public class WindowMask : Component
    {
        TexturePicture? m_RawImage;
        UIAlphaTween? m_Tween;
        public TexturePicture? rawImage => m_RawImage.IfAlive();

        [PublicApi] public void GradualPlay(float duration, bool reversal)
        {
            if (m_Tween.IfAlive() is not { } tween) return;
            if (reversal) tween.SetEndState(); else tween.SetStartState();
            tween.duration = Math.Clamp(duration, 0, 100);
            tween.Play(reversal);
        }

        [PublicApi] public void AlphaImmediately(float alpha)
        {
            if (m_Tween.IfAlive()?.canvasGroup is { } fade) fade.Alpha = Math.Clamp(alpha, 0, 1);
        }
    }
}
