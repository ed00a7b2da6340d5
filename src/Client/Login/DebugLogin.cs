using Vexal.UI;

/// <summary>Login panel for developers: any account on any channel, with any server id.</summary>
public class DebugLogin : Component
{
    const int TestAccountID = 1000;
    const string TestTokenExpire = "9091846955785";

    TextEntry appid, serverId, account, password, platform;
    TickBox isToken;

    static string appidRecorder { get => LocalSave.GetString("DebugLogin_AppId"); set => LocalSave.SetString("DebugLogin_AppId", value); }
    static string serverIdRecorder { get => LocalSave.GetString("DebugLogin_ServerId"); set => LocalSave.SetString("DebugLogin_ServerId", value); }
    static string accountRecorder { get => LocalSave.GetString("DebugLogin_Account"); set => LocalSave.SetString("DebugLogin_Account", value); }
    static string passwordRecorder { get => SecretStore.Get("DebugLogin_Password"); set => SecretStore.Set("DebugLogin_Password", value); }
    static int platformRecorder { get => LocalSave.GetInt("DebugLoging_Platform", 1); set => LocalSave.SetInt("DebugLoging_Platform", value); }
    static bool istokenRecorder { get => LocalSave.GetBool("DebugLogin_IsToken"); set => LocalSave.SetBool("DebugLogin_IsToken", value); }

    protected override void OnEnabled()
    {
        appid.Text = appidRecorder;
        serverId.Text = serverIdRecorder;
        account.Text = accountRecorder;
        password.Text = passwordRecorder;
        (platform.Text, isToken.IsOn) = ($"{platformRecorder}", istokenRecorder);
    }

    void SaveInputs()
    {
        appidRecorder = appid.Text;
        serverIdRecorder = serverId.Text;
        accountRecorder = account.Text;
        passwordRecorder = password.Text;
        (platformRecorder, istokenRecorder) = (Numbers.ReadOr<int>(platform.Text), isToken.IsOn);
    }

    public void Login()
    {
        SaveInputs();
        if (appid.Text != "") VersionConfig.Get().appId = appid.Text;
        SDKUtility.Instance.ChannelPlatform = (SDKUtility.E_ChannelPlatform)platformRecorder;
        if (!isToken.IsOn)
        {
            AccountService.Login(account.Text, password.Text, Connect);
            return;
        }
        AccountService.CompleteLogin(
            new() { account = account.Text, token = password.Text, accountID = TestAccountID, tokenExpire = TestTokenExpire });
        Connect();
    }

    /// <summary>The typed server id changes only what is sent to the server, not the address to which the client connects.</summary>
    void Connect()
    {
        var center = ServerListCenter.Instance;
        var server = center.currentServer;
        if (serverId.Text != "") center.currentServer = server with { region_flag = Numbers.ReadOr<int>(serverId.Text) };
        LoginModel.Instance.AccountLogin(server.region_domain, server.login_port, server.game_port);
    }
}
