public partial class MountModel
{
    /// <summary>A skill that one mount has, and from which level on.</summary>
    public struct MountSkillAndItem { public int SkillID, SkillItem, HorseID, HorseLV; }

    [StandIn("mounts")] public Dictionary<int, MountSkillAndItem> GetMountSkillAndItem { get; } = [];
    [StandIn("mounts")] public int GetSkillUnlockLevel(int skillId) => GetMountSkillAndItem.GetValueOrDefault(skillId).HorseLV;
    /// <summary>All skills with the same effects.</summary>
    [StandIn("mounts")] public bool TryGetHorseSkills(SkillConfig.SkillEffectGroup group, out List<int> skills) { skills = []; return false; }
    [StandIn("mounts")] public bool IsSkillUnlock(int skillId) => false;
    [StandIn("mounts")] public SkillConfig.SkillEffectGroup GetSkillEffectGroup(int skillId) => SkillConfig.GetSkillEffectValue(SkillConfig.Get(skillId));
}
