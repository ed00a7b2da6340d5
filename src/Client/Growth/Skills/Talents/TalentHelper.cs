/// <summary>Two demands that a skill row carries packed in one number each. Without a row nothing is asked.</summary>
public static class TalentHelper
{
    const int Points = 10000, Values = 100000;

    /// <summary>So many points must already lie in that way.</summary>
    public static int RequireTalentSeries(SkillConfig? row) => (row?.LearnSkillPointReq ?? 0) / Points;
    public static int RequireTalentSeriesPoint(SkillConfig? row) => (row?.LearnSkillPointReq ?? 0) % Points;

    /// <summary>The hero's attribute must be that great.</summary>
    public static int RequireProperty(SkillConfig? row) => (row?.StateSkillLV ?? 0) / Values;
    public static int RequirePropertyValue(SkillConfig? row) => (row?.StateSkillLV ?? 0) % Values;
}
