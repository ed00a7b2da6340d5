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
    [Spare] public static void PlayMovie()
    {
        if (DeviceFacts.Identity is PlatformIdentity.Other) return;
        if (!MoviePlayer.Instance.Play(MovieName, PlayCameraAnimation)) OnStop();
    }

    public static void PlayCameraAnimation()
    {
        if (CameraManager.uiCamera.OrNullIfDestroyed() is { } eye) eye.Clears = ClearMode.Depth;
        if (CameraController.Instance.OrNullIfDestroyed() is not { } camera) { OnStop(); return; }
        if (camera.CameraObject.OrNullIfDestroyed() is { } world) world.Enabled = true;
        camera.PlayAnimationClip(CameraClip);
        var watch = new LogicUpdate(LogicUpdate.MinStepSeconds);
        watch.Start(() =>
        {
            if (CameraController.Instance.OrNullIfDestroyed() is { IsPlayingAnim: true }) return;
            watch.Destroy();
            OnStop();
        });
    }

    public static void Skip()
    {
        isSkiped = true;
        MoviePlayer.Instance.Stop();
    }
}
