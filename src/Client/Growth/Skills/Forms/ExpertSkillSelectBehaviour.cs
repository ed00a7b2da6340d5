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
        m_CyclicScroll.OrNullIfDestroyed()?.Dispose();
        StopRoutines();
        Model.expertActiveRefresh -= ExpertActiveRefresh;
    }

    void DisplayDetail()
    {
        Model.TryGetExpertActiveLevel(skillId, out m_CacheExpertLevel);
        DisplayButtonState();
        if (SkillConfig.Get(skillId) is not { } row) return;
        m_CyclicScroll.OrNullIfDestroyed()?.Dispose();
        m_CyclicScroll.OrNullIfDestroyed()?.Display(skillId, row.SkillMaxLV);
        if (m_CacheExpertLevel > 1) m_CyclicScroll.OrNullIfDestroyed()?.ScrollToLevel(m_CacheExpertLevel);
        m_SkillName.Write(row.SkillName);
    }

    void DisplayButtonState()
    {
        bool ready = Model.SatisfyActiveExpert(skillId, out int error);
        if (ready) m_LearnEffect.OrNullIfDestroyed()?.Play(); else m_LearnEffect.OrNullIfDestroyed()?.StopImediatly();
        m_Learn.SetActive(error != TreasureSkillModel.AllActivated);
        Model.TryGetExpertActiveLevel(skillId, out int woken);
        bool any = Model.TryGetExpertSkill(Model.selectSkill, out int used);
        m_Active.SetActive(woken > 0 && used != skillId);
        if (any || woken == 0 || autoChosen == (skillId, woken)) return;
        autoChosen = (skillId, woken);
        OnUseSkill();
    }

    void OnUseSkill()
    {
        if (!Model.TryGetExpertActiveLevel(skillId, out int woken) || woken == 0) return;
        Send(skillId, UseRequest);
        m_Active.SetActive(false);
    }

    static void Send(int skill, byte what) =>
        GameNetSystem.Instance.SendInfo(new CA516_tagCMSelectSkillElement { SkillTypeID = (uint)skill, DoType = what });

    void OnLearnSkill() => TryActivate(skillId);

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
        if (Model.TryGetExpertActiveLevel(id, out int woken) && woken > 1 && m_CacheExpertLevel < woken)
            m_CyclicScroll.OrNullIfDestroyed()?.ScrollToLevel(woken, Waits.Seconds(ScrollDelaySeconds));
        DisplayButtonState();
    }
}
