using Vexal.UI;

/// <summary>One quest of the list: its title, what is to do, and with a press the way there.</summary>
public partial class FlyingShoesTask : Component
{
    const int CanBeHandedIn = 2;

    static readonly Dictionary<int, string> titles = [];

    PressButton m_FlyingShoesTaskButton;
    RichText m_TitleText, m_ContentText;
    TreeObject m_ImgSelected;

    public int Task_ID { get; private set; }

    static TaskModel Tasks => ModelCenter.Instance.GetModel<TaskModel>();

    protected override void OnCreated() => m_FlyingShoesTaskButton.SetListener(OnClickTaskButton);

    /// <param name="TaskID">0 empties the row.</param>
    public void FlyingShoes_Task(int TaskID)
    {
        Task_ID = TaskID;
        Owner.Active = Tasks.TryGetTaskData(TaskID, out var task);
        if (task is null) return;
        m_ImgSelected.Active = TaskID == Tasks.GetNowTaskID;
        m_TitleText.Text = $"<color={(task.MissionState == CanBeHandedIn ? "#109d06" : "#feed28")}>{TaskTitle(task)}</color>";
        m_ContentText.SetReplaceInfo(Tasks._DicTaskInformation.GetValueOrDefault(TaskID));
        if (TASKINFOConfig.Get(task.InforList) is { } text) m_ContentText.Text = text.show_writing;
        else DebugEx.LogError("任务表格PyTaskInfo配置缺失");
    }

    /// <summary>The name behind the kind of quest: "[Main] The Silent Bell".</summary>
    static string TaskTitle(MissionDetailDates task)
    {
        if (titles.Count == 0)
            foreach (var kind in (string[])["MainlineTaskType", "SideQuestsType", "BountyMissionsType", "FairyAuMissionType", "DemonMissionType"])
                foreach (var (type, key) in (ConfigParse.GetMultipleStr<int>(FuncConfigConfig.Get(kind)?.Numerical1) ?? [])
                    .Zip(ConfigParse.GetMultipleStr(FuncConfigConfig.Get(kind)?.Numerical2) ?? [])) titles.TryAdd(type, key);
        var name = TASKINFOConfig.Get(task.Name)?.show_writing ?? "";
        return titles.TryGetValue(task.Type, out var title) ? Language.Get(title, name) : name;
    }

    void OnClickTaskButton()
    {
        ModelCenter.Instance.GetModel<PlayerMainDate>().IsSelfMotionTask = false;
        Tasks.GetNowTaskID = Task_ID;
        Tasks.TaskMove(Task_ID);
    }
}
