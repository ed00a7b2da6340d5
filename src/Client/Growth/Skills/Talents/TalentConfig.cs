/// <summary>Position of a talent in the talent trees of its job.</summary>
public class TalentConfig : TableRow<TalentConfig>
{
    /// <summary>Skill id of the talent's first level.</summary>
    public int skillId;
    public int type, series, order;
}
