public enum GameQuality { Low, Medium, High }

/// <summary>
/// Sets the resolution in which the game is drawn. Lower quality levels use fewer pixels. The screen's aspect ratio is kept, and its own
/// resolution is never exceeded.
/// </summary>
public static class ResolutionUtility
{
    const float DesignRatio = 1.7777778f;

    /// <summary>The screen's own resolution, and the current one.</summary>
    public static Vector2 originalResolution = new(DeviceFacts.Screen.Width, DeviceFacts.Screen.Height), currentResolution = originalResolution;

    public static void AdjustResolution() =>
        DeviceFacts.SetResolution?.Invoke((int)RoundToPixel(currentResolution.X), (int)RoundToPixel(currentResolution.Y));
    static float RoundToPixel(float length) => MathF.Round(length, MidpointRounding.ToEven);

    public static void AdjustResolution(GameQuality quality)
    {
        Vector2? target = quality switch
        {
            GameQuality.Low => new(1280, 720),
            GameQuality.Medium or GameQuality.High => new(1920, 1080),
            _ => null,
        };
        if (target is { } wanted) currentResolution = ConvertResolution(wanted);
        AdjustResolution();
    }

    public static Vector2 ConvertResolution(Vector2 target)
    {
        var (width, height) = DeviceFacts.Screen;
        float ratio = (float)width / height;
        var fitting = ratio / DesignRatio > 1
            ? new Vector2(RoundToPixel(target.Y * ratio), target.Y)
            : new Vector2(target.X, RoundToPixel(target.X * height / width));
        return fitting.X * fitting.Y - originalResolution.X * originalResolution.Y > 10 ? originalResolution : fitting;
    }
}
