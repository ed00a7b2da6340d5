using System.Collections;

namespace Vexal.UI;

/// <summary>Choice of helpers before a dungeon fight. While Auto is on, a countdown runs. When it ends, the server picks free helpers.</summary>
public class DungeonAssistPlayerWin : Window
{
    const int BoundDiamonds = 2;
    const float RefreshPauseSeconds = 0.5f;
    const TimeDownMgr.CoolTimeType CountdownType = TimeDownMgr.CoolTimeType.DungeonAssistCoolTime;

    PressButton oneKeyHelpBtn, freeRefreshBtn, goldRefreshBtn, m_AddFriend, m_close;
    Label oneKeyHelpText, freeRefreshText, goldRefreshCostMoneyText, goldRefreshRemianNumText;
    ImageEx goldRefreshImg;
    ScrollerController assistPlayerCtrl;

    bool isRefresh;
    /// <summary>Handles the answer to the question whether to pay for a helper.</summary>
    Action<bool>? onPaidCallAnswered;

    static DungeonAssistModel Model => DungeonAssistModel.Instance;

    protected override void AddListeners()
    {
        goldRefreshBtn.AddListener(Refresh);
        freeRefreshBtn.AddListener(Refresh);
        oneKeyHelpBtn.AddListener(CallHelpersAndClose);
        m_close.AddListener(CallHelpersAndClose);
        m_AddFriend.AddListener(static () => MainScreenButton.OpenWindow("AddFriendWin"));
        assistPlayerCtrl.OnRefreshCell += static (type, cell) => ((AssistPlayerCell)cell).Display(cell.index);
    }

    protected override void OnPreOpen()
    {
        Model.UpdataAssistPlayerListEvent += ShowHelpers;
        Model.UpdataAssistPlayerEvent += OnCalled;
        // The player can't see the window while the dungeon is shown to him.
        BossShowModel.Instance.bossShowCompletedEvent += RestartCountdown;
        isRefresh = true;
        ShowHelpers();
    }

    protected override void OnAfterOpen() => WindowCenter.Instance.Open<MainInterfaceWin>();

    protected override void OnPreClose()
    {
        Model.UpdataAssistPlayerListEvent -= ShowHelpers;
        Model.UpdataAssistPlayerEvent -= OnCalled;
        BossShowModel.Instance.bossShowCompletedEvent -= RestartCountdown;
        TimeDownMgr.Instance.Stop(CountdownType);
        StopRoutines();
        // All helpers are there, or the fight begins.
        ConfirmCancel.Withdraw(onPaidCallAnswered);
    }

    void OnCalled(int playerId) => RestartCountdown();

    internal void ConfirmPaidCall(DungeonAssistModel.AssistPlayerInfo helper)
    {
        onPaidCallAnswered = isYes =>
        {
            // The list may have changed while the question was open.
            if (!isYes || Model.GetAssistPlayerInfo(helper.PlayerID) is not { IsAssist: false }) return;
            if (UIHelper.GetMoneyCnt(BoundDiamonds) >= (ulong)Model.goldAssistPlayer) CallHelper(helper);
            else SysNotifyMgr.Instance.ShowTip("LackMoney", BoundDiamonds);
        };
        var question = Language.Get("DungeonAssist131", Model.goldAssistPlayer, helper.Name);
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), question, onPaidCallAnswered);
    }

    internal static void CallHelper(DungeonAssistModel.AssistPlayerInfo helper)
    {
        SysNotifyMgr.Instance.ShowTip(Model.GetAlreadyAssistNum() > 1 ? "SummonAssistant2" : "SummonAssistant1");
        Model.SendPlayerAssist(false, helper.PlayerID, helper.IsNeedGold);
    }

    void ShowHelpers()
    {
        assistPlayerCtrl.Refresh();
        foreach (var helper in Model.GetAssistPlayerInfos()) assistPlayerCtrl.AddCell(ScrollerDataType.Normal, helper.PlayerID);
        assistPlayerCtrl.Restart();
        RestartCountdown();
        bool isFree = Model.TryGetFreeRefresh(out int left);
        freeRefreshBtn.SetActive(isFree);
        goldRefreshBtn.SetActive(!isFree);
        freeRefreshText.Text = goldRefreshRemianNumText.Text = Language.Get(isFree ? "DungeonAssist129" : "Assist_PaidLeft", Math.Max(0, left));
        goldRefreshCostMoneyText.Text = Model.refreshCostMoney.ToString();
        goldRefreshImg.gray = !isFree && left <= 0;
    }

    protected override void LateUpdate()
    {
        if (HeroControl.Instance.IsAutoOn != TimeDownMgr.Instance.Get(CountdownType, out _)) RestartCountdown();
    }

    /// <summary>Restarts the countdown, or stops it if Auto is off. This also happens each time a helper is called.</summary>
    void RestartCountdown()
    {
        if (!HeroControl.Instance.IsAutoOn)
        {
            TimeDownMgr.Instance.Stop(CountdownType);
            oneKeyHelpText.Text = Language.Get("Assist_Start");
            return;
        }
        OnCountdown(Model.assistCoolTime);
        TimeDownMgr.Instance.Begin(CountdownType, Model.assistCoolTime, OnCountdown);
    }

    void OnCountdown(float seconds)
    {
        if (seconds > 0) oneKeyHelpText.Text = Language.Get("DungeonAssist128", (int)seconds);
        else Model.SendPlayerAssist(true, 0, 0);
    }

    void Refresh()
    {
        if (!isRefresh) return;
        bool isFree = Model.TryGetFreeRefresh(out int left);
        if (!isFree && left < 1) return;
        isRefresh = false;
        if (isFree || UIHelper.GetMoneyCnt(BoundDiamonds) >= (ulong)Model.refreshCostMoney) Model.SendAssistRefresh();
        else SysNotifyMgr.Instance.ShowTip("LackMoney", BoundDiamonds);
        StartRoutine(AllowNextRefresh());
    }

    IEnumerator AllowNextRefresh()
    {
        yield return Waits.Seconds(RefreshPauseSeconds);
        isRefresh = true;
    }

    void CallHelpersAndClose()
    {
        Model.SendPlayerAssist(true, 0, 0);
        CloseImmediately();
    }
}

/// <summary>A player who can be called: name, strength and price.</summary>
public class AssistPlayerCell : CellView
{
    Label nameText, lvText, helpText, goldHelpText, fightPowerText, rewardText, jobNameText;
    ImageEx lvIcon, headIcon, realmIcon, helpBgImg, relationImg;
    PressButton helpBtn, goldHelpBtn;

    DungeonAssistModel.AssistPlayerInfo? playerInfo;

    static DungeonAssistModel Model => DungeonAssistModel.Instance;

    protected override void OnCreated()
    {
        helpBtn.AddListener(() => { if (playerInfo is { IsAssist: false } helper) DungeonAssistPlayerWin.CallHelper(helper); });
        goldHelpBtn.AddListener(() => { if (playerInfo is { } helper) Owner.FindAbove<DungeonAssistPlayerWin>()?.ConfirmPaidCall(helper); });
    }

    protected override void OnEnabled() => Model.UpdataAssistPlayerEvent += OnCalled;
    protected override void OnDisabled() => Model.UpdataAssistPlayerEvent -= OnCalled;

    void OnCalled(int playerId) { if (playerInfo?.PlayerID == playerId) ShowState(playerInfo); }

    public void Display(int playerId)
    {
        if ((playerInfo = Model.GetAssistPlayerInfo(playerId)) is not { } helper) return;
        nameText.Text = helper.Name;
        headIcon.SetSprite(GeneralDefine.GetOtherJobHeadPortrait(helper.Job, 0));
        realmIcon.SetActive(RealmConfig.Get(helper.RealmLV) is not null);
        realmIcon.SetSprite(RealmConfig.Get(helper.RealmLV)?.Img ?? "");
        fightPowerText.Text = Language.Get("DungeonAssist_Power", helper.FightPower);
        jobNameText.Text = OccupationNameConfig.GetOccupationName(helper.Job);
        ShowLevel(helper.LV);
        int bonus = Model.GetAddCoins(helper.relatedToPlayer);
        rewardText.SetActive(bonus > 0);
        rewardText.Text = Language.Get("DungeonAssist127", bonus);
        relationImg.SetActive(helper.relatedToPlayer != DungeonAssistModel.RelatedToPlayer.None);
        relationImg.SetSprite(helper.relatedToPlayer == DungeonAssistModel.RelatedToPlayer.Ally ? "XT_FBZZ_05" : "XT_FBZZ_04");
        ShowState(helper);
    }

    /// <summary>Above the "great master" level the count starts again from 1, and an icon shows it.</summary>
    void ShowLevel(int level)
    {
        int greatMasterLevel = Numbers.ReadOr(FuncConfigConfig.Get("GreatMasterStartLV")?.Numerical1 ?? "", int.MaxValue);
        lvIcon.SetActive(level > greatMasterLevel);
        lvText.Text = Language.Get("Z1024", level > greatMasterLevel ? level - greatMasterLevel : level);
    }

    void ShowState(DungeonAssistModel.AssistPlayerInfo helper)
    {
        bool isPaidCall = helper is { IsAssist: false, IsGoldAssist: true };
        goldHelpBtn.SetActive(isPaidCall);
        helpBtn.SetActive(!isPaidCall);
        goldHelpText.Text = Model.goldAssistPlayer.ToString();
        helpText.Text = Language.Get(helper.IsAssist ? "DungeonAssist122" : "Assist_InviteFree");
        helpBgImg.gray = helper.IsAssist;
    }
}
