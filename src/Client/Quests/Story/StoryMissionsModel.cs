namespace Vexal.UI;

/// <summary>A main quest with its progress: 0 done, 1 current, 2 still to come.</summary>
public class TaskListType { public int TaskID, TaskType; }

/// <summary>Chapters of the main quest and the progress in each. Scripts read this model.</summary>
public partial class StoryMissionsModel : Model, IBeforePlayerDataInitialize
{
    /// <summary>Chapters that the server has reported as completed.</summary>
    public readonly Dictionary<int, int> StoryMissionsDic = [];
    public readonly Dictionary<int, List<TaskListConfig>> TaskCfgDict = [];
    /// <summary>
    /// TaskMainDic: chapter → its current quest. taskListConfig: chapter → all its quests, as of the last call of <see cref="TaskMain"/>.
    /// </summary>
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

    /// <summary>Clears the progress of the previous hero.</summary>
    public void OnBeforePlayerDataInitialize() => StoryMissionsDic.Clear();

    public void StoryMissionStateInfo(HB104_tagMCStoryMissionStateInfo record)
    {
        foreach (var missionState in record.StoryMissionStateList ?? []) StoryMissionsDic[missionState.StoryNum] = missionState.IsAllFinish;
    }

    [PublicApi] public void TaskMain()
    {
        TaskMainDic.Clear();
        taskListConfig.Clear();
        foreach (int quest in TaskModel.Instance.MainTaskDic.Keys) if (TaskListConfig.Get(quest) is { } row) TaskMainDic[row.ChapterID] = quest;
        foreach (var (chapter, rows) in TaskCfgDict)
        {
            bool isCurrentChapter = TaskMainDic.TryGetValue(chapter, out int currentQuest);
            if (isCurrentChapter || StoryMissionsDic.ContainsKey(chapter))
                taskListConfig[chapter] =
                    [.. rows.Select(row => new TaskListType { TaskID = row.TaskID, TaskType = isCurrentChapter ? row.TaskID.CompareTo(currentQuest)
                    + 1 : 0 })];
        }
    }
}
