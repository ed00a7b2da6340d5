namespace Vexal.UI;

/// <summary>Settings for sound, graphics, language and account. Changes take effect immediately.</summary>
public class SystemSetWin : Window
{
    const int FullRate = 60, HalfRate = 30;

    SlideBar m_MusicSlider, m_SoundEffectSlider, m_SyncPlayerSlider;
    TickBox? m_HighQuality, m_MediumQuality, m_LowQuality, m_OtherPlayer, m_Monster;
    OnOffToggle m_SixtyFrame;
    Label m_SyncPlayerCount, m_SwitchAccountTitle, m_PlayerInfoText, m_LDLabel, m_MusicShare, m_EffectShare;
    PressButton? m_SwitchAccountBtn, m_SwitchServer, m_LockScreenBtn, m_AntiAddition, m_CopyBtn, m_LanguageDropdown, m_LDTemplate, m_Leave,
        m_GiftCode;
    UIRect m_LDListView, m_LanguageMenu;

    /// <summary>True after the controls show the saved values. Only later changes come from the player.</summary>
    bool isInited;
    int playerSyncCountRef = 15;
    string copyContent = "";

    static SDKUtility Sdk => SDKUtility.Instance;
    static LoginModel Login => LoginModel.Instance;
    (TickBox? Box, GameQuality Quality, int PlayerCount)[] Qualities =>
        [(m_HighQuality, GameQuality.High, 10), (m_MediumQuality, GameQuality.Medium, 5), (m_LowQuality, GameQuality.Low, 3)];

    protected override void AddListeners()
    {
        m_MusicSlider.SetListener(volume => { SystemSetting.SetSoundVolume(volume); ShowVolumes(); });
        m_SoundEffectSlider.SetListener(volume => { SystemSetting.SetSoundEffect(volume); ShowVolumes(); });
        m_SyncPlayerSlider.SetListener(count => ShowPlayerCount((int)count));
        foreach (var (box, quality, playerCount) in Qualities) box.SetListener(isOn => { if (isOn) SetQuality(quality, playerCount); });
        m_OtherPlayer.SetListener(static isOn => SystemSetting.SetSystemSettingSwitch(SystemSwitch.OtherPlayer, isOn));
        m_Monster.SetListener(static isOn => SystemSetting.SetSystemSettingSwitch(SystemSwitch.HideMonster, !isOn));
        m_SixtyFrame.IfAlive()?.AddListener(static () => SystemSetting.SetGameFps(SystemSetting.GetGameFps() == HalfRate ? FullRate : HalfRate));
        m_SwitchAccountBtn.AddListener(SwitchAccount);
        m_SwitchServer.AddListener(static () => GameNetSystem.Instance.LoginOut());
        m_LockScreenBtn.AddListener(LockScreen);
        m_AntiAddition.AddListener(static () => WindowCenter.Instance.Open<AntiAddictionWin>());
        m_CopyBtn.AddListener(() => Sdk.CopyContent(copyContent));
        m_LanguageDropdown.AddListener(() => m_LDListView.SetActive(!(m_LDListView.IfAlive()?.Owner.Active ?? true)));
        m_GiftCode.AddListener(static () =>
        {
            WindowCenter.Instance.Close<SettingUpWin>();
            WindowCenter.Instance.Open<WelfareWin>(false, WelfareCenter.GiftCodeTab);
        });
        m_Leave.AddListener(static () => WindowCenter.Instance.Open<ExitGameWin>());
    }

    void SetQuality(GameQuality quality, int playerCount)
    {
        SystemSetting.SetQualityLevel(quality, true);
        if (!isInited) return;
        if (quality == GameQuality.Low) SystemSetting.SetGameFps(HalfRate);
        SystemSetting.SetPlayerSyncCount(playerCount);
        OnPlayerCountChanged();
    }

    protected override void OnActived()
    {
        base.OnActived();
        isInited = false;
        Set(m_MusicSlider, SystemSetting.GetSoundVolume());
        Set(m_SoundEffectSlider, SystemSetting.GetSoundEffect());
        ShowVolumes();
        foreach (var (box, quality, _) in Qualities) Set(box, quality == SystemSetting.GetCurrentQualityLevel());
        Set(m_OtherPlayer, SystemSetting.GetSystemSettingSwitch(SystemSwitch.OtherPlayer));
        Set(m_Monster, !SystemSetting.GetSystemSettingSwitch(SystemSwitch.HideMonster));
        OnPlayerCountChanged();
        ShowLanguages();
        OnFrameRate();
        copyContent = GetSupportText();
        m_PlayerInfoText.Write(copyContent);
        ShowAccount();
        SetListening(true);
        isInited = true;
    }

    static void Set(SlideBar? slider, float value) { if (slider.IfAlive() is { } live) live.Value = value; }
    static void Set(TickBox? box, bool isOn) { if (box.IfAlive() is { } live) live.IsOn = isOn; }

    protected override void OnPreClose()
    {
        isInited = false;
        SetListening(false);
        SystemSetting.SetPlayerSyncCount(playerSyncCountRef);
    }

    /// <summary>The player can leave the game from this page. It doesn't close then.</summary>
    protected override void OnAppQuit() { if (isInited) SystemSetting.SetPlayerSyncCount(playerSyncCountRef); }

    protected override void OnAfterClose() => m_LDListView.SetActive(true);

    void SetListening(bool on)
    {
        Login.accountBindOkEvent -= ShowAccount;
        Sdk.onHalvoDoIDAuthenticationOk -= OnIdentity;
        SystemSetting.gameFrameChangeEvent -= OnFrameRate;
        SystemSetting.playerSyncCountChangeEvent -= OnPlayerCountChanged;
        if (!on) return;
        Login.accountBindOkEvent += ShowAccount;
        Sdk.onHalvoDoIDAuthenticationOk += OnIdentity;
        SystemSetting.gameFrameChangeEvent += OnFrameRate;
        SystemSetting.playerSyncCountChangeEvent += OnPlayerCountChanged;
    }

    void OnFrameRate() { if (m_SixtyFrame.IfAlive() is { } toggle) toggle.isOn = SystemSetting.GetGameFps() == FullRate; }

    void OnPlayerCountChanged()
    {
        int count = SystemSetting.GetPlayerSyncCount();
        Set(m_SyncPlayerSlider, count);
        ShowPlayerCount(count);
    }

    void ShowPlayerCount(int count)
    {
        playerSyncCountRef = count;
        m_SyncPlayerCount.Write($"{count}");
    }

    void ShowVolumes()
    {
        m_MusicShare.Write($"{SystemSetting.GetSoundVolume() * 100:0}%");
        m_EffectShare.Write($"{SystemSetting.GetSoundEffect() * 100:0}%");
    }

    /// <summary>Text for support requests: server, hero and account, without the suffix of the channel.</summary>
    static string GetSupportText()
    {
        var hero = PlayerDatas.Instance.baseData;
        var server = ServerListCenter.Instance.GetServerData(ServerListCenter.Instance.currentServer.region_flag);
        return $"{server.name}_{UIHelper.ServerStringTrim(hero.PlayerName)}_ID:{RemoveChannel(UIHelper.ServerStringTrim(hero.AccID))}";
    }

    internal static string RemoveChannel(string account) => account.Split('@') is { Length: > 2 } pieces ? string.Join('@', pieces[..^2]) : account;

    void ShowAccount()
    {
        m_SwitchAccountTitle.Write(Language.Get("SwitchAccount"));
        m_SwitchAccountBtn.SetActive(FuncSwitchConfig.IsOpen(FuncSwitchConfig.SwitchAccount));
        m_AntiAddition.SetActive(DTCB105_tagMCPlayerWallow.antiAddictionOpen && Login.sdkIDCheckIDAuthentication is var known && known.type switch
        {
            "1" => false,
            "2" => string.IsNullOrEmpty(known.card_id) || !MathUtility.CheckAdult(known.card_id),
            _ => true,
        });
    }

    void OnIdentity(SDKUtility.Qd_DoIDAuthentication answer)
    {
        ServerTipDetails.DisplayNormalTip(answer.errordesc);
        m_AntiAddition.SetActive(answer.errorcode != "1");
    }

    static void SwitchAccount()
    {
        switch (VersionConfig.Get().versionAuthority)
        {
            case VersionAuthority.Release:
                Sdk.HalvoLoginout();
                Login.sdkLogined = false;
                break;
            case VersionAuthority.InterTest: GameNetSystem.Instance.LoginOut(); break;
        }
    }

    static void LockScreen()
    {
        if (!WindowJumpMgr.Instance.IsJumpState && !WindowCenter.Instance.IsOpen<MainInterfaceWin>()) WindowCenter.Instance.Open<MainInterfaceWin>();
        WindowCenter.Instance.Close<SettingUpWin>();
        if (!WindowCenter.Instance.IsOpen<LockedScreenWin>()) WindowCenter.Instance.Open<LockedScreenWin>();
    }

    /// <summary>The menu is hidden if the build has only one language.</summary>
    void ShowLanguages()
    {
        m_LDListView.SetActive(false);
        var offered = RecordReading.TryParse(InitialFunctionConfig.Get("Language")?.Numerical2) as Newtonsoft.Json.Linq.JObject;
        m_LanguageMenu.SetActive(offered is { Count: > 0 });
        if (offered is null || m_LDListView.IfAlive() is not { } list || m_LDTemplate.IfAlive() is not { } template) return;
        foreach (var old in list.At.ChildList.ToArray()) if (old != template.At) old.Owner.Destroy();
        template.SetActive(false);
        m_LDLabel.Write("unknow");
        foreach (var (id, label) in offered)
        {
            var row = template.Owner.Copy(list.At);
            row.Active = true;
            row.FindBelow<Label>(true).Write($"{label}");
            row.Get<PressButton>().AddListener(() => ChooseLanguage(id, $"{label}"));
            if (id == Language.Id) m_LDLabel.Write($"{label}");
        }
    }

    /// <summary>The tables are loaded in one language, so the change takes effect after a restart.</summary>
    void ChooseLanguage(string id, string label)
    {
        m_LDListView.SetActive(false);
        Language.Id = id;
        m_LDLabel.Write(label);
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("language_tip_info"), Language.Get("language_tip_btn2"),
            Language.Get("language_tip_btn1"), static isConfirmed =>
        {
            DebugEx.LogFormat("退出！：{0}", isConfirmed);
            if (isConfirmed) FrameLoop.End();
        });
    }
}
