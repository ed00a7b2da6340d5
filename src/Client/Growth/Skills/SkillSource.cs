namespace Vexal.UI;

/// <summary>Where a skill comes from, in words.</summary>
static class SkillSource
{
    static TreasureModel Treasures => TreasureModel.Instance;

    /// <summary>The treasure that brings it, else the skill's own name.</summary>
    internal static string NameOf(int skill) =>
        Treasures.GetTreasureBySkillId(skill) is > 0 and var treasure ? TreasureModel.NameOf(treasure) : SkillConfig.Get(skill)?.SkillName ?? "";
}
