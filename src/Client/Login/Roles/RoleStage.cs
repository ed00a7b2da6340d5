using Vexal.UI;

/// <summary>
/// Base class for the stages in which a hero is created or selected. It closes the login window, keeps the music and hides the names above heads.
/// </summary>
public abstract class RoleStage : Stage
{
    public override void Initialize()
    {
        base.Initialize();
        WindowCenter.Instance.Close<LoginWin>();
        SystemSetting.SetQualityLevel(SystemSetting.GetCurrentQualityLevel(), true);
        SoundPlayer.Instance.PlayLoginMusic();
        if (VersionUtility.Instance.NeedDownAsset() && !AssetVersionUtility.hasDownLoadFullAsset)
            InGameDownLoad.Instance.TryDownLoad(InGameDownLoad.Dominant.None);
        ShowNames(false);
    }

    public override void UnInitialize()
    {
        base.UnInitialize();
        ShowNames(true);
    }

    static void ShowNames(bool shown)
    {
        var root = WindowCenter.Instance.uiRoot;
        root.EnableCanvas(shown, root.nameCanvas);
    }

    /// <summary>Fades out the picture that covered the screen while the stage was loading.</summary>
    internal static void FadeOutBackground()
    {
        if (WindowCenter.Instance.TryGetWindow<LaunchBackGroundWin>(out var background) && background.IsShown) background.FadeOut();
    }
}
