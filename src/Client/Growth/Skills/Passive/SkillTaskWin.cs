namespace Vexal.UI;

/// <summary>A quest that unlocks a slot for a passive skill, with its goal and the price for completing it at once.</summary>
public class SkillTaskWin : Window
{
    RichText m_Condition;
    Label m_Reward, m_Price;
    ImageEx m_Slot;
    PressButton? m_GotoSkill, m_OpenNow, m_Goto;

    static PlayerMainDate Shared => PlayerMainDate.Instance;
    static int Quest => Shared.TaskSkillID;
    static int Place => Shared.TaskId_Skill.IndexOf(Quest);
    static int Hole => Shared.SkillIndex.ElementAtOrDefault(Place) + 1;
    static int Price => Shared.NeedFairyJade.ElementAtOrDefault(Place);

    protected override void AddListeners()
    {
        m_GotoSkill.AddListener(GotoSkill);
        m_OpenNow.AddListener(OpenNow);
        m_Goto.AddListener(Goto);
    }

    protected override void OnPreOpen()
    {
        if (!TaskModel.Instance.TryGetTaskData(Quest, out var task)) return;
        if (TASKINFOConfig.Get(task.InforList) is { } row && m_Condition.Live() is { } text)
        {
            text.Text = row.show_writing;
            if (TaskModel.Instance._DicTaskInformation.TryGetValue(Quest, out var values)) text.SetReplaceInfo(values);
        }
        if (Place < 0) return;
        m_Reward.Write(Language.Get("PassiveSkillTask1", Hole));
        m_Slot.SetSprite($"Slot_{Hole}");
        m_OpenNow.SetActive(Price > 0);
        m_Price.Write(Price > 0 ? Language.Get("PassiveSkillTask2", Price) : "");
    }

    void GotoSkill()
    {
        if (Place >= 0) Shared.Skill_Index = Hole;
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.SkillFunc2);
    }

    static void OpenNow() => TaskAllocation.Instance.SkillTask(Quest);

    void Goto()
    {
        WindowCenter.Instance.Close<SkillTaskWin>();
        m_Condition.Live()?.ExcuteHref(0, 0);
    }
}
