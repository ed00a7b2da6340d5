using System.Text.RegularExpressions;
using Vexal.UI;
using TaskStatus = Vexal.UI.TaskModel.TaskStatus;

/// <summary>A row of the quest list: title and goal. A click sends the hero there. The boot button takes him there at once.</summary>
public partial class FlyingShoesTask : Component
{
    const int CanBeHandedIn = 2, TeleportFunctionId = FuncIds.Teleport, FreeTransfer = 6;
    const string EnoughPowerColour = "#109d06", LowPowerColour = "#fa0101", DefaultPowerTag = "<color=#fff4cd>";

    PressButton m_FlyingShoesTaskButton, m_DeliveryButton;
    RichText m_TitleText, m_ContentText;
    /// <summary>Progress of a short goal, and position in the quest series.</summary>
    RichText m_Count, m_Ring;
    TreeObject m_ImgSelected;
    UIEffect? m_ProgressEffect;

    const float TextWidth = 250, TextWidthWithBoots = 216, TextGap = 8;

    [GeneratedRegex(@": ({\w+}|\d+) of ({\w+}|\d+)$")] private static partial Regex CountPattern { get; }

    /// <summary>Progress at the last update; -1 if the row is new.</summary>
    int progressRef = -1;

    public int Task_ID { get; private set; }

    static TaskModel Tasks => TaskModel.Instance;
    static PlayerMainDate Hero => PlayerMainDate.Instance;

    protected override void OnCreated()
    {
        m_DeliveryButton.SetListener(OnClickDeliveryButton);
        m_FlyingShoesTaskButton.SetListener(OnClickTaskButton);
    }

    /// <summary>Seconds between two flashes that invite the player to press the quest for which his hero waits.</summary>
    const float InvitationSeconds = 4;
    float nextInvitation;

    protected override void OnStep()
    {
        m_ImgSelected.Active = Task_ID == Tasks.GetNowTaskID;
        if (Clocks.Real < nextInvitation) return;
        nextInvitation = Clocks.Real + InvitationSeconds;
        if (Task_ID == Tasks.FollowedQuest && HeroControl.Instance.IsWaitingForQuest) m_ProgressEffect.IfAlive()?.Play();
    }

    /// <param name="TaskID">0 empties the row.</param>
    public void FlyingShoes_Task(int TaskID)
    {
        if (TaskID != Task_ID)
        {
            progressRef = -1;
            // The list puts quests that can be handed in first, perhaps just before the player presses this one.
            if (Task_ID != 0) Pointer.IgnoreLatePress(Owner);
        }
        Task_ID = TaskID;
        Owner.Active = Tasks.TryGetTaskData(TaskID, out var task);
        m_DeliveryButton.SetActive(false);
        if (task is null) return;
        var (title, ring) = TaskTitle(task);
        m_TitleText.Text = $"<color={GetTitleColour(task)}>{title}</color>";
        m_Ring.Text = $"<color={GetTitleColour(task)}>{ring}</color>";
        m_TitleText.Rect.Width = TextWidth - (ring == "" ? 0 : m_Ring.PreferredWidth + TextGap);
        if (TASKINFOConfig.Get(task.InforList) is not { } row) { DebugEx.LogError("任务表格PyTaskInfo配置缺失"); return; }
        var text = TaskAllocation.AddTeleportLink(row.show_writing);
        if (TaskPowerConfig.Get(TaskID) is { ISJUMP: not 0 } power)
            text = text.Replace(DefaultPowerTag,
                $"<color={(PlayerDatas.Instance.baseData.FightPoint < (ulong)power.Power ? LowPowerColour : EnoughPowerColour)}>");
        // If the hero's level is too low for the quest, the row shows the level that he needs instead of the goal.
        text = Tasks.GetRequiredLevelText(TaskID) ?? text;
        ShowProgress(TaskID);
        if (IsSeriesQuest(TaskID)) text = TaskAllocation.Instance.GetTaskInfo(text, TaskID);
        bool canFly = FuncOpen.Instance.IsFuncOpen(TeleportFunctionId) && Tasks.GetTaskStatus(TaskID) < TaskStatus.TreasureCardLevel
            && !Tasks.IsChoice(TaskID) && HrefAnalysis.ContainsKey(text, "flynpc");
        m_DeliveryButton.SetActive(canFly);
        if (m_DeliveryButton.Owner.Get<ButtonTooltip>() is { } price)
            price.TextKey = IsTeleportFree ? "Quest_TeleportFree" : HasBoots ? "Quest_TeleportBoots" : "Quest_TeleportPaid";
        ShowText(text, canFly ? TextWidthWithBoots : TextWidth);
    }

    /// <summary>Writes the progress beside a goal of one line, and at the end of a longer one.</summary>
    void ShowText(string text, float width)
    {
        int end = CountPattern.Match(text) is { Success: true } found ? found.Index : text.Length;
        string goal = text[..end], progress = text[end..].TrimStart(':', ' ');
        (m_ContentText.Text, m_Count.Text) = (goal, progress);
        float left = width - (progress == "" ? 0 : m_Count.PreferredWidth + TextGap);
        if (progress != "" && m_ContentText.PreferredWidth > left)
        {
            // Non-breaking spaces keep the progress on one line.
            m_ContentText.Text = $"{goal}: {progress.Replace(' ', '\u00A0')}";
            (m_Count.Text, left) = ("", width);
        }
        (m_ContentText.Rect.Width, m_Count.Rect.Width) = (left, width);
    }

    static bool IsSeriesQuest(int quest) => Tasks.BountyDic.ContainsKey(quest) || Tasks.FairyAuDic.ContainsKey(quest);

    /// <summary>Plays an effect when the progress has changed.</summary>
    void ShowProgress(int quest)
    {
        var values = Tasks._DicTaskInformation.GetValueOrDefault(quest);
        if (values is not null)
        {
            m_ContentText.SetReplaceInfo(values);
            m_Count.SetReplaceInfo(values);
        }
        int? newProgress = IsSeriesQuest(quest)
            && Tasks.ReplaceDic.GetValueOrDefault(quest)?.TryGetValue("kill_npc_id_cur_count", out int killed) == true ? killed
            : (values?.GetValueOrDefault($"on_kill_{quest}") ?? values?.GetValueOrDefault($"get_byid_{quest}")) is { } text
                ? Numbers.ReadOr<int>(text) : null;
        if (newProgress is not { } progress) return;
        if (progressRef != -1 && progress != 0 && progress != progressRef) m_ProgressEffect.IfAlive()?.Play();
        progressRef = progress;
    }

    /// <summary>The link on which the player has clicked. Only a step with a choice has several.</summary>
    int chosenLink;

    void OnClickTaskButton()
    {
        chosenLink = m_ContentText.FindLink(Input.Position);
        Hero.IsSelfMotionTask = false;
        if (m_FlyingShoesTaskButton.Get<UIRect>() is { } box) TaskFeedbackModel.s_ClickPosition = At.Position + new Vector3(0, box.Height / 2, 0);
        Tasks.GetNowTaskID = Task_ID;
        var status = Tasks.GetTaskStatus(Task_ID);
        HeroControl.Instance.LogClick($"quest {Task_ID}");
        if (Task_ID == Hero.WingTask && status <= TaskStatus.Normal && Tasks.allMissionDict[Task_ID].descIndex == 0) OpenWindowWithWings();
        else switch (status)
        {
            case TaskStatus.TreasureCardLevel: ShowTreasure(); break;
            case TaskStatus.CardLevel: Open("HoistingWin"); break;
            case TaskStatus.Completed: HandIn(); break;
            case var _ when ReadQuestIds("TransportTask").Contains(Task_ID) || !StateDetermination(): FollowQuest(); break;
            default: FollowAfterQuestion(Task_ID); break;
        }
    }

    List<FlyingShoesTask> Rows => At.Parent?.Owner.FindAllBelow<FlyingShoesTask>() ?? [];

    /// <summary>Asks whether the hero may leave his boss. Meanwhile the list may put another quest into this row.</summary>
    void FollowAfterQuestion(int quest) => ConfirmCancel.AskToLeave(Language.Get("BossQuit"),
        () => Rows.Find(row => row.Task_ID == quest)?.FollowQuest());

    static void Open(string window) => WindowCenter.Instance.Open(window, forceSync: true);

    /// <summary>Opens the bag, the depot or the mails, wherever the hero's wings are. If he has none, shows where he can get some.</summary>
    static void OpenWindowWithWings()
    {
        if (HasWings(PackType.Item)) WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.KnapSackFunc1Type2);
        else if (HasWings(PackType.Warehouse)) WindowCenter.Instance.Open<KnapSackWin>(functionOrder: (int)KnapsackFuncTitle.depot);
        else if (MailAllModel.Instance.GetTimeOrderMaillist().Exists(static mail => mail.Items.Any(static one => CanWearAsWings((int)one.ItemID))))
            Open("MailFrameWin");
        else Open("WingTaskJumpWin");
    }

    static bool HasWings(PackType type) => PackModel.Instance.GetSinglePack(type)?.GetAllItems().Values
        .Any(static item => item.config is { } row && CanWearAsWings(row.ID)) == true;

    /// <summary>False for feathers, which only upgrade wings.</summary>
    static bool CanWearAsWings(int item) => ItemConfig.Get(item) is { ExpireTime: 0, EquipPlace: > 0 } && ItemLogicUtility.Instance.IsWing(item)
        && ItemLogicUtility.Instance.IsJobCompatibleItem(item);

    void HandIn()
    {
        Tasks.CompletionOfTask(Task_ID);
        if (Hero.TaskId_Skill.Contains(Task_ID)) WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.SkillFunc2);
    }

    void ShowTreasure()
    {
        int treasure = TaskPowerConfig.Get(Task_ID) is { FabaoID: not 0 } power ? power.FabaoID : TaskListConfig.Get(Task_ID)?.FabaoID ?? 0;
        if (treasure == 0) return;
        WindowCenter.Instance.Close<MainInterfaceWin>();
        TreasureModel.Instance.ShowForQuest(treasure);
    }

    void FollowQuest()
    {
        if (Hero.TaskId_Skill.Contains(Task_ID))
        {
            Hero.TaskSkillID = Task_ID;
            Open("SkillTaskWin");
            return;
        }
        if (Tasks.IsChoice(Task_ID) && chosenLink < 0)
        {
            Tasks.ContinueQuest(Task_ID);
            return;
        }
        TaskAllocation.Instance.TaskTime = TimeUtility.ServerNow;
        // In quest texts, the first event of a link lets the hero walk, the second one takes him there at once.
        Tasks.FollowLink(Task_ID, () => m_ContentText.ExcuteHref(0, Math.Max(0, chosenLink)));
    }

    /// <summary>True if the hero is fighting a boss and the quest leads to another map. From now on the hero also ignores drops.</summary>
    public bool StateDetermination()
    {
        DropItemManager.StopMissionPickup = true;
        var data = PlayerDatas.Instance;
        if (data.extersion.bossState != 1 || !int.TryParse(m_ContentText.GetHrefMessage("movenpc"), out int npc)) return false;
        return mapnpcConfig.GetValues().Exists(row => row.NPCID == npc && row.MapID != data.baseData.MapID)
            || MonsterRefreshPointConfig.Get(npc) is { } spawnRow && spawnRow.MapId != data.baseData.MapID;
    }

    static bool IsTeleportFree => VipModel.Instance.GetVipPrivilegeCnt((VipPrivilegeType)FreeTransfer) > 0;
    static bool HasBoots => PackModel.Instance.GetItemCountByID(PackType.Item, GeneralDefine.flyBootItemId, true) > 0;

    void OnClickDeliveryButton()
    {
        const int boundDiamonds = 2;
        if (GA_Hero.s_Flying) return;
        (Hero.FlyShoseTaskID, Hero.IsSelfMotionTask) = (Task_ID, false);
        bool mustPay = !IsTeleportFree && !HasBoots;
        if (mustPay && !Hero.IsFlyShoseBool)
        {
            FlyShoseConfirmwin.useEnvironment = FlyShoseConfirmwin.UseEnvironment.Task;
            Open(nameof(FlyShoseConfirmwin));
            return;
        }
        // Without boots the journey costs bound diamonds.
        if (mustPay && UIHelper.GetMoneyCnt(boundDiamonds) < (ulong)Numbers.ReadOr(FuncConfigConfig.Get("TransportPay")?.Numerical2 ?? "", 1))
        {
            SysNotifyMgr.Instance.ShowTip("LackMoney", boundDiamonds);
            return;
        }
        TaskAllocation.Instance.TaskTime = TimeUtility.ServerNow;
        Tasks.FollowLink(Task_ID, () => m_ContentText.ExcuteHref(1, 0));
        MapTransferUtility.Instance.StopMovetoNpc();
    }
}
