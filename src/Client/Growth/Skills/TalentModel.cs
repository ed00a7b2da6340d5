namespace Vexal.UI;

/// <summary>The points that the hero has put into his talents.</summary>
public partial class TalentModel : Model
{
    public void UpdateTalentSkill(int oldSkillId, int newSkillId) { }
    public void DeleteTalentSkill(int skillId) { }
}
