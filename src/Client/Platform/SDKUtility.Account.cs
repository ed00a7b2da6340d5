using Newtonsoft.Json.Linq;

// Accounts of the platform, and the verification of their owners.
public partial class SDKUtility
{
    readonly string channelId = "1000", platfromId = "1000";
    string authenticationCardId = "";

    /// <summary>Account that is logged in at the platform; null after a logout.</summary>
    public Qd_LoginOk? HalvoInfo { get; private set; }

    public event Action<Qd_CheckIDAuthentication>? onHalvoCheckIDOK;
    public event Action<Qd_DoIDAuthentication>? onHalvoDoIDAuthenticationOk;

    [PublicApi] public void HalvoInit() => Send(CodeU2A.HalvoInit);
    /// <summary>Opens the platform's own login.</summary>
    public void HalvoLogin() => Send(CodeU2A.HalvoLogin);

    public void TencentLogin(string param)
    {
        if (string.IsNullOrEmpty(param)) Send(CodeU2A.TencentLogin); else Send(CodeU2A.TencentLogin, ("param", param));
    }

    public void HalvoLoginout()
    {
        Send(CodeU2A.HalvoLogout);
        // The platform of this publisher expects a new login immediately after a logout.
        if (ChannelPlatform == E_ChannelPlatform.Orna) HalvoLogin();
    }

    [PublicApi] public void HalvoSwitchAccount() => DesktopPlatform.Call("SwitchAccount");
    public void HalvoBindPhone() => DesktopPlatform.Call("BindPhone");
    public void SendLoginEvent() => Send(CodeU2A.SendLoginEvent);
    public void MakeKeyAndVisible() => Send(CodeU2A.MakeKeyAndVisible);

    void LoginOk(JObject info)
    {
        HandleHalvoLoginOk(info);
        OperationLogCollect.Instance.RecordEvent(6);
        AFTrackEvent("af_login");
    }

    public void HandleHalvoLoginOk(JObject info)
    {
        BuildHalvoInfo(info);
        var services = OutsideServices.Get();
        HttpRequest.Instance.RequestService(services.events, "/event_receiver", SendRegistEvent,
            ("ProductID", "Mtvo"), ("OperatorID", VersionConfig.Get().appId), ("RegionName", "data"), ("RegionID", "0"), ("EventID", "1105"),
            ("Time", Clocks.Now.ToString()), ("AccountID", HalvoInfo!.account));
        DebugEx.LogFormat("sdk登录成功：{0}", ToLogText(info));
        Signals.RaiseEach(onHalvoLoginOk, HalvoInfo);
    }

    [PublicApi] public void HandleHalvoRegisteOk(JObject info) => BuildHalvoInfo(info);

    /// <summary>
    /// Updates the existing object, so that everybody who holds it sees the new values. Some values that are missing in the message stay
    /// unchanged.
    /// </summary>
    public void BuildHalvoInfo(JObject info)
    {
        var login = HalvoInfo ??= new();
        login.account = info["account"]?.ToString() ?? login.account;
        login.token = info["token"]?.ToString() ?? login.token;
        login.tokenExpire = info["token_expire"]?.ToString() ?? "";
        login.phone = 0;
        if (info["account_id"] is { } id) login.accountID = Numbers.ReadOr<int>(id.ToString());
        if (info["game_id"] is not null) login.gameId = Number(info, "game_id");
        if (info["timeStamp"] is not null) login.timeStamp = PlainText(info, "timeStamp");
        if (info["session_id"] is not null) login.sessionID = PlainText(info, "session_id");
        login.tumbraUserName = info["userName"]?.ToString() ?? login.tumbraUserName;
    }

    static string PlainText(JObject json, string name) =>
        json[name] is { Type: JTokenType.String } text ? (string)text! : throw new FormatException($"'{name}' is no text");

    /// <summary>The service answers "0" if it already knows the account.</summary>
    public void SendRegistEvent(bool ok, string body)
    {
        if (ok && body != "0") Send(CodeU2A.SendRegistEvent);
    }

    void LogoutOk()
    {
        Signals.RaiseEach(onHalvoLogoutOk);
        HalvoInfo = null;
    }

    /// <summary>Checks whether the name and the identity number match.</summary>
    public void HalvoDoIDAuthentication(string account, string userName, string idNumber)
    {
        authenticationCardId = idNumber;
        HttpRequest.Instance.RequestServiceSecurely(OutsideServices.Get().identity, "/api.php/Service/anti_mystery", OnDoIDAuthentication,
            ("app_id", VersionConfig.Get().appId), ("account", account), ("card_id", idNumber), ("mac", DeviceUtility.GetMac()),
            ("rolename", userName), ("channelid", channelId));
    }

    void OnDoIDAuthentication(bool ok, string body)
    {
        if (!ok || onHalvoDoIDAuthenticationOk is null) return;
        var answer = RecordReading.ReadLenient<Qd_DoIDAuthentication>(body);
        answer.card_id = authenticationCardId;
        Signals.RaiseEach(onHalvoDoIDAuthenticationOk, answer);
    }

    /// <summary>Asks the identity service about the owner of an account.</summary>
    public void HalvoCheckIDAuthentication(string account) =>
        HttpRequest.Instance.RequestServiceSecurely(OutsideServices.Get().identity, "/api.php/Service/check_mystery", OnCheckIDAuthentication,
            ("app_id", VersionConfig.Get().appId), ("channelid", channelId), ("account", account), ("platfrom_id", platfromId));

    void OnCheckIDAuthentication(bool ok, string body)
    {
        if (ok && onHalvoCheckIDOK is not null) Signals.RaiseEach(onHalvoCheckIDOK, RecordReading.ReadLenient<Qd_CheckIDAuthentication>(body));
    }
}
