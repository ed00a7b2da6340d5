using Newtonsoft.Json.Linq;
using Vexal.UI;

// Handles messages from the platform.
public partial class SDKUtility
{
    /// <summary>Fields that must not be logged, because anybody who has them can log in as the player.</summary>
    static readonly string[] secrets = ["token", "session_id"];

    public event Action? onHalvoInitOk, onHalvoInitFail;
    public event Action<Qd_LoginOk>? onHalvoLoginOk;
    public event Action? onHalvoLoginFail, onHalvoLogoutOk, onHalvoLogoutFail;
    public event Action? onHalvoPayOk, onHalvoPayFail, onHalvoPayCancel;
#pragma warning disable CS0067  // Features already subscribe to these events, but no platform raises them yet.
    public event Action? onHalvoBindOk, onHalvoBindFail;
#pragma warning restore CS0067

    /// <summary>Handles one message. If a value is missing, the error is logged and the rest of the message is ignored.</summary>
    public void HandleSdkMessage(string jsonString)
    {
        if (RecordReading.TryParse(jsonString) is not JObject message || message["code"] is not { Type: JTokenType.Integer } code)
        {
            DebugEx.LogErrorFormat("收到SDK发来的信息: {0}", "no JSON object with a code");
            return;
        }
        DebugEx.LogFormat("收到SDK发来的信息: {0}", ToLogText(message));
        try { Handle((CodeA2U)(int)code, message); }
        catch (Exception failure) { LogBook.Exception(failure, $"{nameof(SDKUtility)}, {(CodeA2U)(int)code}"); }
    }

    void Handle(CodeA2U code, JObject message)
    {
        switch (code)
        {
            case CodeA2U.AssetCopyFinished: AssetCopyFinished = true; break;
            case CodeA2U.BatteryLevel: Signals.RaiseEach(OnBatteryLevelChanged, BatteryLevel = Number(message, "level")); break;
            case CodeA2U.BatteryCharging: Signals.RaiseEach(OnChargingTypeChanged, ChargingType = (E_ChargingType)Number(message, "status")); break;
            case CodeA2U.SdkInitComplete: SdkInitComplete(message); break;
            case CodeA2U.DeviceInfo: ReadDevice(message); break;
            case CodeA2U.PushClientID: RegistrationID = Text(message, "clientID"); break;
            case CodeA2U.ExternalStorage: DeviceRootPath = Text(message, "path"); break;
            case CodeA2U.ExitGame: ExitGame(); break;
            case CodeA2U.HalvoInitOk: Signals.RaiseEach(onHalvoInitOk); break;
            case CodeA2U.HalvoInitFail: Signals.RaiseEach(onHalvoInitFail); break;
            case CodeA2U.HalvoLoginOk: LoginOk(Member<JObject>(message, "info")); break;
            case CodeA2U.HalvoLoginFail: Signals.RaiseEach(onHalvoLoginFail); break;
            case CodeA2U.HalvoLogoutOk or CodeA2U.HalvoSwitchAccountOk: LogoutOk(); break;
            case CodeA2U.HalvoLogoutFail: Signals.RaiseEach(onHalvoLogoutFail); break;
            case CodeA2U.HalvoPayOk: PayOk(); break;
            case CodeA2U.HalvoPayFail: Signals.RaiseEach(onHalvoPayFail); break;
            case CodeA2U.HalvoPayCancel: Signals.RaiseEach(onHalvoPayCancel); break;
            case CodeA2U.HalvoRegisterOk: RegisterOk(message); break;
            case CodeA2U.ShareCallBack when Number(message, "state") == 1:
                LocalSave.SetString("Share_ShareToFaceBook_time", TimeUtility.GetTodayStartTime().ToString());
                break;
            case CodeA2U.ReviewCallBack when Number(message, "state") == 1: LocalSave.SetBool("Share_Praise_Ok", true); break;
        }
    }

    void SdkInitComplete(JObject message)
    {
        InitFinished = true;
        if (GetText("channelPlatform") is { } channel && FindChannel(channel) is { } known) ChannelPlatform = known;
        switch (ChannelPlatform)
        {
            case E_ChannelPlatform.Wend or E_ChannelPlatform.Tumbra:
                Wend_AppID = GetText("wend_appid") ?? Wend_AppID;
                Wend_SpID = GetText("wend_spid") ?? Wend_SpID;
                break;
            case E_ChannelPlatform.Zf:
                ThirdPartAppID = GetText("zfappid") ?? ThirdPartAppID;
                ThirdPartVersion = GetText("zfversion") ?? ThirdPartVersion;
                break;
            case E_ChannelPlatform.Ostra: ThirdPartAppID = GetText("ostraappid") ?? ThirdPartAppID; break;
            case E_ChannelPlatform.Tez:
                if (GetText("tezAppID") is not { } appId) break;
                ThirdPartAppID = appId;
                DebugEx.Log("===========> TEZAPPID: " + appId);
                break;
        }
        Wend_BanHao = GetText("banhao") ?? Wend_BanHao;

        string? GetText(string name) => message[name]?.ToString();
    }

    /// <summary>Finds a channel by its name in lower case. The publisher's own channel has no name.</summary>
    static E_ChannelPlatform? FindChannel(string name)
    {
        foreach (var platform in Enum.GetValues<E_ChannelPlatform>())
            if (platform != E_ChannelPlatform.Halvo && platform.ToString().ToLowerInvariant() == name) return platform;
        return null;
    }

    void ReadDevice(JObject message)
    {
        var device = Device = new();
        device.uniqueID = Text(message, "unique_id");
        device.androidID = Text(message, "android_id");
        device.userAgent = Text(message, "userAgent");
        device.macAddress = Text(message, "mac");
        device.imei = Member<JToken>(message, "imei") is { Type: JTokenType.Null } ? device.uniqueID : Text(message, "imei");
        device.totalMemory = Number(message, "memoryTotal");
        Signals.RaiseEach(OnDeviceInfoChanged, device);
    }

    void ExitGame()
    {
        if (ChannelPlatform == E_ChannelPlatform.Tumbra) FrameLoop.End();
        else WindowCenter.Instance.Open<ExitGameWin>();
    }

    void RegisterOk(JObject message)
    {
        OperationLogCollect.Instance.RecordEvent(5);
        var values = new JObject();
        if (message["reg_type"] is { } method) values["af_registration_method"] = method;
        AFTrackEvent("af_complete_registration", values);
    }

    static T Member<T>(JObject json, string name) where T : JToken => json[name] as T ?? throw new FormatException($"the answer has no '{name}'");
    static string Text(JObject json, string name) => Member<JToken>(json, name).ToString();
    static int Number(JObject json, string name) =>
        Member<JToken>(json, name) is { Type: JTokenType.Integer } number ? (int)number : throw new FormatException($"'{name}' is no whole number");

    /// <summary>The message as JSON without confidential values.</summary>
    static string ToLogText(JObject message)
    {
        var copy = (JObject)message.DeepClone();
        foreach (var secret in copy.Descendants().OfType<JProperty>().Where(member => secrets.Contains(member.Name)).ToArray()) secret.Value = "...";
        return RecordReading.Write(copy);
    }
}
