using System.Collections;
using Vexal.UI;

/// <summary>
/// Stage of the login screen, at the start and after each logout. On phones it regularly checks for a newer client and newer assets, because the
/// game can stay here for hours.
/// </summary>
public partial class LoginStage : Stage
{
    const float ClientCheckSeconds = 60, AssetCheckSeconds = 60, SecondsAfterClientFound = 60000, SecondsAfterAssetsFound = 36000;

    /// <summary>Game time of the next check.</summary>
    float checkClientTimer, checkAssetVersionTimer;
    Routine? versionCheck;

    static VersionUtility Version => VersionUtility.Instance;
    static bool IsPhone => DeviceFacts.Identity is PlatformIdentity.Android or PlatformIdentity.Ios;

    public override void Initialize()
    {
        base.Initialize();
        checkClientTimer = Clocks.Game + ClientCheckSeconds;
        checkAssetVersionTimer = Clocks.Game + AssetCheckSeconds + 10;
        WindowCenter.Instance.CloseImmediately("MainInterfaceWin");
        // The last map may have opened others while it ended, such as a dungeon's goals.
        WindowCenter.Instance.CloseOthers([LoginWindow, "ServerListWin", nameof(LaunchBackGroundWin)],
            WindowCenter.CloseAllIgnoreType.System);
        if (Version.InIosAuditTime()) ServerListCenter.Instance.ParseServerLocalServerList();
        ServerListCenter.Instance.RequestTypedAccount();
        OpenLogin();
        if (ServerForceExitHintWin.reason == 0) ServerForceExitHintWin.BeginLogin();
        SoundPlayer.Instance.PlayLoginMusic();
        if (Version.NeedDownAsset() && !AssetVersionUtility.hasDownLoadFullAsset)
        {
            InGameDownLoad.Instance.inGameDownLoadAllow = true;
            InGameDownLoad.Instance.TryDownLoad(InGameDownLoad.Dominant.None);
        }
        // Ends the trip even if the player has logged out during a change of map. Otherwise the next player's hero would continue it.
        MapTransferUtility.Instance.GiveUp();
    }

    static string LoginWindow => VersionConfig.Get().isBanShu ? nameof(BanShuLoginWin) : nameof(LoginWin);

    /// <summary>Opens the login window unless it is already open.</summary>
    internal static void OpenLogin() { if (!WindowCenter.Instance.IsOpen(LoginWindow)) WindowCenter.Instance.Open(LoginWindow, forceSync: true); }

    public override void UnInitialize()
    {
        base.UnInitialize();
        StopRoutines();
    }

    /// <summary>If the player was sent back to the login, the reason is shown first.</summary>
    public override void OnStageLoadFinish()
    {
        base.OnStageLoadFinish();
        RoleStage.FadeOutBackground();
        if (ServerForceExitHintWin.reason != 0) WindowCenter.Instance.Open<ServerForceExitHintWin>();
    }

    public override void OnLateUpdate()
    {
        base.OnLateUpdate();
        if (!IsPhone) return;
        CheckClientVersion();
        CheckClientAssets();
    }

    void CheckClientVersion()
    {
        if (Clocks.Game <= checkClientTimer) return;
        checkClientTimer = Clocks.Game + ClientCheckSeconds;
        StopRoutine(versionCheck);
        versionCheck = StartRoutine(Co_RequestGetVersionInfo());
    }

    IEnumerator Co_RequestGetVersionInfo()
    {
        Version.RequestVersionCheck();
        while (!Version.completed) yield return null;
        bool newer = Version.versionInfo is { VersionCount: > 0 };
        checkClientTimer = Clocks.Game + (newer ? SecondsAfterClientFound : ClientCheckSeconds);
        if (newer) WindowCenter.Instance.Open("AssetUpdateConfirmWin");
    }

    void CheckClientAssets()
    {
        if (Clocks.Game <= checkAssetVersionTimer) return;
        checkAssetVersionTimer = Clocks.Game + 5;
        if (DeviceFacts.Identity == PlatformIdentity.Ios && Version.InIosAuditTime() || !Version.NeedDownAsset()) return;
        checkAssetVersionTimer = Clocks.Game + 10;
        HttpRequest.Instance.RequestHttpGet(AssetVersionUtility.assetsUrl + "AssetsVersion.txt", HttpRequest.defaultHttpContentType, 3,
            OnGetAssetVersionFile);
    }

    void OnGetAssetVersionFile(bool ok, string text)
    {
        bool changed = ok && FileExtersion.GetStringMD5Hash(text) != AssetVersionUtility.assetVersionsLocalMd5;
        checkAssetVersionTimer = Clocks.Game + (changed ? SecondsAfterAssetsFound : AssetCheckSeconds);
        if (changed) WindowCenter.Instance.Open("AssetUpdateConfirmWin");
    }
}
