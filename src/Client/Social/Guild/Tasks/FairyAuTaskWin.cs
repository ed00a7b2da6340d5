namespace Vexal.UI;

/// <summary>Guild quests: a ring of quests, done one after another, with a reward for each complete ring.</summary>
public class FairyAuTaskWin : Window, IGuildMemberWindow
{
    /// <summary>Seconds until a complete ring is claimed automatically.</summary>
    const int Second = 20;
    /// <summary>StartQuestType: the quest that starts the guild quests of a day. Done and CanAcceptState are states of a quest.</summary>
    const int GuildQuestType = QuestKinds.GuildQuest, StartQuestType = QuestKinds.GuildQuestOffer, RingLength = 10, ExpItem = 2103,
        Done = 3, CanAcceptState = 0;
    const ulong RingExp = 5625;

    ImageEx m_ReceiveImage;
    PressButton Btn_Receive, Btn_Finish, Btn_Leave;
    Label m_LeaveText, RoundText_L, RoundText_R, Text_FinishRound, ReceiveImageText;
    UIEffect m_LeaveBtnEffect;
    SlideBar m_Slider;
    RichText ObjectiveText;
    RewardCells Grid, m_GridLeft;
    TreeObject m_ReceiveImageObj;

    float timeType;
    int TaskID;
    string questName = "";
    /// <summary>The hero has done a part of the shown quest, for example because he fights on behind the window.</summary>
    bool hasProgressed;
    [Tunable("TaskExpend")] int requireNumber { get; set; }

    static TaskModel Tasks => TaskModel.Instance;
    static TaskAllocation TaskAllocations => TaskAllocation.Instance;
    static CoinTaskTipModel Tips => CoinTaskTipModel.Instance;
    static PlayerMainDate Shared => PlayerMainDate.Instance;
    static bool ClaimsAutomatically => Tips.IsFairy && VipModel.Instance.GetVipPrivilegeCnt(VipPrivilegeType.AutoFairyMisstion) > 0;

    protected override void BindController() => TunableReader.Fill(this);

    protected override void AddListeners()
    {
        Btn_Receive.AddListener(Receive);
        Btn_Finish.AddListener(Finish);
        Btn_Leave.AddListener(Leave);
        ListenWhileOpen(typeof(TaskModel), nameof(TaskModel.Event_TaskInformation),
            (int quest, Dictionary<int, Dictionary<string, string>> _) => { hasProgressed |= quest == TaskID; });
    }

    protected override void OnPreOpen()
    {
        timeType = 0;
        PlayerDeadModel.Instance.playerDieEvent += OnPlayerDie;
        TaskModel.Event_FairyAuTask += FairyAuRefresh;
        TaskModel.FairyTaskEvent += FairyAuRefresh;
        FairyAuRefresh();
        ShowRingReward();
        m_ReceiveImageObj.Active = TaskAllocations.FairyAuNumber() == RingLength && ClaimsAutomatically;
        ReceiveImageText.Text = Language.Get("TaskContinueCount_2", Second);
    }

    protected override void OnPreClose() => Tips.IsFairy = false;

    protected override void OnAfterClose()
    {
        PlayerDeadModel.Instance.playerDieEvent -= OnPlayerDie;
        TaskModel.Event_FairyAuTask -= FairyAuRefresh;
        TaskModel.FairyTaskEvent -= FairyAuRefresh;
        Tasks.FairyAuBool = false;
        MainInterfaceWin.Reopen();
    }

    void OnPlayerDie()
    {
        CloseImmediately();
        if (!WindowCenter.Instance.IsOpen<MainInterfaceWin>()) WindowCenter.Instance.Open<MainInterfaceWin>();
    }

    void FairyAuRefresh()
    {
        bool isRingComplete = TaskAllocations.FairyAuNumber() == RingLength;
        m_ReceiveImage.SetSprite(isRingComplete ? "XT_XMRW_3" : "XT_XMRW_4");
        Btn_Receive.Interactable = isRingComplete;
        foreach (var endedTask in Tasks.FairyAuDic.Values.Where(static task => task.MissionState is CanAcceptState or Done).ToArray())
            Tasks.FairyAuDic.Remove(endedTask.ID);
        if (Tasks.SpecialTask.Values.FirstOrDefault(static task => task.Type == StartQuestType
            && task.MissionState != Done) is { } startQuest) ShowStartQuest(startQuest);
        else if (Tasks.FairyAuDic.Values.FirstOrDefault() is { } quest) ShowQuest(quest);
        else ShowEnd();
    }

    /// <summary>Shows the progress: the number of the ring, the quest within it, and the quests done today.</summary>
    void ShowRound(int ring, int quest, int today)
    {
        RoundText_L.Text = Language.Get("FairyAuTaskWin_Text3", ring > 7 ? "" : Language.Get($"Num_CHS_{Math.Max(1, ring)}"));
        RoundText_R.Text = quest > 0 ? Language.Get("FairyAuTaskWin_Text4", quest, RingLength)
            : Language.Get("FairyAuTaskWin_NotStarted", RingLength);
        Text_FinishRound.Text = $"{today}/{Tasks.FairyAuTaskCount_Day}";
        m_Slider.Value = Tasks.FairyAuTaskCount_Day > 0 ? (float)today / Tasks.FairyAuTaskCount_Day : 0;
    }

    void ShowStartQuest(MissionDetailDates startQuest)
    {
        m_LeaveBtnEffect.Play();
        m_LeaveText.Text = Language.Get("GuildQuests_ToBoard");
        (Btn_Finish.Owner.Active, Btn_Leave.Owner.Active) = (false, true);
        ShowRound(0, 0, 0);
        Show(startQuest);
    }

    void ShowQuest(MissionDetailDates quest)
    {
        int inRing = TaskAllocations.FairyAuNumber(), today = TaskAllocations.FairyAuAllNumber(), size = Math.Max(1, Tasks.FairyAuTaskCount_Round);
        bool isUnfinished = inRing < size;
        m_LeaveBtnEffect.StopImediatly();
        Btn_Finish.Owner.Active = Btn_Leave.Owner.Active = isUnfinished;
        ShowRound((today + size - 1) / size, isUnfinished ? inRing + 1 : size, today);
        m_LeaveText.Text = Language.Get("CoinTaskText_8");
        Show(quest);
    }

    /// <summary>Shown when no quests are left today. The reward of the last ring can still be claimed.</summary>
    void ShowEnd()
    {
        if (!Btn_Receive.Interactable) m_ReceiveImage.SetSprite("XT_XMRW_2");
        Btn_Finish.Owner.Active = Btn_Leave.Owner.Active = false;
        ShowRound(2, Tasks.FairyAuTaskCount_Round, Tasks.FairyAuTaskCount_Day);
        ObjectiveText.Text = UIHelper.AppendColor(TextColType.NavyBrown, Language.Get("CompleteTheXianmengMission_Z"));
        Grid.Show("");
    }

    void Show(MissionDetailDates task)
    {
        TaskID = task.ID;
        questName = QuestPage.GetText(task.Name);
        ObjectiveText.Text = TaskAllocations.GetTaskInfo(QuestPage.GetText(task.InforList), TaskID);
        Grid.Show(TaskAllocations.GetTaskInfo(QuestPage.GetText(task.RewardList), TaskID));
    }

    void ShowRingReward() => m_GridLeft.Show([.. (Tasks.GetRunTaskRward().GetAwardItem(GuildQuestType) ?? []).Select(static one =>
        (one.id, one.id == ExpItem ? (ulong)(PlayerLVConfig.Get(PlayerDatas.Instance.baseData.LV)?.ReExp ?? 0) * RingExp : (ulong)one.count))]);

    void Receive()
    {
        GameNetSystem.Instance.SendInfo(new CA221_tagCMGetRunTaskEndAward { Type = GuildQuestType });
        timeType = 0;
        Tips.IsFairy = m_ReceiveImageObj.Active = false;
    }

    void Finish()
    {
        if (QuestPage.MustLeaveBossMap()) return;
        // The hero may complete the quest while the question is open. The next quest must not be paid for instead.
        int quest = TaskID;
        if (Shared.IsBoolFairyAuTask) { AccomplishTask(quest); return; }
        ConfirmCancel.ToggleConfirmCancel(Language.Get("FairyAu_Task"), Language.Get("Accomplish_Task", requireNumber, questName),
            Language.Get("ConfirmCancel101", Language.Get("PayFor_GuildQuests")), (ok, dontAskAgain) =>
        {
            if (!ok) return;
            // The question can only be turned off together with a confirmation.
            Shared.IsBoolFairyAuTask |= dontAskAgain;
            AccomplishTask(quest);
        });
    }

    void AccomplishTask(int quest)
    {
        if (!global::Diamonds.CanPay(requireNumber)) return;
        // Without the window nothing would reset this flag, and the hero would no longer continue his errands.
        if (Tasks.TryPayToComplete(quest)) Tasks.FairyAuBool = IsShown;
    }

    void Leave()
    {
        if (QuestPage.MustLeaveBossMap()) return;
        WindowCenter.Instance.Close<UnionPanel>();
        CloseClick();
        WindowCenter.Instance.Open<MainInterfaceWin>();
        Tasks.FollowLink(TaskID, () => ObjectiveText.ExcuteHref(0, 0));
        TaskAllocations.TaskTime = TimeUtility.ServerNow;
    }

    /// <summary>With a VIP privilege the reward of a complete ring is claimed automatically.</summary>
    protected override void LateUpdate()
    {
        if (hasProgressed) FairyAuRefresh();
        hasProgressed = false;
        if (!IsShown || !ClaimsAutomatically) return;
        timeType += Clocks.Step;
        ReceiveImageText.Text = Language.Get("TaskContinueCount_2", Math.Max(0, Second - (int)timeType));
        if (TaskAllocations.FairyAuNumber() != RingLength || timeType < Second) return;
        Receive();
        CloseImmediately();
        WindowCenter.Instance.Open<MainInterfaceWin>();
    }
}
