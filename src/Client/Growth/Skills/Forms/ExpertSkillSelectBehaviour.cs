namespace Vexal.UI;

/// <summary>Shows the levels of the selected expert skill. The player activates the next level or chooses the skill for use.</summary>
public class ExpertSkillSelectBehaviour : Component
{
    const byte ActivateRequest = 0, UseRequest = 1;
    const float ScrollDelaySeconds = 0.5f;

    ExpertSkillCyclicScroll m_CyclicScroll;
    PressButton m_Active, m_Learn;
    UIEffect m_LearnEffect;
    Label m_SkillName;
    int skillId, m_CacheExpertLevel;
    /// <summary>The last skill that was chosen automatically. It prevents endless requests if the server doesn't confirm the choice.</summary>
    (int Skill, int Level) autoChosen;

    static TreasureSkillModel Model => TreasureSkillModel.Instance;

    public void OnShow()
    {
        m_Active.SetListener(OnUseSkill);
        m_Learn.SetListener(OnLearnSkill);
        Model.expertActiveRefresh += ExpertActiveRefresh;
        skillId = Model.selecttExpertSkill;
        DisplayDetail();
    }

    public void OnClose()
    {
        m_CyclicScroll.IfAlive()?.Dispose();
        StopRoutines();
        Model.expertActiveRefresh -= ExpertActiveRefresh;
    }

    void DisplayDetail()
    {
        Model.TryGetExpertActiveLevel(skillId, out m_CacheExpertLevel);
        DisplayButtonState();
        if (SkillConfig.Get(skillId) is not { } row) return;
        m_CyclicScroll.IfAlive()?.Dispose();
        m_CyclicScroll.IfAlive()?.Display(skillId, row.SkillMaxLV);
        if (m_CacheExpertLevel > 1) m_CyclicScroll.IfAlive()?.ScrollToLevel(m_CacheExpertLevel);
        m_SkillName.Write(row.SkillName);
    }

    void DisplayButtonState()
    {
        bool ready = Model.SatisfyActiveExpert(skillId, out int error);
        if (ready) m_LearnEffect.IfAlive()?.Play(); else m_LearnEffect.IfAlive()?.StopImediatly();
        m_Learn.SetActive(error != TreasureSkillModel.AllActivated);
        WriteActivate(m_Learn, error);
        Model.TryGetExpertActiveLevel(skillId, out int activeLevel);
        bool hasSkillInUse = Model.TryGetExpertSkill(Model.selectSkill, out int used);
        m_Active.SetActive(activeLevel > 0 && used != skillId);
        if (hasSkillInUse || activeLevel == 0 || autoChosen == (skillId, activeLevel)) return;
        autoChosen = (skillId, activeLevel);
        OnUseSkill();
    }

    void OnUseSkill()
    {
        if (!Model.TryGetExpertActiveLevel(skillId, out int activeLevel) || activeLevel == 0) return;
        Send(skillId, UseRequest);
        m_Active.SetActive(false);
    }

    static void Send(int skill, byte requestType) =>
        GameNetSystem.Instance.SendInfo(new CA516_tagCMSelectSkillElement { SkillTypeID = (uint)skill, DoType = requestType });

    void OnLearnSkill() => TryActivate(skillId);

    /// <summary>Labels the button with what a press does: it activates the next level, or shows how to get the missing points.</summary>
    internal static void WriteActivate(PressButton? button, int error)
    {
        bool lacksPoints = error == TreasureSkillModel.RootTooLow;
        button.SetCaption(Language.Get(lacksPoints ? "ExpertForm_Lacks" : "ExpertForm_Wake"));
        if (button.IfAlive() is { } live) live.LooksDisabled = lacksPoints;
    }

    /// <summary>Requests activation of the next level. If a condition isn't met, opens a window that explains it and returns false.</summary>
    internal static bool TryActivate(int skill)
    {
        if (Model.SatisfyActiveExpert(skill))
        {
            Send(skill, ActivateRequest);
            return true;
        }
        ExpertSkillActiveRemindWin.skillId = skill;
        WindowCenter.Instance.Open<ExpertSkillActiveRemindWin>();
        return false;
    }

    void ExpertActiveRefresh(int id)
    {
        if (id != skillId) return;
        if (Model.TryGetExpertActiveLevel(id, out int activeLevel) && activeLevel > 1 && m_CacheExpertLevel < activeLevel)
            m_CyclicScroll.IfAlive()?.ScrollToLevel(activeLevel, Waits.Seconds(ScrollDelaySeconds));
        DisplayButtonState();
    }
}
