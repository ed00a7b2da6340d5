namespace Vexal.UI;

public partial class PetModel
{
    /// <summary>Whose skill it is, when it belongs to one of them alone.</summary>
    [StandIn("pets")] public bool TryGetPetId(int skillId, out int petId) { petId = 0; return false; }
    [StandIn("pets")] public int GetSkillUnlockLevel(int skillId) => 0;
    /// <summary>All skills with the same effects.</summary>
    [StandIn("pets")] public bool TryGetPetSkills(SkillConfig.SkillEffectGroup group, out List<int> skills) { skills = []; return false; }
    [StandIn("pets")] public bool IsSkillUnlock(int skillId) => false;
    [StandIn("pets")] public SkillConfig.SkillEffectGroup GetSkillEffectGroup(int skillId) => SkillConfig.GetSkillEffectValue(SkillConfig.Get(skillId));
}
