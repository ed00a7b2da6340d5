using System.Globalization;
using Newtonsoft.Json.Linq;
using Vexal.UI;

/// <summary>
/// Sends statistics, bug reports and chat messages to the publisher's services. Most calls don't wait for an answer. Steps and devices are
/// reported only by release builds.
/// </summary>
public partial class OperationLogCollect : Singleton<OperationLogCollect>
{
    bool recordedDeviceDetail;

    static VersionConfig Version => VersionConfig.Get();
    static bool IsReleaseBuild => Version.versionAuthority == VersionAuthority.Release;
    static string Now => Clocks.Now.ToString(RecordReading.TimeFormat, CultureInfo.InvariantCulture);
    static string Build => $"{Version.version}_{Version.buildIndex}";
    static string UniqueID => SDKUtility.Instance.Device?.uniqueID ?? "";
    static int ServerID => ServerListCenter.Instance.currentServer.region_flag;
    static SDKUtility.Qd_LoginOk? Login => LoginModel.Instance.sdkLoginResult;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    static void Report(params IEnumerable<(string, string)> fields)
    {
        if (OutsideServices.Get().events is { Length: > 0 } service) HttpRequest.Instance.RequestService(service, "/event_receiver", null, fields);
    }

    /// <summary>Reports a step of the game's start, before the player's account is known.</summary>
    public void RecordLauchEvent(int step)
    {
        if (!IsReleaseBuild) return;
        Report(("OperatorID", Version.appId), ("RegionName", "data"), ("EventID", "9001"), ("ProductID", Version.gameId),
            ("Device", DeviceUtility.GetDeviceName()),
            ("DeviceFlag", DeviceUtility.GetDeviceUniquenessIdentify()), ("IP", DeviceUtility.GetIp()), ("Flag", "1001"), ("Time", Now),
            ("Step", $"{step}"));
    }

    /// <summary>Reports a step of a player: 4 login opened, 5 account registered, 6 logged in, 7 enters the game, 8 hero created, 9 payment
    /// credited. <c>coin</c> is the amount of the payment in cents.</summary>
    public void RecordEvent(int step, uint coin = 0)
    {
        if (!IsReleaseBuild) return;
        (string, string)[] level = coin == 0 ? [] : [("Level", $"{coin}")];
        Report([("OperatorID", Version.appId), ("RegionName", "data"), ("AccountID", SDKUtility.Instance.HalvoInfo?.account ?? ""),
            ("EventID", "9001"),
            ("ProductID", Version.gameId), ("Device", DeviceUtility.GetDeviceName()), ("IP", DeviceUtility.GetIp()), ("DeviceFlag", UniqueID),
            ("Flag", Version.clientPackageFlag), ("Time", Now), ("Step", $"{step}"), .. level]);
    }

    /// <summary>Reports the device once for each start of the game.</summary>
    public void RecordDeviceDetails()
    {
        if (!IsReleaseBuild || recordedDeviceDetail || Login is not { } login) return;
        var device = new JObject
        {
            ["IMEI"] = DeviceUtility.GetDeviceUniquenessIdentify(), ["DeviceFlag"] = UniqueID, ["IMEI2"] = UniqueID,
            ["Brand"] = DeviceUtility.GetDeviceName(), ["MI5"] = DeviceUtility.GetDeviceModel(),
        };
        var runtime = new JObject { ["os_version"] = DeviceUtility.GetDeviceOSLevel() };
        Report(("OperatorID", Version.appId), ("RegionName", $"s{ServerID}"), ("EventID", "1102"), ("ProductID", Version.gameId), ("Time", Now),
            ("IP", DeviceUtility.GetIp()),
            ("AccountID", login.account), ("SessionID", ""), ("Device", RecordReading.Write(device)), ("Runtime", RecordReading.Write(runtime)),
            ("Version", Build));
        recordedDeviceDetail = true;
    }

    /// <summary>Sends a bug report and calls back whether it has arrived. It doesn't contain the player's IP address.</summary>
    public void BugReport(string title, string content, Action<bool>? answer = null)
    {
        if (LoginModel.Instance.accountName is not { Length: > 0 } account) { answer?.Invoke(false); return; }
        var machine = $"IMEI:{DeviceUtility.GetDeviceUniquenessIdentify()};Brand:{DeviceUtility.GetDeviceName()};MI5:{DeviceUtility.GetDeviceModel()};"
            + $"os_version:{DeviceUtility.GetDeviceOSLevel()};Version:{Build};";
        HttpRequest.Instance.RequestServiceSecurely(OutsideServices.Get().events, "/event_receiver", (arrived, _) => answer?.Invoke(arrived),
            ("OperatorID", Version.appId), ("RegionName", "data"), ("RegionID", $"{ServerID}"), ("EventID", "9002"), ("ProductID", Version.gameId),
            ("Time", Now),
            ("IP", ""), ("AccountID", account), ("Level", $"{Hero.LV}"), ("RoleID", UIHelper.ServerStringTrim(Hero.PlayerName)),
            ("VIPLevel", $"{Hero.VIPLv}"),
            ("DeviceFlag", ""), ("Title", title), ("Content", machine + content));
    }

    /// <param name="toPlayer">Name of the receiver in private chats, else empty.</param>
    public void ChatReport(string content, string channelName, string toPlayer, ChatInfoType chatType)
    {
        if (OutsideServices.Get().chatMonitor is not { Length: > 0 } service) return;
        var hero = UIHelper.ServerStringTrim(Hero.PlayerName);
        HttpRequest.Instance.RequestService(service, "/chat_receiver", null,
            ("ProductID", Version.gameId), ("OperatorID", Version.appId), ("OperatorName", ""), ("RegionName", $"s{ServerID}"),
            ("RegionID", $"{ServerID}"), ("EventID", "9003"),
            ("Time", Now), ("IP", DeviceUtility.GetIp()), ("ChatChannel", channelName), ("AccountID", Login?.account ?? ""),
            ("RoleID", chatType == ChatInfoType.Fairy ? $"{UIHelper.ServerStringTrim(Hero.FamilyName)}-{hero}" : hero),
            ("ToRoleID", UIHelper.ServerStringTrim(toPlayer)),
            ("Level", $"{Hero.LV}"), ("VIPLevel", $"{Hero.VIPLv}"), ("Content", UIHelper.TrimContentToServer(content)), ("DeviceFlag", UniqueID));
    }
}
