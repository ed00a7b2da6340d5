using System.Collections;
using Vexal.UI;

/// <summary>
/// Draws a 3D model and a blurred screenshot once, in a tiny corner of the screen. Graphics drivers prepare each kind of drawing at its first
/// use, which would delay the player's first windows.
/// </summary>
static class DrawingWarmUp
{
    const string ModelName = "Zs";
    const int FrameCount = 3;

    public static void Begin()
    {
        if (WindowHost.Current is not null && WindowCenter.Instance.uiRoot.systemCanvas.IfAlive() is { } canvas)
            VexalGame.Instance.StartRoutine(Play(canvas.At));
    }

    static IEnumerator Play(Transform canvas)
    {
        var corner = new TreeObject("Rehearsal", canvas);
        var pictures = new[] { Add<TexturePicture>(corner), Add<TexturePicture>(corner) };
        CameraUtility.ScreenShotCut(pictures[0], null, onlySceneCamera: false, blur: true);
        CameraUtility.ScreenShotCut(pictures[1], null, onlySceneCamera: false, blur: false);
        Add<ModelView>(corner).Show(ModelName);
        for (int i = 0; i < FrameCount; i++) yield return null;
        foreach (var picture in pictures) CameraUtility.StopShotCut(picture);
        corner.Destroy();
    }

    static T Add<T>(TreeObject corner) where T : TexturePicture, new() => new TreeObject("Part", corner.At).Add<T>(static one =>
    {
        (one.Rect.AnchorMin, one.Rect.AnchorMax) = (default, default);
        (one.Rect.SizeDelta, one.TakesHits) = (new(2, 2), false);
    });
}
