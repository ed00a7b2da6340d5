/// <summary>The layers of windows; <see cref="Flag"/> is the answer for a window that nobody holds.</summary>
public enum WindowType { Base, Normal, Modal, Tip, System, Loading, Flag = 99 }

namespace Vexal.UI
{
    /// <summary>What a window's layout says about the window: its layer, its animation, what lies behind it.</summary>
    public class WindowInfo : Component, IHitFilter
    {
        WindowType m_WindowType = WindowType.Normal;
        Tween? m_Tween;
        bool m_ClickEmptyToClose, m_NeedMask, m_FullScreen, m_RaycastTarget = true;

        public WindowType windowType { get => m_WindowType; set => m_WindowType = value; }
        /// <summary>Played when the window opens, and backwards when it closes.</summary>
        public Tween? tween { get => m_Tween.Live(); set => m_Tween = value; }
        /// <summary>A tap beside the content closes the window.</summary>
        public bool clickEmptyToClose { get => m_ClickEmptyToClose; set => m_ClickEmptyToClose = value; }
        /// <summary>A blurred picture of the screen stands behind the window.</summary>
        public bool needMask { get => m_NeedMask; set => m_NeedMask = value; }
        public bool fullScreen { get => m_FullScreen; set => m_FullScreen = value; }
        /// <summary>Off while the window opens or closes: nothing in it hears the pointer.</summary>
        public bool raycastTarget { get => m_RaycastTarget; set => m_RaycastTarget = value; }

        /// <summary>For whoever lays out a window: it covers the layer on which it will stand.</summary>
        public void FindParent() { if (Window.LayerOf(windowType) is { } layer) Owner.GetOrAdd<Box>().MatchWhith(layer); }

        bool IHitFilter.Lets(Vector2 screen, Viewer? by) => m_RaycastTarget;
    }

    /// <summary>A full-screen veil that fades in and out.</summary>
    public class WindowMask : Component
    {
        TexturePicture? m_RawImage;
        UIAlphaTween? m_Tween;
        public TexturePicture? rawImage => m_RawImage.Live();

        [Spare] public void GradualPlay(float duration, bool reversal)
        {
            if (m_Tween.Live() is not { } tween) return;
            if (reversal) tween.SetEndState(); else tween.SetStartState();
            tween.duration = Math.Clamp(duration, 0, 100);
            tween.Play(reversal);
        }

        [Spare] public void AlphaImmediately(float alpha)
        {
            if (m_Tween.Live()?.canvasGroup is { } fade) fade.Alpha = Math.Clamp(alpha, 0, 1);
        }
    }
}
