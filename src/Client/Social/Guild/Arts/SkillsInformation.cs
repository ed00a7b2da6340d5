/// <summary>A guild skill of the hero.</summary>
public class SkillsInformation
{
    public int id;
    /// <summary>Id of the row for this skill and level.</summary>
    public int SkillID;
    /// <summary>0 if the skill is not learned.</summary>
    public int SkillLV;
}
