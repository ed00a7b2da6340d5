/// <summary>Saved settings for graphics and sound.</summary>
public static partial class SystemSetting
{
    const string FrameRateKey = "GameFrameSetting";
    const int UnlimitedRate = 1000, MinRate = 30, MaxRate = 60;

    /// <summary>Removes the frame limit, for work that advances by one step in each frame.</summary>
    public static void LetFPSUnLimit() => FrameLoop.MaxFramesPerSecond = UnlimitedRate;
    /// <summary>Lowers the frame rate while a scene is loaded behind a curtain, so that the loading threads get more time.</summary>
    public static void LowerFrameRate() => FrameLoop.MaxFramesPerSecond = MinRate;
    public static event Action? gameFrameChangeEvent;
    /// <summary>Large screens get the lower frame rate, because each frame takes longer.</summary>
    [PublicApi] public static int GetRecommendFps() => DeviceFacts.Screen.Width * DeviceFacts.Screen.Height < 2_083_601 ? MaxRate : MinRate;
    public static int GetGameFps() => LocalSave.GetInt(FrameRateKey, MaxRate);

    public static void SetGameFps(int frames)
    {
        LocalSave.SetInt(FrameRateKey, frames);
        FrameLoop.MaxFramesPerSecond = Math.Clamp(frames, MinRate, MaxRate);
        Signals.RaiseEach(gameFrameChangeEvent);
    }
}
