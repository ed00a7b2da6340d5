namespace Vexal.UI;

/// <summary>One expert skill of the selected skill. An expert skill is a variant of a main skill, and only one can be in use.</summary>
public class SkillExpertBehaviour : Component
{
    ImageEx m_Bottom, m_Icon, m_ReikiBottom;
    Label m_SkillName, m_Active;
    UIEffect? ActiveEffect;
    Picture? SelectImg;
    RedpointBehaviour m_Redpoint;
    PressButton m_Select;

    public int skillId { get; private set; }
    public bool isUnlock { get; private set; }

    static TreasureSkillModel Model => TreasureSkillModel.Instance;
    static ReikiRootModel Roots => ReikiRootModel.Instance;

    public void Display(int skill, int level)
    {
        (skillId, isUnlock) = (skill, level > 0);
        if (SkillConfig.Get(skill) is not { } row) return;
        m_Icon.SetSprite(PlayerDatas.Instance.baseData.LV < GetLimitLV() ? "UnKnowIcon" : row.IconName);
        m_SkillName.Write(isUnlock ? $"{row.SkillName}\n{GetLevelName(level)}" : row.SkillName);
        m_ReikiBottom.SetSprite($"XT_LGDT_{TalentHelper.RequireProperty(row)}");
        bool used = Model.TryGetExpertSkill(Model.selectSkill, out int chosen) && chosen == skill;
        ActiveEffect.IfAlive()?.Stop();
        m_Active.SetActive(used);
        if (used) ActiveEffect.IfAlive()?.Play();
        SelectImg.SetActive(skill == Model.selecttExpertSkill);
        foreach (var image in new[] { m_Bottom, m_Icon, m_ReikiBottom }) if (image.IfAlive() is { } live) live.gray = !isUnlock;
        if (m_Redpoint.IfAlive() is { } dot && Model.TryGetPotential(skill, out var expertSkill)) dot.redpointId = expertSkill.activeRedpoint.id;
        m_Select.SetListener(OnSelect);
    }

    internal static string GetLevelName(int level) => Language.Get("ExpertSkillLV", Language.Get($"Num_CHS_{level}"));

    /// <summary>Hero level from which the player can select this expert skill. It is 1 if the neighbouring reiki roots have enough points.</summary>
    public int GetLimitLV() => Roots.IsSatisfyReikiRootCondition(TalentHelper.RequireProperty(SkillConfig.Get(skillId)), out int condition) ? 1
        : condition == 1 ? Roots.resetReikiLimitLevel : Roots.afterReikiRootLimitLevel;

    void OnSelect()
    {
        if (PlayerDatas.Instance.baseData.LV >= GetLimitLV()) Model.selecttExpertSkill = skillId;
        else SysNotifyMgr.Instance.ShowTip("RuneSpecialHoleLevelError", GetLimitLV());
    }
}
