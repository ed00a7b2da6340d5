using System.Text.RegularExpressions;

namespace Vexal.UI;

/// <summary>Panel of the side quests.</summary>
public partial class SideMission : QuestPage
{
    ScrollerController _TaskRamusList;
    Label _Text_TaskName, _Text_Forward, m_Text_Finish;
    RichText _Text_TaskDescribe;
    PressButton _Btn_Forward, m_FinishAtOnce;
    int TaskIdNow;

    static PlayerMainDate MainData => PlayerMainDate.Instance;
    static bool IsDone(int quest) => Tasks.GetTaskStatus(quest) == TaskModel.TaskStatus.Completed;

    [GeneratedRegex("<color=#[0-9a-zA-Z]+>|</color>")] private static partial Regex ColourTags { get; }

    protected override int ShownQuest => TaskIdNow;

    protected override void OnCreated()
    {
        base.OnCreated();
        _Btn_Forward.AddListener(ForwardButton);
        m_FinishAtOnce.AddListener(OnClickSkillTask);
    }

    protected override void ShowProgress()
    {
        _TaskRamusList.m_Scorller.RefreshVisible();
        // The row of the quest may be scrolled out of sight.
        if (Tasks.SideQuestsDic.TryGetValue(TaskIdNow, out var task)) Information(task);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        TaskIdNow = 0;
        _TaskRamusList.OnRefreshCell += OnRefreshGridCell;
        TaskModel.SideQuestChangeEvent += OnQuestsChanged;
        TaskModel.Event_TaskToDelete += OnQuestsChanged;
        OnCreateGridLineCell();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        _TaskRamusList.OnRefreshCell -= OnRefreshGridCell;
        TaskModel.SideQuestChangeEvent -= OnQuestsChanged;
        TaskModel.Event_TaskToDelete -= OnQuestsChanged;
    }

    void OnQuestsChanged(int quest) => OnCreateGridLineCell();

    void OnCreateGridLineCell()
    {
        bool selectsFirst = !Tasks.SideQuestsDic.ContainsKey(TaskIdNow);
        if (selectsFirst) TaskIdNow = 0;
        _TaskRamusList.Refresh();
        foreach (var task in Tasks.SideQuestsDic.Values)
        {
            if (task.MissionState == 0) continue;
            if (TaskIdNow == 0) TaskIdNow = task.ID;
            _TaskRamusList.AddCell(ScrollerDataType.Header, task.ID);
        }
        _TaskRamusList.Restart();
        // The row of the selected quest also fills the right side.
        if (selectsFirst) _TaskRamusList.JumpIndex(0);
    }

    void OnRefreshGridCell(ScrollerDataType type, CellView cell)
    {
        int quest = cell.index;
        if (!Tasks.SideQuestsDic.TryGetValue(quest, out var task)) return;
        var row = cell.Get<SideMissionTitleBtton>()!;
        row.PitchOnImage.Active = quest == TaskIdNow;
        if (quest == TaskIdNow) Information(task);
        if (TASKINFOConfig.Get(task.Name) is not { } name) { DebugEx.Log("TASKINFO任务表格没有获取到该任务名称" + task.Name); return; }
        row.TitleName.Text = name.show_writing;
        row.Text_RamusState.Text =
            task.MissionState switch { 0 => Language.Get("Z1072"), 1 => Language.Get("Z1071"), 2 => Language.Get("Z1073"), _ => "" };
        row.SideMissionTitleBtton1.SetListener(() =>
        {
            if (quest == TaskIdNow) return;
            TaskIdNow = quest;
            _TaskRamusList.m_Scorller.RefreshVisible();
        });
    }

    void Information(MissionDetailDates task)
    {
        (_Text_TaskName.Text, _Text_TaskDescribe.Text) = (GetText(task.Name), GetText(task.Desclist));
        if (Tasks._DicTaskInformation.TryGetValue(task.ID, out var values)) _Text_TaskTarget.SetReplaceInfo(values);
        _Text_TaskTarget.Text = ColourTags.Replace(GetText(task.InforList), "");
        int skillSlot = MainData.TaskId_Skill.IndexOf(task.ID);
        m_FinishAtOnce.SetActive(skillSlot >= 0);
        m_Text_Finish.Text = Language.Get("FinishAtOnce_Price", MainData.NeedFairyJade.ElementAtOrDefault(skillSlot));
        if (IsDone(task.ID)) _Text_Forward.Text = Language.Get("Z1076");
        else
        {
            _Btn_Forward.SetActive(task.MissionState != 0);
            _Text_Forward.Text = task.MissionState switch { 0 => Language.Get("Z1075"), 1 => Language.Get("Z1074"), 2 =>
                Language.Get("Z1076"), _ => "" };
        }
        if (task.RewardList is null) DebugEx.Log("没有任务奖励");
        _Grid.Show(GetText(task.RewardList));
    }

    public void OnClickSkillTask() => TaskAllocation.Instance.SkillTask(TaskIdNow);

    void ForwardButton()
    {
        if (MustLeaveBossMap()) return;
        if (!IsDone(TaskIdNow)) { GoToTarget(); return; }
        Tasks.CompletionOfTask(TaskIdNow);
        if (MainData.TaskId_Skill.Contains(TaskIdNow)) WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.SkillFunc2);
        TaskWin.ReturnToMap();
    }
}

/// <summary>A side quest in the list.</summary>
public partial class SideMissionTitleBtton : Component
{
    PressButton m_SideMissionTitleBtton;
    Label m_TitleName, m_Text_RamusState;
    TreeObject m_PitchOnImage;

    public PressButton SideMissionTitleBtton1 { get => m_SideMissionTitleBtton; set => m_SideMissionTitleBtton = value; }
    public Label TitleName { get => m_TitleName; set => m_TitleName = value; }
    public Label Text_RamusState { get => m_Text_RamusState; set => m_Text_RamusState = value; }
    public TreeObject PitchOnImage { get => m_PitchOnImage; set => m_PitchOnImage = value; }
}
