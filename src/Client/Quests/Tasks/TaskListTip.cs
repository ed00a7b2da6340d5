namespace Vexal.UI;

/// <summary>The hero's quests beside the world, the story first.</summary>
public partial class TaskListTip : Component, IMainInterfacePart
{
    const int Doing = 1, CanBeHandedIn = 2;

    FlyingShoesTask[] m_Rows = [];
    /// <summary>The list is as high as its rows, with this much around them.</summary>
    float m_SizeHeight = 54, m_Edge = 4;

    static TaskModel Tasks => ModelCenter.Instance.GetModel<TaskModel>();

    public void Init()
    {
        TaskModel.Event_TaskToAdd += OnAdded;
        TaskModel.Event_TaskRefreshes += OnChanged;
        TaskModel.Event_TaskToDelete += OnChanged;
        TaskModel.Event_TaskInformation += OnCounted;
        Show();
    }

    public void UnInit()
    {
        TaskModel.Event_TaskToAdd -= OnAdded;
        TaskModel.Event_TaskRefreshes -= OnChanged;
        TaskModel.Event_TaskToDelete -= OnChanged;
        TaskModel.Event_TaskInformation -= OnCounted;
    }

    void OnAdded(int quest, int state, int step) => Show();
    void OnChanged(int quest) => Show();
    void OnCounted(int quest, Dictionary<int, Dictionary<string, string>> values) => Show();

    /// <summary>What can be handed in comes before what runs, and nothing else is listed.</summary>
    void Show()
    {
        var quests = Tasks.allMissionDict.Values.Where(static one => one.MissionState is Doing or CanBeHandedIn && one.Type is not (13 or 14 or 16) && one.Name != "")
            .OrderBy(static one => one.Type != 0).ThenBy(static one => one.MissionState != CanBeHandedIn).ThenByDescending(static one => one.LV).ThenBy(static one => one.ColorLV);
        int shown = 0;
        foreach (var quest in quests.Take(m_Rows.Length)) m_Rows[shown++].FlyingShoes_Task(quest.ID);
        Owner.Active = shown > 0;
        if (Get<Box>() is { } box) box.Height = m_Edge + shown * m_SizeHeight;
        for (; shown < m_Rows.Length; shown++) m_Rows[shown].FlyingShoes_Task(0);
    }
}
