/// <summary>What the player has set about pictures and sounds.</summary>
public static partial class SystemSetting
{
    const string FrameRate = "GameFrameSetting";
    const int Unlimited = 1000, Slowest = 30, Fastest = 60;

    /// <summary>For work that takes a step a frame.</summary>
    public static void LetFPSUnLimit() => FrameLoop.TargetRate = Unlimited;
    /// <summary>While a curtain hides a scene that is put together on other threads, every frame takes from it.</summary>
    public static void SpareFrames() => FrameLoop.TargetRate = Slowest;
    public static event Action? gameFrameChangeEvent;
    /// <summary>Great screens have enough to do with half of them.</summary>
    [Spare] public static int GetRecommendFps() => DeviceFacts.Screen.Width * DeviceFacts.Screen.Height < 2_083_601 ? Fastest : Slowest;
    public static int GetGameFps() => LocalSave.GetInt(FrameRate, Fastest);

    public static void SetGameFps(int frames)
    {
        LocalSave.SetInt(FrameRate, frames);
        FrameLoop.TargetRate = Math.Clamp(frames, Slowest, Fastest);
        Signals.RaiseEach(gameFrameChangeEvent);
    }
}
