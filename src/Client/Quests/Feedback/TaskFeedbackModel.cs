using System.Collections;
using Kind = Vexal.UI.TaskFeedbackType;

namespace Vexal.UI;

/// <summary>
/// Quests with a requirement such as fight power, items or a guild. If the hero meets it, the quest goes on. Otherwise a window shows what would
/// help.
/// </summary>
public partial class TaskFeedbackModel : Model
{
    const int UnusedType = 100, QuestWithoutMainInterface = 3110;

    /// <summary>Position of the player's last click on a quest.</summary>
    public static Vector3 s_ClickPosition;

    readonly Dictionary<int, TaskFeedback> m_TaskFeedbacks = [];
    /// <summary>Ids of the features that would help with the quest. The window lists them.</summary>
    public readonly List<int> taskFeedbackFuncs = [];

    static TaskModel Tasks => TaskModel.Instance;

    public override void Init()
    {
        foreach (var row in TaskFeedbackConfig.GetValues())
            if (row.type != UnusedType) WindowCenter.Guard($"TaskFeedback {row.taskId}", () => m_TaskFeedbacks[row.taskId] = TaskFeedback.Parse(row));
    }

    public bool TryGetTaskFeedback(int questId, out TaskFeedback feedback) => m_TaskFeedbacks.TryGetValue(questId, out feedback);

    public void ExecuteTaskFeedback(int questId)
    {
        if (NewBieCenter.Instance.inGuiding || questId != QuestWithoutMainInterface && !WindowCenter.Instance.IsOpen<MainInterfaceWin>()) return;
        if (!TryGetTaskFeedback(questId, out var feedback) || TaskFeedbackConfig.Get(questId) is not { } row || !Enum.IsDefined(feedback.type))
            return;
        if (feedback.type == Kind.OnekeyHangUp) OnekeyHangUp();
        else if (IsSatisfyCondition(feedback, out int missingIndex)) ExecuteSuccFeedback(row);
        else ShowHelp(feedback, row, missingIndex);
    }

    void ShowHelp(TaskFeedback feedback, TaskFeedbackConfig row, int missingIndex)
    {
        if (feedback.type == Kind.SideTask) missingIndex = feedback.IndexOfSideTasks(missingIndex);
        if (row.remind.Length > 0) SysNotifyMgr.Instance.ShowTip(row.remind[Math.Min(missingIndex, row.remind.Length - 1)]);
        if (feedback.failFuns is not { Length: > 0 } groups) return;
        if (feedback.type == Kind.FightPowerSideTask)
        {
            IsSatisfySideTask(feedback.sideTasks, out int activeQuest);
            missingIndex = feedback.IndexOfSideTasks(activeQuest);
        }
        int group = Math.Min(missingIndex, groups.Length - 1);
        if (!TryGetSatisfyConditionFuncs(groups[group], out var functionIds)) return;
        taskFeedbackFuncs.Clear();
        taskFeedbackFuncs.AddRange(row.onlyOneFunc.ElementAtOrDefault(group) == 1 ? functionIds.Take(1) : functionIds);
        TaskFeedbackFuncWin.funcTitle = row.funcTitles.ElementAtOrDefault(group) ?? "";
        WindowCenter.Instance.Open<TaskFeedbackFuncWin>();
    }

    static void ExecuteSuccFeedback(TaskFeedbackConfig row)
    {
        if (row.succGuide != 0 && !NewBieCenter.Instance.IsGuideCompleted(row.succGuide)) ExecuteGuide(row.succGuide);
        else if (row.jump != 0) WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)row.jump);
    }

    static void ExecuteGuide(int guide)
    {
        const int hint = 2;
        if (GuideConfig.Get(guide) is not { } row) { DebugEx.LogFormat("引导<color=#ff0000>{0}</color>未添加", guide); return; }
        var hints = FunctionalGuideCenter.Instance;
        if (row.Type != hint) NewBieCenter.Instance.StartNewBieGuide(guide);
        else if (!hints.ExistUnderwayGuide(guide)) hints.StartGuide(guide);
        else
        {
            hints.RemoveGuide(guide);
            NewBieCenter.Instance.ResetGuide(guide);
            VexalGame.Instance.StartRoutine(RestartNextFrame());
        }

        IEnumerator RestartNextFrame()
        {
            yield return null;
            hints.StartGuide(guide);
        }
    }

    /// <summary>Sends the hero to the recommended hunting ground.</summary>
    public void OnekeyHangUp()
    {
        if (MapEventPointConfig.Get(MapModel.Instance.GetRecommendHangPoint()) is not { } huntingGround) return;
        MapTransferUtility.Instance.MissionFlyTo(MapUtility.GetMapId(huntingGround.DataMapID, huntingGround.LineId), huntingGround.NPCID,
            MapTransferType.WorldTransport);
        HeroControl.Instance.ResumeQuests();
    }
}
