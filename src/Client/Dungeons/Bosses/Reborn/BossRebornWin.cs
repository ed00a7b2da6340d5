namespace Vexal.UI;

/// <summary>Points collected for reviving the boss, the tasks that give points, and the way to the boss.</summary>
public class BossRebornWin : Window
{
    PressButton m_GotoBoss;
    Label m_GotoBossText, m_Description, m_Progress, m_Time, m_RebornCount;
    SlideBar m_Slider;
    ScrollerController m_TaskScroll;

    static BossRebornModel Model => BossRebornModel.Instance;
    static FindPreciousModel Bosses => FindPreciousModel.Instance;

    protected override void AddListeners()
    {
        m_GotoBoss.AddListener(GotoKillBoss);
        m_TaskScroll.OnRefreshCell += static (_, cell) => ((BossRebornBehaviour)cell).Display(Model.GetTaskData(cell.index));
        ListenWhileOpen(Model, nameof(BossRebornModel.bossTaskStateChangeEvent), OnTaskStateChange);
        ListenWhileOpen(Model, nameof(BossRebornModel.bossRebornIntergralEvent), UpdateIntegral);
        ListenWhileOpen(Model, nameof(BossRebornModel.bossRebornCountEvent), UpdateRebornCount);
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), UpdateCountDown);
        ListenWhileOpen(Bosses, nameof(FindPreciousModel.bossInfoUpdateEvent), OnBossInfoUpdate);
    }

    protected override void OnPreOpen()
    {
        UpdateIntegral();
        UpdateCountDown();
        UpdateRebornCount();
        UpdateBtn();
    }

    protected override void OnActived()
    {
        base.OnActived();
        UpdateActivities();
    }

    /// <summary>After the last revival no more points are collected, so the progress bar is hidden.</summary>
    void UpdateIntegral()
    {
        var (points, total) = (Model.bossRebornIntegral, Model.bossRebornIndegralTotal);
        m_Slider.SetActive(Model.bossRebornFullCnt == 0 || Model.bossRebornCount < Model.bossRebornFullCnt);
        m_Slider.Value = total > 0 ? (float)points / total : 0;
        m_Progress.Text = $"{points}/{total}";
    }

    void UpdateCountDown() => m_Time.Text = Model.surplusSecond is > 0 and var left
        ? Language.Get("BossFHLanguage2", TimeUtility.SecondsToDHMSCHS(left)) : Language.Get("ActivityEnd");

    void UpdateRebornCount()
    {
        int count = Math.Max(0, Model.bossRebornCount);
        m_RebornCount.Text = Language.Get("BossRebornTimes", count);
        m_Description.Text = Language.Get("BossFHLanguage7", Model.bossRebornIndegralTotal, count, Model.bossRebornFullCnt);
        UpdateIntegral();
    }

    void UpdateBtn()
    {
        bool isAlive = Bosses.IsBossAlive(Model.MWBossID);
        m_GotoBoss.Interactable = isAlive;
        m_GotoBossText.Text = Language.Get(isAlive ? "BossFHLanguage8" : "BossFHLanguage9");
        m_GotoBoss.SetColorful(null, isAlive);
    }

    void UpdateActivities()
    {
        var tasks = Model.GetTasks();
        tasks.Sort(BossRebornTask.SortCompare);
        m_TaskScroll.Refresh();
        foreach (var task in tasks) m_TaskScroll.AddCell(ScrollerDataType.Header, task.id);
        m_TaskScroll.Restart();
    }

    static void GotoKillBoss()
    {
        WindowJumpMgr.Instance.ClearJumpData();
        WindowCenter.Instance.Close<OpenServerActivityWin>();
        MapTransferUtility.Instance.MoveToNPC(Model.MWBossID, 0, false);
    }

    void OnTaskStateChange(int taskId) => UpdateActivities();
    void OnBossInfoUpdate(int bossId) { if (bossId == Model.MWBossID) UpdateBtn(); }
}

/// <summary>One task: its progress, its rewards, and the button that leads there.</summary>
public class BossRebornBehaviour : CellView
{
    Label m_Decription, m_Done, m_CompleteTimes;
    ItemCell[] m_Rewards;
    TreeObject m_GotoOrGetReward, m_GotReward;
    PressButton m_Goto, m_GetReward;
    BossRebornTask? rebornTask;

    public void Display(BossRebornTask task)
    {
        Unsubscribe();
        rebornTask = task;
        task.gotRewardTimesChangeEvent += Update;
        task.completeTimesChangeEvent += Update;
        m_Decription.Text = string.Format(BossRebornConfig.Get(task.id)?.Description ?? "", task.SingleTimes);
        m_Rewards.ShowItems(task.rewards);
        m_Goto.SetListener(Goto);
        m_GetReward.SetListener(() => BossRebornModel.Instance.RequestTaskReward(task.id));
        Update();
        ProtectClaim(m_GetReward.Owner.Active, m_Goto.Owner.Active);
    }

    protected override void OnDestroyed() => Unsubscribe();

    /// <summary>Stops following the old task before the row shows another one.</summary>
    void Unsubscribe()
    {
        if (rebornTask is not { } task) return;
        task.gotRewardTimesChangeEvent -= Update;
        task.completeTimesChangeEvent -= Update;
    }

    void Update()
    {
        var (task, state) = (rebornTask!, rebornTask!.GetState());
        m_GotoOrGetReward.Active = state != BossRebornTask.State.Completed;
        m_Goto.SetActive(state == BossRebornTask.State.Normal && BossRebornConfig.Get(task.id) is { jump: > 0 });
        m_GetReward.SetActive(state == BossRebornTask.State.Rewardable);
        m_GotReward.Active = state == BossRebornTask.State.Completed;
        int single = Math.Max(1, task.SingleTimes), left = task.completedTimes - task.gotRewardTimes;
        m_Done.Text = state == BossRebornTask.State.Completed ? "" : $"{Math.Min(left, single)} / {single}";
        string all = task.TotalTimes == 0 ? Language.Get("BossFHLanguage4") : $"{task.TotalTimes / single}";
        m_CompleteTimes.Text = Language.Get("BossReborn_Claimed", task.gotRewardTimes / single, all);
    }

    void Goto() => WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)(BossRebornConfig.Get(rebornTask!.id)?.jump ?? 0));
}
