/// <summary>Saved settings for graphics and sound.</summary>
public static partial class SystemSetting
{
    const string FrameRate = "GameFrameSetting";
    const int Unlimited = 1000, Slowest = 30, Fastest = 60;

    /// <summary>Removes the frame limit, for work that advances by one step in each frame.</summary>
    public static void LetFPSUnLimit() => FrameLoop.TargetRate = Unlimited;
    /// <summary>Lowers the frame rate while a scene is loaded behind a curtain, so that the loading threads get more time.</summary>
    public static void SpareFrames() => FrameLoop.TargetRate = Slowest;
    public static event Action? gameFrameChangeEvent;
    /// <summary>Large screens get the lower frame rate, because each frame takes longer.</summary>
    [Spare] public static int GetRecommendFps() => DeviceFacts.Screen.Width * DeviceFacts.Screen.Height < 2_083_601 ? Fastest : Slowest;
    public static int GetGameFps() => LocalSave.GetInt(FrameRate, Fastest);

    public static void SetGameFps(int frames)
    {
        LocalSave.SetInt(FrameRate, frames);
        FrameLoop.TargetRate = Math.Clamp(frames, Slowest, Fastest);
        Signals.RaiseEach(gameFrameChangeEvent);
    }
}
