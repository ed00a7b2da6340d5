namespace Vexal.UI;

/// <summary>Names of the sources of skills.</summary>
static class SkillSource
{
    static TreasureModel Treasures => TreasureModel.Instance;

    /// <summary>Name of the treasure that brings the skill, or the skill's own name if there is none.</summary>
    internal static string GetSourceName(int skill) =>
        Treasures.GetTreasureBySkillId(skill) is > 0 and var treasure ? TreasureModel.GetName(treasure) : SkillConfig.Get(skill)?.SkillName ?? "";
}
