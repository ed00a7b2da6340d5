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

    /// <summary>The fight power that attributes are worth. The windows and the server calculate it with the same formula.</summary>
    /// <param name="level">Row for the hero's level.</param>
    internal static int GetFightPower(string? formula, FightPowerParamConfig? level,
        IEnumerable<(PlayerPropertyConfig? Property, int Value)> attributes)
    {
        var equation = new Equation();
        foreach (var (property, value) in attributes) if (property is not null) Add(equation, level, property, value);
        return equation.Eval<int>(formula);
    }

    static void Add(Equation equation, FightPowerParamConfig? level, PlayerPropertyConfig property, int value)
    {
        switch ((PropertyType)property.ID)
        {
            case PropertyType.PetHurt:
                equation.AddKeyValue("PetMinAtk", value);
                equation.AddKeyValue("PetMaxAtk", value);
                break;
            case PropertyType.ATK:
                equation.AddKeyValue("MinAtk", value);
                equation.AddKeyValue("MaxAtk", value);
                break;
            case PropertyType.ATKSPEED:
                equation.AddKeyValue(nameof(AtkSpeedParameter), level?.AtkSpeedParameter ?? 0);
                equation.AddKeyValue(property.Parameter, value);
                break;
            default:
                int weight = level?.GetWeight(property.Parameter) ?? 0;
                equation.AddKeyValue(property.Parameter, weight == 0 ? value : (long)value * weight);
                break;
        }
    }
}
