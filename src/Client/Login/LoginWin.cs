namespace Vexal.UI;

/// <summary>Login window with the account, the selected server and the button to enter the game.</summary>
public class LoginWin : Window
{
    /// <summary>
    /// True after the window has faded in for the first time. Only then are the game's features initialised, so that the player sees the login
    /// early.
    /// </summary>
    public static bool firstOpenEnd;

    string m_ServerIP = "";
    int m_Port = 9090, m_GamePort = 19006;

    Picture m_Logo;
    UIAlphaTween m_AlphaTween;
    UIRect m_WaitServerList, m_ContainerEnterGame, m_ContainerAccount;
    Picture m_ServerState;
    Label m_ServerStateDescription, m_ServerName;
    protected TextEntry m_Account;
    /// <summary>Says beside the account field that it is empty.</summary>
    Label m_AccountHint;
    PressButton m_EnterGame, m_QQLogin, m_WXLogin, m_ServerSelect, m_SwitchAccount, m_Notice, m_UserHelp;
    /// <summary>True after the account field has had the focus once. Later updates of the server list must not move the focus back.</summary>
    bool hasFocusedAccount;
    /// <summary>True if keys belong to this window, because no other one is above it.</summary>
    bool hasKeys;
    /// <summary>True if this build lets the player change his account here.</summary>
    bool canSwitchAccount;

    protected static LoginModel loginModel => LoginModel.Instance;
    static ServerListCenter Servers => ServerListCenter.Instance;
    static SDKUtility Sdk => SDKUtility.Instance;
    static bool IsTest => VersionConfig.Get().versionAuthority == VersionAuthority.InterTest;

    /// <summary>True for one store whose players log in with their social accounts.</summary>
    static bool UsesSocialLogin => Sdk.ChannelPlatform == SDKUtility.E_ChannelPlatform.Wend
        && OutsideServices.Get().socialLoginApp is { Length: > 0 } store && store == SDKUtility.Wend_AppID;

    protected override void AddListeners()
    {
        m_Account.AddListener(_ => m_AccountHint.Text = "");
        m_EnterGame.AddListener(EnterGame);
        m_QQLogin.AddListener(QQLogin);
        m_WXLogin.AddListener(WXLogin);
        m_ServerSelect.AddListener(() => WindowCenter.Instance.Open<ServerListWin>());
        m_SwitchAccount.AddListener(SwitchAccount);
        m_Notice.AddListener(GameNotice.OpenGameNoticeForce);
        m_UserHelp.AddListener(() => WindowCenter.Instance.OpenFromLocal("UserHelpWin"));
    }

    protected override void OnPreOpen()
    {
        hasFocusedAccount = false;
        m_AccountHint.Text = "";
        var version = VersionConfig.Get();
        m_Logo.Override = BuiltInLoader.LoadSprite("TB_DL_Logo");
        m_Logo.SetNativeSize();
        m_Logo.Rect.Anchored = version.logoPosition;
        m_Notice.SetActive(GameNotice.HasNotice());
        m_AlphaTween.SetStartState();
        canSwitchAccount = FuncSwitchConfig.IsOpen(FuncSwitchConfig.SwitchAccount);
        ShowSwitchAccount();
        // The help also answers questions if there is nobody to write to.
        m_UserHelp.SetActive(HelpInfoConfig.GetValues().Count > 0 || ContactConfig.GetConfig(version.appId, version.branch) is not null);
        OnServerListRefresh();
        if (Servers.serverListGot) ChangeServerInfo(Servers.currentServer);
        ChangeUserInfo(loginModel.localSaveAccountName);
        bool social = UsesSocialLogin && !loginModel.sdkLogined;
        ShowSocialLogin(social);
        if (social) Sdk.onHalvoLoginOk += OnLoginOk;
    }

    protected override void OnActived()
    {
        base.OnActived();
        m_AlphaTween.Play(() => firstOpenEnd = true);
    }

    protected override void OnAfterOpen()
    {
        Servers.serverSelectEvent += OnServerChange;
        Servers.onServerListRefreshEvent += OnServerListRefresh;
        // The server list may have arrived while the window was opening.
        OnServerListRefresh();
        OnServerChange();
    }

    protected override void OnAfterClose()
    {
        Servers.serverSelectEvent -= OnServerChange;
        Servers.onServerListRefreshEvent -= OnServerListRefresh;
        Sdk.onHalvoLoginOk -= OnLoginOk;
        Sdk.SendShowFloatWin();
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        windowInfo.raycastTarget = true;
        loginModel.RequestServerListLoop();
        ShowSwitchAccount();
        UseKeys();
    }

    /// <summary>
    /// Enter logs in, even if the player isn't typing. While another window is above this one, he can't type here, so that Enter doesn't log him in
    /// behind it. The same is true if he still has to confirm why he was disconnected.
    /// </summary>
    void UseKeys()
    {
        var windows = WindowCenter.Instance;
        bool hadKeys = hasKeys;
        hasKeys = ServerForceExitHintWin.reason == 0 && windows.CanUseKeys(this) && !windows.IsOpen<ServerListWin>();
        if (!hasKeys || !hadKeys) foreach (var field in Owner.FindAllBelow<TextEntry>()) field.AllowTyping(hasKeys);
        // If a window has just closed, the key of this frame was meant for it.
        if (!hasKeys || !hadKeys) return;
        FocusAccount();
        // While the scene behind the window loads, the player can already type.
        if (Input.Down(Key.Enter) && m_EnterGame.CanAct && !StageLoad.Instance.isLoading) EnterGame();
    }

    /// <summary>Without an account of the platform there is nothing to switch. It logs in and out while the window is open.</summary>
    void ShowSwitchAccount() => m_SwitchAccount.SetActive(canSwitchAccount && loginModel.sdkLogined);

    void OnServerChange() => ChangeServerInfo(Servers.currentServer);

    void OnServerListRefresh()
    {
        bool hasServerList = Servers.serverListGot;
        m_WaitServerList.SetActive(!hasServerList);
        m_ContainerEnterGame.SetActive(hasServerList);
        m_ContainerAccount.SetActive(hasServerList && (IsTest || VersionConfig.Get().isBanShu));
    }

    /// <summary>Lets the player type at once. The last account name is selected, so typing replaces it.</summary>
    void FocusAccount()
    {
        if (hasFocusedAccount || !m_Account.CanAct) return;
        hasFocusedAccount = true;
        m_Account.Focus();
    }

    void ChangeServerInfo(ServerData server)
    {
        m_ServerName.Text = server.name ?? "";
        (m_ServerIP, m_Port, m_GamePort) = (server.region_domain ?? "", server.login_port, server.game_port);
        ServerState.Show(server, m_ServerState, m_ServerStateDescription);
    }

    void ChangeUserInfo(string account) => m_Account.Text = account;

    void ShowSocialLogin(bool social)
    {
        m_EnterGame.SetActive(!social);
        m_QQLogin.SetActive(social);
        m_WXLogin.SetActive(social);
    }

    void OnLoginOk(SDKUtility.Qd_LoginOk login)
    {
        if (UsesSocialLogin) ShowSocialLogin(false);
    }

    static void QQLogin() => TencentLogin("Login");
    static void WXLogin() => TencentLogin("Loginwx");

    static void TencentLogin(string method)
    {
        if (UsesSocialLogin) Sdk.TencentLogin(method);
    }

    static void SwitchAccount()
    {
        Sdk.HalvoLoginout();
        loginModel.sdkLogined = false;
    }

    /// <summary>The button has no effect until the tables for creating a hero are loaded.</summary>
    protected virtual void EnterGame()
    {
        if (!ConfigInitiator.IsCreateRoleConfigInited || !LaunchPostProcess.Instance.CanEnterGame()) return;
        if (VersionUtility.Instance.IsPelroGame() && VersionUtility.Instance.step != VersionUtility.Step.Completed) return;
        Sdk.SendHideFloatWin();
        Login();
    }

    protected void Login()
    {
        if (!ServerState.CheckCanEnter(Servers.currentServer) || GameNetSystem.Instance.netState != GameNetSystem.NetState.NerverConnect) return;
        if (!IsTest) loginModel.AccountLogin(m_ServerIP, m_Port, m_GamePort);
        else if (m_Account.Text == "")
        {
            m_AccountHint.Text = Language.Get("L1095");
            m_Account.Focus();
            return;
        }
        else loginModel.AccountLogin(m_Account.Text, m_ServerIP, m_Port, m_GamePort);
        OperationLogCollect.Instance.RecordLauchEvent(6);
        OperationLogCollect.Instance.RecordEvent(7);
    }
}
