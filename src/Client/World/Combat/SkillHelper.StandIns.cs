public partial class SkillHelper
{
    [StandIn("skills of experts")] public bool TryGetExpertSkillEvByMainSkillID(int mainSkillId, int evID, out EffectValue ev) { ev = default; return false; }
    /// <summary>Those that change this one.</summary>
    [StandIn("skills that change others")] public List<SkillInfo> GetSpSkill(int skillID) => [];
}
