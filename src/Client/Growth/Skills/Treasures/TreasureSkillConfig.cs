/// <summary>Assigns expert skills to main skills, with the hero level for activating them.</summary>
public class TreasureSkillConfig : TableRow<TreasureSkillConfig>
{
    /// <summary>Ids of the expert skill and of the main skill, each of the first level.</summary>
    public int id, limitSkillId;
    public int limitLevel;
}
