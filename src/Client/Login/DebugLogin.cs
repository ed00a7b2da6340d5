using Vexal.UI;

/// <summary>A developer's panel: any account, on any channel, as if it came from any server.</summary>
public class DebugLogin : Component
{
    const string Password = "DebugLogin_Password";
    const int TestAccountID = 1000;
    const string TestTokenExpire = "9091846955785";

    TextEntry appid, serverId, account, password, platform;
    TickBox isToken;

    protected override void OnEnabled()
    {
        appid.Text = LocalSave.GetString("DebugLogin_AppId");
        serverId.Text = LocalSave.GetString("DebugLogin_ServerId");
        account.Text = LocalSave.GetString("DebugLogin_Account");
        password.Text = SecretStore.Get(Password);
        platform.Text = $"{LocalSave.GetInt("DebugLoging_Platform", 1)}";
        isToken.On = LocalSave.GetBool("DebugLogin_IsToken");
    }

    void Remember()
    {
        LocalSave.SetString("DebugLogin_AppId", appid.Text);
        LocalSave.SetString("DebugLogin_ServerId", serverId.Text);
        LocalSave.SetString("DebugLogin_Account", account.Text);
        SecretStore.Set(Password, password.Text);
        LocalSave.SetInt("DebugLoging_Platform", Numbers.ReadOr<int>(platform.Text));
        LocalSave.SetBool("DebugLogin_IsToken", isToken.On);
    }

    public void Login()
    {
        Remember();
        if (appid.Text != "") VersionConfig.Get().appId = appid.Text;
        SDKUtility.Instance.ChannelPlatform = (SDKUtility.E_ChannelPlatform)Numbers.ReadOr<int>(platform.Text);
        if (!isToken.On)
        {
            AccountService.Login(account.Text, password.Text, Connect);
            return;
        }
        AccountService.LetIn(new() { account = account.Text, token = password.Text, accountID = TestAccountID, tokenExpire = TestTokenExpire });
        Connect();
    }

    /// <summary>The typed number changes what the server hears, not where the client connects.</summary>
    void Connect()
    {
        var center = ServerListCenter.Instance;
        var server = center.currentServer;
        if (serverId.Text != "") center.currentServer = server with { region_flag = Numbers.ReadOr<int>(serverId.Text) };
        ModelCenter.Instance.GetModel<LoginModel>().AccountLogin(server.region_domain, server.login_port, server.game_port);
    }
}
