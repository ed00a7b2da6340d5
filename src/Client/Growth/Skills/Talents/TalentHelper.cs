/// <summary>Reads two conditions that a skill row stores packed in one number each. Without a row there is no condition.</summary>
public static class TalentHelper
{
    const int SeriesFactor = 10000, PropertyFactor = 100000;

    /// <summary>Series and number of points that must already be spent in it.</summary>
    public static int RequireTalentSeries(SkillConfig? row) => (row?.LearnSkillPointReq ?? 0) / SeriesFactor;
    public static int RequireTalentSeriesPoint(SkillConfig? row) => (row?.LearnSkillPointReq ?? 0) % SeriesFactor;

    /// <summary>Attribute of the hero and the minimum value.</summary>
    public static int RequireProperty(SkillConfig? row) => (row?.StateSkillLV ?? 0) / PropertyFactor;
    public static int RequirePropertyValue(SkillConfig? row) => (row?.StateSkillLV ?? 0) % PropertyFactor;
}
