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
        if (TreasureSkills.TryGetSkill(row.SkillTypeID, out var treasureSkill))
        {
            level = treasureSkill.level;
            if (m_LevelRedpoint.IfAlive() is { } dot) dot.redpointId = treasureSkill.levelUpRedpoint.id;
        }
        bool canLevelUp = treasureSkill is not null && level > 0 && level < treasureSkill.maxLevel;
        ShowNumbers(row, treasureSkill?.GetSkillConfig(level) ?? row, canLevelUp ? treasureSkill!.GetSkillConfig(level + 1) : null,
            isHighestLevel: level > 0 && !canLevelUp);
        m_LevelUp.SetActive(canLevelUp);
        m_SkillLevel.Write(SkillTexts.GetLevelText(level));
    }

    /// <summary>Shows the skill's damage and range, the damage at the next level, and the upgrade's cost.</summary>
    void ShowNumbers(SkillConfig row, SkillConfig now, SkillConfig? next, bool isHighestLevel)
    {
        const float step = 0.5f;
        int damage = SkillTexts.GetDamage(now);
        m_Damage.Write(damage == 0 ? Language.Get("Skill_None") : next is null ? $"{damage}%" : $"{damage}% → {SkillTexts.GetDamage(next)}%");
        m_Reach.Write(Language.Get("Skill_Metres", (row.AtkDist * step).ToString("0.#")));
        // A press opens the window for upgrading, which also says where to get the item.
        m_LevelUp.LooksDisabled = next is { ExAttr5: > 0 } && PackModel.Instance.GetItemCountByID(PackType.Item, next.ExAttr4) < next.ExAttr5;
        m_NextPrice.Write(next is { ExAttr5: > 0 } && ItemConfig.Get(next.ExAttr4) is { } item
            ? $"{item.ItemName} {DescribeOwned(item.ID, next.ExAttr5)} / {next.ExAttr5}" : Language.Get(isHighestLevel ? "TalentHighestLevel" : "Skill_None"));

        static string DescribeOwned(int item, int needed)
        {
            int owned = PackModel.Instance.GetItemCountByID(PackType.Item, item);
            return UIHelper.AppendColor(owned < needed ? TextColType.Red : TextColType.Green, $"{owned}", true);
        }
    }

    /// <summary>If the player comes from an achievement for using a skill, turns to the page with that skill.</summary>
    void GuideToSkill()
    {
        if (SuccessConfig.Get(AchievementGoto.guideAchievementId) is not { Type: UseSkillAchievement } row) return;
        AchievementGoto.guideAchievementId = 0;
        int skill = SkillConfig.FindSkillByJob(row.Condition, PlayerDatas.Instance.baseData.Job);
        int skillIndex = skillListAct.FindIndex(id => SkillConfig.Get(id)?.SkillTypeID == skill);
        if (skill == 0 || skillIndex < 0) return;
        highlightedSkill = skillListAct[skillIndex];
        if (skillIndex / SkillModel.ACT_SKILL_NUM == 1) FlipPage(static list => list.FlipRight());
        Model.presentSltSkillID = skillListAct[skillIndex];
        Model.RefreshSltSkill();
        SysNotifyMgr.Instance.ShowTip("Achievement_109");
    }
}
