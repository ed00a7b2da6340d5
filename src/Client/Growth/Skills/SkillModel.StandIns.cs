namespace Vexal.UI;

public partial class SkillModel
{
    /// <summary>The player has laid out his skills anew.</summary>
    [StandIn("pages of skills")] public static event Action? onSkillMatchPageUpdate { add => PlayerSkillDatas.OnQuickSkillRefresh += value; remove => PlayerSkillDatas.OnQuickSkillRefresh -= value; }
    /// <summary>The skills that the hero uses by himself, in their order.</summary>
    [StandIn("pages of skills")]
    public List<int>? GetSkillMatchs() => [.. PlayerDatas.Instance.skill.GetQuickSkills().Values.OfType<PlayerSkillData>().Select(skill => skill.typeID)];
    [StandIn("the skill of the treasure")]
    public bool AutoUseXp() => QuickSetting.Instance.GetQuickSettingBool(QuickSetting.QuickSettingType.AutoUseXp, 0, true);

    [StandIn("skills")] public void UpdateEquipPassSkills(HB406_tagMCPassiveSet record) { }
    [StandIn("skills")] public void UpdateEquipPassPage(HB407_tagMCPassivePage record) { }
    [StandIn("skills")] public void UpdateEquipPassSkill(HB408_tagMCPassiveSetAnswer record) { }
}
