/// <summary>Which expert forms a skill has, and from which level on the hero may wake each.</summary>
public class TreasureSkillConfig : TableRow<TreasureSkillConfig>
{
    /// <summary>The form, and the skill that it changes: both by their first level.</summary>
    public int id, limitSkillId;
    public int limitLevel;
}
