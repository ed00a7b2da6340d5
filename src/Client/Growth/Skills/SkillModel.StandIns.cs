namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class SkillModel
{
    [StandIn("skills")] public void UpdateEquipPassSkills(HB406_tagMCPassiveSet record) { }
    [StandIn("skills")] public void UpdateEquipPassPage(HB407_tagMCPassivePage record) { }
    [StandIn("skills")] public void UpdateEquipPassSkill(HB408_tagMCPassiveSetAnswer record) { }
}
