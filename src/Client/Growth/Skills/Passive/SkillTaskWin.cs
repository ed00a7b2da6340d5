namespace Vexal.UI;

/// <summary>A quest that unlocks a slot for a passive skill, with its goal and the price for completing it at once.</summary>
public class SkillTaskWin : Window
{
    RichText m_Condition;
    Label m_Reward, m_Price;
    ImageEx m_Slot;
    PressButton? m_GotoSkill, m_OpenNow, m_Goto;

    static PlayerMainDate MainData => PlayerMainDate.Instance;
    static int QuestId => MainData.TaskSkillID;
    static int QuestIndex => MainData.TaskId_Skill.IndexOf(QuestId);
    static int Hole => MainData.SkillIndex.ElementAtOrDefault(QuestIndex) + 1;
    static int Price => MainData.NeedFairyJade.ElementAtOrDefault(QuestIndex);

    protected override void AddListeners()
    {
        m_GotoSkill.AddListener(GotoSkill);
        m_OpenNow.AddListener(BuyUnlock);
        m_Goto.AddListener(Goto);
        ListenWhileOpen(typeof(TaskModel), nameof(TaskModel.Event_TaskRefreshes), (Action<int>)OnQuestChanged);
        ListenWhileOpen(typeof(TaskModel), nameof(TaskModel.Event_TaskToDelete), (Action<int>)OnQuestChanged);
        ListenWhileOpen(typeof(TaskModel), nameof(TaskModel.Event_TaskInformation),
            (Action<int, Dictionary<int, Dictionary<string, string>>>)((quest, _) => { if (quest == QuestId) ShowQuest(); }));
    }

    protected override void OnPreOpen() => ShowQuest();

    /// <summary>The hero goes on fighting behind the window. When the quest is done, there is nothing left to pay for.</summary>
    void OnQuestChanged(int quest)
    {
        if (quest != QuestId) return;
        if (TaskModel.Instance.IsInProgress(quest)) ShowQuest(); else Close();
    }

    void ShowQuest()
    {
        if (!TaskModel.Instance.TryGetTaskData(QuestId, out var task)) return;
        if (TASKINFOConfig.Get(task.InforList) is { } row && m_Condition.IfAlive() is { } text)
        {
            text.Text = row.show_writing;
            if (TaskModel.Instance._DicTaskInformation.TryGetValue(QuestId, out var values)) text.SetReplaceInfo(values);
        }
        if (QuestIndex < 0) return;
        m_Reward.Write(Language.Get("PassiveSkillTask1", Hole));
        m_Slot.SetSprite($"Slot_{Hole}");
        m_OpenNow.SetActive(Price > 0);
        m_Price.Write(Price > 0 ? Language.Get("PassiveSkillTask2", Price) : "");
    }

    void GotoSkill()
    {
        if (QuestIndex >= 0) MainData.Skill_Index = Hole;
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.SkillFunc2);
    }

    static void BuyUnlock() => TaskAllocation.Instance.SkillTask(QuestId);

    void Goto()
    {
        WindowCenter.Instance.Close<SkillTaskWin>();
        if (m_Condition.IfAlive() is { } text) TaskModel.Instance.FollowLink(QuestId, () => text.ExcuteHref(0, 0));
    }
}
