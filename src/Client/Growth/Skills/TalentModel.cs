namespace Vexal.UI;

/// <summary>The points that the hero has put into his talents.</summary>
public partial class TalentModel : Model
{
    [StandIn("talents")] public void UpdateTalentSkill(int oldSkillId, int newSkillId) { }
    [StandIn("talents")] public void DeleteTalentSkill(int skillId) { }
}
