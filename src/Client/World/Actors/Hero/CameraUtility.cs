using System.Collections;

/// <summary>Converts positions between scene and interface, and takes screenshots.</summary>
public static partial class CameraUtility
{
    const float BlurRadius = 10;

    static readonly Stack<ScreenCopy> screenShotCutTexturePool = [];

    /// <summary>Converts a position in the scene to the interface. Positions behind the camera are moved out of sight.</summary>
    public static Vector3 ConvertToUIPosition(Camera? camera, Vector3 position)
    {
        if (camera.IfAlive() is not { } eye || CameraManager.uiCamera.IfAlive() is not { } interfaceCamera) return default;
        var viewPosition = eye.ToView(position);
        return viewPosition.Z <= 0 ? Constants.Special_Hide_Position : interfaceCamera.FromView(viewPosition) with { Z = 0 };
    }

    /// <param name="screenPosition">In pixels from the lower left corner.</param>
    [PublicApi] public static Vector3 ScreenToUIPosition(Vector3 screenPosition) =>
        CameraManager.uiCamera.IfAlive() is { } interfaceCamera ? interfaceCamera.ToWorld(screenPosition) with { Z = 0 } : default;

    public static void AddCullingMask(Camera? camera, int layer) { if (camera.IfAlive() is { } eye) eye.Mask |= 1 << layer; }
    public static void RemoveCullingMask(Camera? camera, int layer) { if (camera.IfAlive() is { } eye) eye.Mask &= ~(1 << layer); }

    /// <summary>Shows a screenshot in an image at the end of the frame, then calls <c>callback</c>.</summary>
    public static void ScreenShotCut(TexturePicture? image, Action? callback, bool onlySceneCamera, bool blur)
    {
        if (image.IfAlive() is not { } picture) return;
        if (onlySceneCamera && CameraManager.uiCamera.IfAlive() is { } camera) camera.Enabled = false;
        picture.Colour = picture.Colour.WithAlpha(0);
        VexalGame.Instance.StartRoutine(TakeScreenshot());

        IEnumerator TakeScreenshot()
        {
            yield return Waits.EndOfFrame;
            var copy = RequireTexture2D();
            copy.Capture(blur: blur ? BlurRadius : 0);
            // Another screenshot may have been shown in the same frame. It is released first.
            StopShotCut(picture);
            if (picture.IfAlive() is { } alive) (alive.Texture, alive.Colour) = (copy, alive.Colour.WithAlpha(1));
            else RecycleTexture2D(copy);
            if (onlySceneCamera && CameraManager.uiCamera.IfAlive() is { } hidden) hidden.Enabled = true;
            callback?.Invoke();
        }
    }

    /// <summary>The caller must release the screenshot with <see cref="RecycleTexture2D"/>.</summary>
    public static void ScreenShotCut(Action<Texture> callback)
    {
        VexalGame.Instance.StartRoutine(TakeScreenshot());

        IEnumerator TakeScreenshot()
        {
            yield return Waits.EndOfFrame;
            var copy = RequireTexture2D();
            copy.Capture();
            callback(copy);
        }
    }

    public static void StopShotCut(TexturePicture? image)
    {
        if (image.IfAlive() is not { } picture) return;
        var copy = picture.Texture;
        picture.Texture = null;
        StopShotCut(copy);
    }

    public static void StopShotCut(Texture? texture) { if (texture is ScreenCopy copy) RecycleTexture2D(copy); }

    public static ScreenCopy RequireTexture2D() => screenShotCutTexturePool.TryPop(out var copy) ? copy : new();

    /// <summary>Clears the texture and keeps it for the next screenshot.</summary>
    public static void RecycleTexture2D(ScreenCopy? texture)
    {
        if (texture is null || screenShotCutTexturePool.Contains(texture)) return;
        texture.Clear();
        screenShotCutTexturePool.Push(texture);
    }
}

/// <summary>The two main cameras of the game.</summary>
public static partial class CameraManager
{
    public static Camera? uiCamera { get; set; }
    /// <summary>The camera that follows the hero.</summary>
    public static Camera? sceneCamera { get; set; }
}
