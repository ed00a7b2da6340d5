namespace Vexal.UI;

public partial class PetModel
{
    /// <summary>Whose skill it is, when it belongs to one of them alone.</summary>
    [StandIn("Growth/Pets")] public bool TryGetPetId(int skillId, out int petId) { petId = 0; return false; }
    [StandIn("Growth/Pets")] public int GetSkillUnlockLevel(int skillId) => 0;
    /// <summary>All skills with the same effects.</summary>
    [StandIn("Growth/Pets")] public bool TryGetPetSkills(SkillConfig.SkillEffectGroup group, out List<int> skills) { skills = []; return false; }
    [StandIn("Growth/Pets")] public bool IsSkillUnlock(int skillId) => false;
    [StandIn("Growth/Pets")] public SkillConfig.SkillEffectGroup GetSkillEffectGroup(int skillId) => SkillConfig.GetSkillEffectValue(SkillConfig.Get(skillId));
}
