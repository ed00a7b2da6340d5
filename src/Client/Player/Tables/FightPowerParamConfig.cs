using System.Reflection;

/// <summary>Fight power for one point of each attribute at a hero level. The columns have the names of the variables in the formula.</summary>
public partial class FightPowerParamConfig : TableRow<FightPowerParamConfig>
{
    public int LV;
    public int Hit, Miss, IgnoreDefRate, DamChanceDef, FaintRate, SuperHitRateReduce, SuperHitRate, LuckyHitRate, LuckyHitRateReduce;
    public int SkillAtkRate, SkillAtkRateReduce, FinalHurtPer, FinalHurtReducePer, DamagePerPVP, DamagePerPVPReduce, NPCHurtAddPer;
    public int NormalHurtPer, FabaoHurtPer, DamBackPer, IgnoreDefRateReduce, FaintDefRate, AtkSpeedParameter;
    public int JobAHurtAddPer, JobBHurtAddPer, JobCHurtAddPer, JobAAtkReducePer, JobBAtkReducePer, JobCAtkReducePer;

    static readonly Dictionary<string, FieldInfo> columns = typeof(FightPowerParamConfig).GetFields(BindingFlags.Instance | BindingFlags.Public)
        .Where(field => field.Name != nameof(LV)).ToDictionary(field => field.Name);

    /// <summary>0 if no column has this name.</summary>
    public int GetWeight(string parameter) => columns.TryGetValue(parameter, out var column) ? (int)column.GetValue(this)! : 0;
}
