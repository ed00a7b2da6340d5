public partial class SDKUtility
{
    /// <summary>The publisher through which the player got this client.</summary>
    public enum E_ChannelPlatform { Halvo = 1, Kz, Xq, Brel, Wend, Orna, Zf, Ostra, Tez, Tumbra, Morlet }

    public enum E_ChargingType { NoCharging = 1, Charging, ChargingFull }

    /// <summary>Commands from the client to the platform.</summary>
    enum CodeU2A
    {
        CopyAsset, BatteryListenStart, BatteryListenStop, UniqueID, RequestManifestPermissions, RequestPermission, RestartApp, CopyContent,
        OpenWebView, Init, InstallAPK, ExteneralStorage, CopyOneAsset,
        HalvoInit = 100, HalvoLogin, HalvoLogout, HalvoSwitchAccount, HalvoPay, PayFinished, CreateRole, RoleLogin, RoleLevelUp, TencentLogin,
        DownloadStart, DownloadEnd, ShareToFaceBook, GoToReview,
        JPushAddLocalMessage = 200, JPushRemoveLocalMessage,
        MakeKeyAndVisible = 300,
        ClientPackage = 400,
        SendRegistEvent = 500,
        SendLoginEvent = 600,
        HideFloatIcon = 700, ShowFloatIcon,
        AFTrackEvent = 1000,
    }

    /// <summary>Messages from the platform to the client.</summary>
    enum CodeA2U
    {
        AssetCopyFinished, BatteryLevel, BatteryCharging, SdkInitComplete, DeviceInfo, PushClientID, ExternalStorage, ExitGame,
        HalvoInitOk = 100, HalvoInitFail, HalvoLoginOk, HalvoLoginFail, HalvoLoginCancel, HalvoLogoutOk, HalvoLogoutFail, HalvoSwitchAccountOk,
        HalvoPayOk, HalvoPayFail, HalvoPayCancel, HalvoRegisterOk, ShareCallBack, ReviewCallBack,
    }

    public class DeviceInfo
    {
        public string imei = "", macAddress = "", androidID = "", uniqueID = "", userAgent = "";
        /// <summary>In megabytes.</summary>
        public int totalMemory;
    }

    /// <summary>An account that is logged in at the platform.</summary>
    public class Qd_LoginOk
    {
        public string account = "", token = "", tokenExpire = "";
        /// <summary>1 if the account is bound to a phone number.</summary>
        public int phone;
        public int accountID, gameId;
        public string timeStamp = "", sessionID = "", wendAppId = "", wendSdkId = "", tumbraUserName = "";
    }

    /// <summary>The identity service's answer for a name and an identity number.</summary>
    public struct Qd_DoIDAuthentication
    {
        public string errorcode, errordesc, card_id;
    }

    /// <summary>The identity service's data about an account. If the type is "2", the owner is verified.</summary>
    public struct Qd_CheckIDAuthentication
    {
        public string errorcode, errordesc, type, card_id;
    }
}
