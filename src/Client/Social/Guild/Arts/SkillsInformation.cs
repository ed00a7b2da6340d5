/// <summary>One of the guild's arts as the hero has learned it.</summary>
public class SkillsInformation
{
    public int id;
    /// <summary>Its row of that level in the table of arts.</summary>
    public int SkillID;
    /// <summary>0 = not learned.</summary>
    public int SkillLV;
}
