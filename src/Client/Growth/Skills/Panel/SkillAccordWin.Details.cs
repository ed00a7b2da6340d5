namespace Vexal.UI;

// Details of the selected skill, and the button for upgrading it.
public partial class SkillAccordWin
{
    const int UseSkillAchievement = 109, SkillGuideEffect = 3;
    /// <summary>Skill from an achievement. Its cell is highlighted as soon as it becomes visible.</summary>
    int highlightedSkill;

    void OnUpdateSltSkillInfo()
    {
        var row = SkillConfig.Get(Model.presentSltSkillID);
        m_ContainerSkillDetails.SetActive(row is not null);
        m_ContainerUnselect.SetActive(row is null);
        if (row is null) return;
        SkillTexts.Show(row, m_SkillIcon, m_SkillNameTxt, m_TreasureNameTxt, m_SkillDescTxt, m_SkillCoolDownTxt);
        int level = 0;
        if (TreasureSkills.TryGetSkill(row.SkillTypeID, out var raised))
        {
            level = raised.level;
            if (m_LevelRedpoint.OrNullIfDestroyed() is { } dot) dot.redpointId = raised.levelUpRedpoint.id;
        }
        bool rises = raised is not null && level > 0 && level < raised.maxLevel;
        ShowNumbers(row, raised?.GetSkillConfig(level) ?? row, rises ? raised!.GetSkillConfig(level + 1) : null);
        m_LevelUp.SetActive(raised is not null && level > 0 && level < raised.maxLevel);
        m_SkillLevel.Write(Language.Get("SkillActLevel", level < 1 ? Language.Get("TreasureSkilllock") : level));
    }

    /// <summary>Shows the skill's damage and range, the damage at the next level, and the upgrade's cost.</summary>
    void ShowNumbers(SkillConfig row, SkillConfig now, SkillConfig? next)
    {
        const float step = 0.5f;
        int hits = SkillTexts.GetDamage(now);
        m_Damage.Write(hits == 0 ? Language.Get("Skill_None") : next is null ? $"{hits}%" : $"{hits}% → {SkillTexts.GetDamage(next)}%");
        m_Reach.Write(Language.Get("Skill_Metres", (row.AtkDist * step).ToString("0.#")));
        m_NextPrice.Write(next is { ExAttr5: > 0 } && ItemConfig.Get(next.ExAttr4) is { } page
            ? $"{next.ExAttr5} × {page.ItemName}" : Language.Get("Skill_None"));
    }

    /// <summary>If the player comes from an achievement for using a skill, turns to the page with that skill.</summary>
    void GuideToSkill()
    {
        if (SuccessConfig.Get(AchievementGoto.guideAchievementId) is not { Type: UseSkillAchievement } row) return;
        AchievementGoto.guideAchievementId = 0;
        int skill = SkillConfig.FindSkillByJob(row.Condition, PlayerDatas.Instance.baseData.Job);
        int at = skillListAct.FindIndex(id => SkillConfig.Get(id)?.SkillTypeID == skill);
        if (skill == 0 || at < 0) return;
        highlightedSkill = skillListAct[at];
        if (at / SkillModel.ACT_SKILL_NUM == 1) FlipPage(static list => list.FlipRight());
        Model.presentSltSkillID = skillListAct[at];
        Model.RefreshSltSkill();
        SysNotifyMgr.Instance.ShowTip("Achievement_109");
    }
}
