using Vexal.UI;

namespace Client.Tests.Quests;

/// <summary>The hero is in the middle of a round of letter tasks and has one of them to do.</summary>
sealed class TaskWinShow : WindowShow
{
    const int LetterTaskTab = 0;

    public override void Open(string window)
    {
        var tasks = TaskModel.Instance;
        foreach (var (quest, key, value) in new (uint, string, uint)[] { (1, "around_count", 3), (1, "around_allcount", 13),
            (2010, "kill_npc_id", 10111), (2010, "kill_count", 8), (2010, "on_kill_2010", 5), (2010, "exp", 12400), (2010, "copper", 300) })
        {
            tasks.TaskRefreshes((int)quest, key.Length, key, value);
            tasks.Task0820(new() { MissionID = quest, DictKey = key, DictValue = value });
        }
        tasks.RefreshMissionState(2009, 3, 0);
        tasks.RefreshMissionState(2010, 1, 0);
        foreach (int quest in (int[])[2001, 2002, 2007]) tasks.RefreshMissionState(quest, 1, 1);
        tasks.RunTaskAwarInfo(new() { InfoList = [new() { Type = 7, Num = 37200 }] });
        FuncOpen.Instance.UpdateFuncState(new() { FuncStateList = [new() { FuncID = 34, State = 1 }] });
        WindowCenter.Instance.Open(window, functionOrder: LetterTaskTab);
    }
}

/// <summary>The quest is the first of the list, and two recommendations are available.</summary>
sealed class TaskFeedbackFuncWinShow : WindowShow
{
    public override void Open(string window)
    {
        var model = TaskFeedbackModel.Instance;
        model.taskFeedbackFuncs.Clear();
        model.taskFeedbackFuncs.AddRange([1, 2, 3]);
        TaskFeedbackFuncWin.funcTitle = "Ways to get stronger";
        WindowCenter.Instance.Open(window);
    }
}

sealed class MysteriousMissionWinShow : WindowShow
{
    public override void Open(string window)
    {
        TaskModel.Instance.RefreshMissionState(2007, 1, 0);
        PlayerMainDate.Instance.MysteriousTaskID = 2006;
        WindowCenter.Instance.Open(window);
    }
}
