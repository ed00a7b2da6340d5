public partial class MountModel
{
    /// <summary>A skill that one mount has, and from which level on.</summary>
    public struct MountSkillAndItem { public int SkillID, SkillItem, HorseID, HorseLV; }

    [StandIn("Growth/Mounts")] public Dictionary<int, MountSkillAndItem> GetMountSkillAndItem { get; } = [];
    [StandIn("Growth/Mounts")] public int GetSkillUnlockLevel(int skillId) => GetMountSkillAndItem.GetValueOrDefault(skillId).HorseLV;
    /// <summary>All skills with the same effects.</summary>
    [StandIn("Growth/Mounts")] public bool TryGetHorseSkills(SkillConfig.SkillEffectGroup group, out List<int> skills) { skills = []; return false; }
    [StandIn("Growth/Mounts")] public bool IsSkillUnlock(int skillId) => false;
    [StandIn("Growth/Mounts")] public SkillConfig.SkillEffectGroup GetSkillEffectGroup(int skillId) => SkillConfig.GetSkillEffectValue(SkillConfig.Get(skillId));
}
