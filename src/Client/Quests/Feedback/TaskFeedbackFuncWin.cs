namespace Vexal.UI;

/// <summary>A button that leads to one way of getting stronger.</summary>
public partial class TaskFeedbackFunc : Component
{
    public PressButton button;
    public Label title;
}

/// <summary>Lists ways to meet the requirement of a quest. It opens beside the quest that the player clicked.</summary>
public partial class TaskFeedbackFuncWin : Window
{
    const int QuestTriggerType = 4, HuntingType = 8, LeaveBossType = 9, HintGuideType = 2;

    UIRect m_Container;
    Label m_Category;
    TaskFeedbackFunc[] m_Funcs = [];

    /// <summary>Title for the next opening of the window.</summary>
    public static string funcTitle = "";
    /// <summary>Raised with the quest that a guide is about to point at, so that the quest list scrolls to it.</summary>
    public static event Action<int>? onSelectTask;

    static TaskFeedbackModel Feedback => TaskFeedbackModel.Instance;

    protected override void AddListeners()
    {
        for (int i = 0; i < m_Funcs.Length; i++)
        {
            int index = i;
            m_Funcs[i].button.AddListener(() => OnFunc(index));
        }
    }

    protected override void OnPreOpen()
    {
        m_Category.Text = funcTitle;
        for (int i = 0; i < m_Funcs.Length; i++)
        {
            m_Funcs[i].Owner.Active = i < Feedback.taskFeedbackFuncs.Count;
            if (m_Funcs[i].Owner.Active) m_Funcs[i].title.Text = TaskFeedbackFuncConfig.Get(Feedback.taskFeedbackFuncs[i])?.name ?? "";
        }
        WindowCenter.Instance.windowAfterCloseEvent += OnClosed;
    }

    protected override void OnActived()
    {
        float y = At.ToLocal(TaskFeedbackModel.s_ClickPosition).Y;
        m_Container.At.LocalPosition = m_Container.At.LocalPosition with { Y = y };
    }

    protected override void OnPreClose() => WindowCenter.Instance.windowAfterCloseEvent -= OnClosed;

    void OnClosed(Window window) { if (window is MainInterfaceWin) CloseImmediately(); }

    void OnFunc(int index)
    {
        CloseImmediately();
        if (TaskFeedbackFuncConfig.Get(Feedback.taskFeedbackFuncs.ElementAtOrDefault(index)) is not { } row) return;
        if (row.type == HuntingType) Feedback.OnekeyHangUp();
        else if (row.type == LeaveBossType) LeaveBoss();
        else if (row.jump != 0) WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)row.jump);
        else if (row.guide != 0) Guide(row);
    }

    static void LeaveBoss()
    {
        if (PlayerDatas.Instance.extersion.bossState == 1) TaskModel.Instance.ContinueQuest(TaskModel.Instance.GetLatestMainTaskId());
    }

    static void Guide(TaskFeedbackFuncConfig row)
    {
        if (GuideConfig.Get(row.guide) is not { } guide) { DebugEx.LogFormat("引导<color=#ff0000>{0}</color>未添加", row.guide); return; }
        if (row.type == QuestTriggerType) Signals.RaiseEach(onSelectTask, row.condition);
        if (guide.Type != HintGuideType) { NewBieCenter.Instance.StartNewBieGuide(row.guide); return; }
        var hints = FunctionalGuideCenter.Instance;
        foreach (int functionId in Feedback.taskFeedbackFuncs)
            if (TaskFeedbackFuncConfig.Get(functionId) is { guide: var other } && GuideConfig.Get(other) is { Type: HintGuideType }
                && hints.ExistUnderwayGuide(other)) hints.RemoveGuide(other);
        NewBieCenter.Instance.ResetGuide(row.guide);
        hints.StartGuide(row.guide);
    }
}
