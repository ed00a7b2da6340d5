using System.Collections;

/// <summary>Where the interface shows what the camera sees, what a camera draws, and pictures taken of the screen.</summary>
public static partial class CameraUtility
{
    const float BlurReach = 10;

    static readonly Stack<ScreenCopy> screenShotCutTexturePool = [];

    /// <summary>Where the interface shows a point that the camera sees; far off for one behind the camera.</summary>
    public static Vector3 ConvertToUIPosition(Viewer? camera, Vector3 position)
    {
        if (camera.Live() is not { } eye || CameraManager.uiCamera.Live() is not { } flat) return default;
        var seen = eye.ToView(position);
        return seen.Z <= 0 ? Constants.Special_Hide_Position : flat.FromView(seen) with { Z = 0 };
    }

    /// <param name="screenPosition">In pixels from the lower left.</param>
    [Spare] public static Vector3 ScreenToUIPosition(Vector3 screenPosition) =>
        CameraManager.uiCamera.Live() is { } flat ? flat.ToWorld(screenPosition) with { Z = 0 } : default;

    public static void AddCullingMask(Viewer? camera, int layer) { if (camera.Live() is { } eye) eye.Mask |= 1 << layer; }
    public static void RemoveCullingMask(Viewer? camera, int layer) { if (camera.Live() is { } eye) eye.Mask &= ~(1 << layer); }

    /// <summary>Puts a picture of the screen into an image at the end of the frame, then calls back.</summary>
    public static void ScreenShotCut(TexturePicture? image, Action? callback, bool onlySceneCamera, bool blur)
    {
        if (image.Live() is not { } shown) return;
        if (onlySceneCamera && CameraManager.uiCamera.Live() is { } camera) camera.Enabled = false;
        shown.Colour = shown.Colour.WithAlpha(0);
        VexalGame.Instance.StartRoutine(Cut());

        IEnumerator Cut()
        {
            yield return Waits.EndOfFrame;
            var copy = RequireTexture2D();
            copy.Take(blur: blur ? BlurReach : 0);
            // It has one already when it was shut and opened again within a frame.
            StopShotCut(shown);
            if (shown.Live() is { } alive) (alive.Texture, alive.Colour) = (copy, alive.Colour.WithAlpha(1));
            else RecycleTexture2D(copy);
            if (onlySceneCamera && CameraManager.uiCamera.Live() is { } hidden) hidden.Enabled = true;
            callback?.Invoke();
        }
    }

    /// <summary>For somebody who gives the picture back himself.</summary>
    public static void ScreenShotCut(Action<Texture> callback)
    {
        VexalGame.Instance.StartRoutine(Cut());

        IEnumerator Cut()
        {
            yield return Waits.EndOfFrame;
            var copy = RequireTexture2D();
            copy.Take();
            callback(copy);
        }
    }

    public static void StopShotCut(TexturePicture? image)
    {
        if (image.Live() is not { } shown) return;
        var copy = shown.Texture;
        shown.Texture = null;
        StopShotCut(copy);
    }

    public static void StopShotCut(Texture? texture) { if (texture is ScreenCopy copy) RecycleTexture2D(copy); }

    public static ScreenCopy RequireTexture2D() => screenShotCutTexturePool.TryPop(out var copy) ? copy : new();

    /// <summary>Keeps the shell for the next picture; what was on it goes. One that lies here already stays one.</summary>
    public static void RecycleTexture2D(ScreenCopy? texture)
    {
        if (texture is null || screenShotCutTexturePool.Contains(texture)) return;
        texture.Clear();
        screenShotCutTexturePool.Push(texture);
    }
}

/// <summary>The cameras that the game draws with.</summary>
public static partial class CameraManager
{
    public static Viewer? uiCamera { get; set; }
    /// <summary>The one that follows the hero.</summary>
    public static Viewer? sceneCamera { get; set; }
}
