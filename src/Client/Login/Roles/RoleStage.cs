using Vexal.UI;

/// <summary>What the screens before the world have in common: the login is over, its music goes on, nobody bears a name over his head.</summary>
public abstract class RoleStage : Stage
{
    public override void Initialize()
    {
        base.Initialize();
        WindowCenter.Instance.Close<LoginWin>();
        SystemSetting.SetQualityLevel(SystemSetting.GetCurrentQualityLevel(), true);
        SoundPlayer.Instance.PlayLoginMusic();
        if (VersionUtility.Instance.NeedDownAsset() && !AssetVersionUtility.hasDownLoadFullAsset) InGameDownLoad.Instance.TryDownLoad(InGameDownLoad.Dominant.None);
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

    /// <summary>Takes the picture away that covered the load.</summary>
    internal static void RaiseCurtain()
    {
        if (WindowCenter.Instance.TryGetWindow<LaunchBackGroundWin>(out var curtain) && curtain.IsShown) curtain.FadeOut();
    }
}
