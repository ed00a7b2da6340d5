/// <summary>Pictures taken of the screen.</summary>
public static partial class CameraUtility
{
    const float BlurReach = 10;

    /// <summary>Puts a picture of the screen into an image at the end of the frame, then calls back.</summary>
    public static void ScreenShotCut(TexturePicture? image, Action? callback, bool onlySceneCamera, bool blur)
    {
        if (image.Live() is not { } shown) return;
        if (onlySceneCamera && CameraManager.uiCamera.Live() is { } camera) camera.Enabled = false;
        shown.Colour = shown.Colour.WithAlpha(0);
        Vexal.UI.WindowCenter.Instance.StartRoutine(Cut());

        System.Collections.IEnumerator Cut()
        {
            yield return Waits.EndOfFrame;
            var copy = new ScreenCopy();
            copy.Take(blur: blur ? BlurReach : 0);
            if (shown.Live() is { } alive) (alive.Texture, alive.Colour) = (copy, alive.Colour.WithAlpha(1));
            if (onlySceneCamera && CameraManager.uiCamera.Live() is { } hidden) hidden.Enabled = true;
            callback?.Invoke();
        }
    }

    /// <summary>Where the interface shows a point that the camera sees; far off for one behind the camera.</summary>
    public static Vector3 ConvertToUIPosition(Viewer camera, Vector3 position)
    {
        if (CameraManager.uiCamera.Live() is not { } flat) return default;
        var seen = camera.ToView(position);
        return seen.Z <= 0 ? Constants.Special_Hide_Position : flat.FromView(seen) with { Z = 0 };
    }

    public static void StopShotCut(TexturePicture? image) { if (image.Live() is { } shown) shown.Texture = null; }
}

/// <summary>The cameras that the game draws with.</summary>
public static partial class CameraManager
{
    public static Viewer? uiCamera { get; set; }
}
