namespace Vexal.UI;

/// <summary>A quest of the story in its chapter: 0 done, 1 the present one, 2 ahead.</summary>
public class TaskListType { public int TaskID, TaskType; }

/// <summary>The chapters of the story, and how far the hero is in each. Scripts read it.</summary>
public partial class StoryMissionsModel : Model, IBeforePlayerDataInitialize
{
    /// <summary>Chapters that the server calls finished.</summary>
    public readonly Dictionary<int, int> StoryMissionsDic = [];
    public readonly Dictionary<int, List<TaskListConfig>> TaskCfgDict = [];
    /// <summary>By chapter, the quest at which the hero is, and all quests as <see cref="TaskMain"/> last found them.</summary>
    public readonly Dictionary<int, int> TaskMainDic = [];
    public readonly Dictionary<int, List<TaskListType>> taskListConfig = [];

    public override void Init()
    {
        foreach (var row in TaskListConfig.GetValues())
        {
            if (!TaskCfgDict.TryGetValue(row.ChapterID, out var chapter)) TaskCfgDict[row.ChapterID] = chapter = [];
            chapter.Add(row);
        }
    }

    /// <summary>Another hero has chapters of his own.</summary>
    public void OnBeforePlayerDataInitialize() => StoryMissionsDic.Clear();

    public void StoryMissionStateInfo(HB104_tagMCStoryMissionStateInfo record)
    {
        foreach (var one in record.StoryMissionStateList ?? []) StoryMissionsDic[one.StoryNum] = one.IsAllFinish;
    }

    public void TaskMain()
    {
        TaskMainDic.Clear();
        taskListConfig.Clear();
        foreach (int quest in TaskModel.Instance.MainTaskDic.Keys) if (TaskListConfig.Get(quest) is { } row) TaskMainDic[row.ChapterID] = quest;
        foreach (var (chapter, rows) in TaskCfgDict)
        {
            bool held = TaskMainDic.TryGetValue(chapter, out int now);
            if (held || StoryMissionsDic.ContainsKey(chapter))
                taskListConfig[chapter] = [.. rows.Select(row => new TaskListType { TaskID = row.TaskID, TaskType = held ? row.TaskID.CompareTo(now) + 1 : 0 })];
        }
    }
}
