/// <summary>The talents: where each stands in the ways of its job.</summary>
public class TalentConfig : TableRow<TalentConfig>
{
    /// <summary>The first level of its skill.</summary>
    public int skillId;
    public int type, series, order;
}
