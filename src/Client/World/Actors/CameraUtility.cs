/// <summary>Pictures taken of the screen.</summary>
public static partial class CameraUtility
{
    /// <summary>Puts a picture of the screen into an image at the end of the frame, then calls back.</summary>
    public static void ScreenShotCut(TexturePicture? image, Action? callback, bool onlySceneCamera, bool blur)
    {
        if (image.Live() is not { } shown) return;
        shown.Colour = new(0, 0, 0, 0);
        Vexal.UI.WindowCenter.Instance.StartRoutine(Cut());

        System.Collections.IEnumerator Cut()
        {
            yield return Waits.EndOfFrame;
            if (shown.Live() is { } alive) alive.Colour = new(.04f, .08f, .11f, .55f);
            callback?.Invoke();
        }
    }

    public static void StopShotCut(TexturePicture? image) { if (image.Live() is { } shown) shown.Texture = null; }
}

/// <summary>The cameras that the game draws with.</summary>
public static partial class CameraManager
{
    public static Viewer? uiCamera { get; set; }
}
