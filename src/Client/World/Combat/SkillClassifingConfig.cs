/// <summary>Skills sorted by job, function and type.</summary>
public partial class SkillClassifingConfig : TableRow<SkillClassifingConfig>
{
    public int SkillID, SkillTypeID, UseType, FuncType, SkillLV;
}
