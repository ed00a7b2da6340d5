using System.Collections;

namespace Vexal.UI;

// The hero goes on with his quest by himself where the server says so, and wherever the player sends him.
public partial class TaskModel : IPlayerLoginOk
{
    /// <summary>Quests that came with the login wait for their player.</summary>
    bool isServerPrepare;

    public void OnPlayerLoginOk() => isServerPrepare = true;

    void AutotaskingPrecedence(int questId)
    {
        if (isServerPrepare && ReplaceDic.GetValueOrDefault(questId)?.GetValueOrDefault("continue") == 1) AutomaticTripToTask(questId);
    }

    /// <summary>As soon as he has ended his blow and looked around.</summary>
    public void AutomaticTripToTask(int questId)
    {
        if (GetQuestState(questId) is not (Runs or CanBeHandedIn)) return;
        PlayerDatas.Instance.hero?.Behaviour.StopHandupAI();
        VexalGame.Instance.StartRoutine(Wait());

        IEnumerator Wait()
        {
            while (PlayerDatas.Instance.hero is { SkillMgr.CurCastSkill.SkillCompelete: false }) yield return null;
            yield return Waits.Seconds(0.5f);
            if (PlayerDatas.Instance.hero is { ActorInfo.serverDie: false } && !GA_Hero.s_MapSwitching && !UserInputHandler.isTouched) TaskMove(questId);
        }
    }

    /// <summary>Walks the way that the quest's text links to.</summary>
    public void TaskMove(int questId)
    {
        if (!TryGetTaskData(questId, out var task) || NewBieCenter.Instance.inGuiding || TASKINFOConfig.Get(task.InforList) is not { } text) return;
        HrefAnalysis.ExcuteHrefEvent(TaskAllocation.Instance.GetTaskInfo(text.show_writing, questId), 0, true);
    }
}
