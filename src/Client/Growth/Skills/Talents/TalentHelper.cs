/// <summary>Reads two conditions that a skill row stores packed in one number each. Without a row there is no condition.</summary>
public static class TalentHelper
{
    const int SeriesFactor = 10000, PropertyFactor = 100000;

    /// <summary>The series in which points must already be spent.</summary>
    public static int RequireTalentSeries(SkillConfig? row) => (row?.LearnSkillPointReq ?? 0) / SeriesFactor;
    /// <summary>The number of points that must already be spent in the required series.</summary>
    public static int RequireTalentSeriesPoint(SkillConfig? row) => (row?.LearnSkillPointReq ?? 0) % SeriesFactor;

    /// <summary>The hero's attribute that the skill requires.</summary>
    public static int RequireProperty(SkillConfig? row) => (row?.StateSkillLV ?? 0) / PropertyFactor;
    /// <summary>The minimum value of the required attribute.</summary>
    public static int RequirePropertyValue(SkillConfig? row) => (row?.StateSkillLV ?? 0) % PropertyFactor;
}
