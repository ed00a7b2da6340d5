/// <summary>Runs once for each new hero when he first enters the game. It can show an opening movie.</summary>
public static partial class CreateRolePostProcessor
{
    const string MovieName = "CreateRoleMovie", CameraClip = "KC_Camera";

    static Action? onEnd;

    public static bool isSkiped { get; private set; }

    static string GetSaveKey(int playerId) => playerId + "_CreateRolePostMovie";

    public static bool HasPlayMovie(int playerId) => LocalSave.GetBool(GetSaveKey(playerId), false);
    public static void RecordPlayMovie(int playerId) => LocalSave.SetBool(GetSaveKey(playerId), true);

    public static void Begin(Action? onComplete)
    {
        (onEnd, isSkiped) = (onComplete, false);
        OnStop();
    }

    public static void OnStop()
    {
        GameNetSystem.Instance.SendInfo(new CA108_tagCMRefreshMainServerRole());
        onEnd?.Invoke();
    }

    /// <summary>Plays the movie and then a camera flight over the map. Platforms that can't play movies skip it.</summary>
    [PublicApi] public static void PlayMovie()
    {
        if (DeviceFacts.Identity is PlatformIdentity.Other) return;
        if (!MoviePlayer.Instance.Play(MovieName, PlayCameraAnimation)) OnStop();
    }

    public static void PlayCameraAnimation()
    {
        if (CameraManager.uiCamera.IfAlive() is { } uiCamera) uiCamera.Clears = ClearMode.Depth;
        if (CameraController.Instance.IfAlive() is not { } camera) { OnStop(); return; }
        if (camera.CameraObject.IfAlive() is { } world) world.Enabled = true;
        camera.PlayAnimationClip(CameraClip);
        var timer = new LogicUpdate(LogicUpdate.MinStepSeconds);
        timer.Start(() =>
        {
            if (CameraController.Instance.IfAlive() is { IsPlayingAnim: true }) return;
            timer.Destroy();
            OnStop();
        });
    }

    public static void Skip()
    {
        isSkiped = true;
        MoviePlayer.Instance.Stop();
    }
}
