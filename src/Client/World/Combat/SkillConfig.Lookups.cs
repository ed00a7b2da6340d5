/// <summary>Finds skills by job, function and type. The order is that of the classification table.</summary>
public partial class SkillConfig
{
    const int MountSkill = 5, TypeFactor = 1000;

    /// <summary>The key is SkillTypeID × 1000 + SkillLV.</summary>
    static readonly Dictionary<int, int> horseSkills = [];
    static readonly Dictionary<int, Dictionary<int, Dictionary<int, List<int>>>> m_Skills = [];

    public static void SkillClassifingInit()
    {
        SkillClassifingConfig.Init(true);
        horseSkills.Clear();
        m_Skills.Clear();
        foreach (var row in SkillClassifingConfig.GetValues())
        {
            if (row.FuncType == MountSkill && !horseSkills.TryAdd(row.SkillTypeID * TypeFactor + row.SkillLV, row.SkillID))
                DebugEx.LogErrorFormat("SkillClassifing: {0} has the type and level of another", row.SkillID);
            GetOrAddChild(GetOrAddChild(GetOrAddChild(m_Skills, row.UseType), row.FuncType), row.SkillTypeID).Add(row.SkillID);
        }
    }

    static T GetOrAddChild<T>(Dictionary<int, T> parent, int key) where T : new()
    {
        if (!parent.TryGetValue(key, out var child)) parent[key] = child = new();
        return child;
    }

    public static Dictionary<int, Dictionary<int, List<int>>>? GetSkillActive(int occupy) => m_Skills.GetValueOrDefault(occupy);
    public static Dictionary<int, List<int>>? GetSkillWithOccpyAndType(int occupy, int type) => GetSkillActive(occupy)?.GetValueOrDefault(type);
    public static List<int>? GetSkills(int occupy, int type, int typeId) => GetSkillWithOccpyAndType(occupy, type)?.GetValueOrDefault(typeId);
    [PublicApi]
    public static SkillConfig? GetSkillTypeIDAndSkillLV(int typeId, int level) => Get(horseSkills.GetValueOrDefault(typeId * TypeFactor + level));

    /// <summary>Returns the first of these skills that the job may use, or 0.</summary>
    public static int FindSkillByJob(int[] skillIds, int job) =>
        Array.Find(skillIds, id => Get(id) is { } row && (row.UseType == 0 || row.UseType == 1 << job));

    public static SkillEffectGroup GetSkillEffectValue(SkillConfig? config) => config is null ? default : new()
    {
        effects = [config.Effect1, config.Effect2, config.Effect3, config.Effect4, config.Effect5, config.Effect6],
        valueGroups =
        [
            new() { value1 = config.EffectValue11, value2 = config.EffectValue12, value3 = config.EffectValue13 },
            new() { value1 = config.EffectValue21, value2 = config.EffectValue22, value3 = config.EffectValue23 },
            new() { value1 = config.EffectValue31, value2 = config.EffectValue32, value3 = config.EffectValue33 },
            new() { value1 = config.EffectValue41, value2 = config.EffectValue42, value3 = config.EffectValue43 },
            new() { value1 = config.EffectValue51, value2 = config.EffectValue52, value3 = config.EffectValue53 },
            new() { value1 = config.EffectValue61, value2 = config.EffectValue62, value3 = config.EffectValue63 },
        ],
    };

    /// <summary>Inserts up to six values into the description. If they don't fit its placeholders, the description is returned unchanged.</summary>
    public static string GetSkillDescription(string description, float[] values)
    {
        if (values.Length is 0 or > 6) return description;
        try { return string.Format(description, [.. values.Select(value => (object)Numbers.Text(value))]); }
        catch (FormatException) { return description; }
    }
}
