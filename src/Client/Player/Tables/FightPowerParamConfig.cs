using System.Reflection;

/// <summary>What one point of an attribute counts for at a level. The columns are named as the attributes in the formula.</summary>
public partial class FightPowerParamConfig : TableRow<FightPowerParamConfig>
{
    public int LV;
    public int Hit, Miss, IgnoreDefRate, DamChanceDef, FaintRate, SuperHitRateReduce, SuperHitRate, LuckyHitRate, LuckyHitRateReduce;
    public int SkillAtkRate, SkillAtkRateReduce, FinalHurtPer, FinalHurtReducePer, DamagePerPVP, DamagePerPVPReduce, NPCHurtAddPer;
    public int NormalHurtPer, FabaoHurtPer, DamBackPer, IgnoreDefRateReduce, FaintDefRate, AtkSpeedParameter;
    public int JobAHurtAddPer, JobBHurtAddPer, JobCHurtAddPer, JobAAtkReducePer, JobBAtkReducePer, JobCAtkReducePer;

    static readonly Dictionary<string, FieldInfo> weights = typeof(FightPowerParamConfig).GetFields(BindingFlags.Instance | BindingFlags.Public)
        .Where(field => field.Name != nameof(LV)).ToDictionary(field => field.Name);

    /// <summary>0 for a name without a column.</summary>
    public int GetWeight(string parameter) => weights.TryGetValue(parameter, out var column) ? (int)column.GetValue(this)! : 0;
}
