using Newtonsoft.Json;

/// <summary>
/// Rules for the values, costs and holes of souls, shared by client and server. Each of them creates its own instance from its own tables.
/// </summary>
public sealed class SoulRules
{
    /// <summary>Item types. Essences can only be resolved. Each hole accepts either souls or core souls.</summary>
    public const int Essence = 61, Soul = 62, Core = 63;
    /// <summary>Reasons why a soul can't be placed in a hole.</summary>
    public const int Locked = 1, WrongType = 2, DuplicateAttribute = 3;

    /// <summary>Item type that the hole accepts, and the hero level from which it is open.</summary>
    public readonly record struct Hole(int Type, int Level);

    readonly Func<int, ItemConfig?> getItem;
    readonly Dictionary<int, GatherSoulConfig> souls;
    readonly Dictionary<int, PropertyCompute> propertyComputeDict;
    readonly Dictionary<int, int> qualityMaxLevelDict;
    readonly LevelFormula levelUpCostFormula;
    readonly Dictionary<int, Dictionary<int, float>> qualityCostModulus;
    readonly Dictionary<int, float> multiPropertyModulus, qualityResolveCostDict, soulStageModulusDict;

    public SoulRules(Func<string, FuncConfigConfig?> getTunable, IEnumerable<GatherSoulConfig> souls,
        IEnumerable<GatherSoulPropertyConfig> properties,
        Func<int, ItemConfig?> getItem)
    {
        this.getItem = getItem;
        this.souls = souls.ToDictionary(static row => row.ID);
        propertyComputeDict = properties.ToDictionary(static row => row.AttrType, static row => new PropertyCompute(row));
        qualityMaxLevelDict = ConfigParse.GetDic<int, int>(getTunable("GatherSoulMaxLevel")?.Numerical1) ?? [];
        var costs = getTunable("GatherSoulLevelUp");
        levelUpCostFormula = new(costs?.Numerical1 ?? "");
        qualityCostModulus = JsonConvert.DeserializeObject<Dictionary<int, Dictionary<int, float>>>(costs?.Numerical2 ?? "") ?? [];
        multiPropertyModulus = ReadFactors(costs?.Numerical3);
        qualityResolveCostDict = ReadFactors(costs?.Numerical4);
        soulStageModulusDict = ReadFactors(costs?.Numerical5);
        Holes = ReadHoles(getTunable("GatherSoulHole"));
        CoreHole = Math.Max(0, Array.FindLastIndex(Holes, static hole => hole.Type == Core));
    }

    /// <summary>Holes by their numbers.</summary>
    public Hole[] Holes { get; }
    /// <summary>Number of the hole for the core soul, or 0 if there is none.</summary>
    public int CoreHole { get; }

    static Dictionary<int, float> ReadFactors(string? cell) => ConfigParse.GetDic<int, float>(cell) ?? [];

    static Hole[] ReadHoles(FuncConfigConfig? row)
    {
        var levels = ConfigParse.GetDic<int, int>(row?.Numerical1) ?? [];
        return [.. (ConfigParse.GetDic<int, int>(row?.Numerical2) ?? []).OrderBy(static one => one.Key)
            .Select(one => new Hole(one.Value, levels.GetValueOrDefault(one.Key)))];
    }

    /// <summary>Attributes of the soul, or an empty array for other items.</summary>
    public int[] GetAttributes(int id) => souls.GetValueOrDefault(id)?.AttrType ?? [];
    public bool HasCommonAttribute(int one, int other) => GetAttributes(one).Intersect(GetAttributes(other)).Any();
    int GetStage(int id) => souls.GetValueOrDefault(id)?.soulStage ?? 0;

    public int GetAttributeValue(int id, int property, int level) =>
        getItem(id) is { } soul && propertyComputeDict.TryGetValue(property, out var compute)
        ? compute.GetPropertyValue(level, soul.ItemColor, Math.Max(1, GetAttributes(id).Length), GetStage(id)) : 0;

    /// <summary>Soul dust needed for the next level.</summary>
    public int GetLevelUpCost(int id, int level)
    {
        float cost = levelUpCostFormula.GetValue(level + 1);
        if (getItem(id) is { } soul && qualityCostModulus.GetValueOrDefault(soul.Type) is { } byQuality)
            cost *= byQuality.GetValueOrDefault(soul.ItemColor, 1);
        cost *= soulStageModulusDict.GetValueOrDefault(GetStage(id), 1);
        return (int)MathF.Floor(cost * multiPropertyModulus.GetValueOrDefault(Math.Max(1, GetAttributes(id).Length), 1));
    }

    /// <summary>Highest level of the soul, or 0 if the table has no limit for its quality.</summary>
    public int GetMaxLevel(int id) => qualityMaxLevelDict.GetValueOrDefault(getItem(id)?.ItemColor ?? 0);

    /// <summary>Level that a new soul reaches with the given soul dust.</summary>
    public int GetLevelByDust(int id, ulong dust)
    {
        int maxLevel = Math.Max(1, GetMaxLevel(id)), level = 1;
        for (ulong sum = 0; level < maxLevel && (sum += (ulong)GetLevelUpCost(id, level)) <= dust;) level++;
        return level;
    }

    /// <summary>Soul dust returned when the soul is resolved.</summary>
    /// <param name="composed">Whether the soul was composed. Its materials are then returned as well, and only the dust spent on its levels
    /// is counted.</param>
    public int GetReturnedDust(int id, int level, bool composed)
    {
        if (getItem(id) is not { } soul) return 0;
        if (soul.Type == Essence) return soul.EffectValueA1;
        if (level < 1) return 0;
        float sum = composed ? 0 : soulStageModulusDict.GetValueOrDefault(GetStage(id), 1) * qualityResolveCostDict.GetValueOrDefault(soul.ItemColor);
        for (int below = 1; below < level; below++) sum += GetLevelUpCost(id, below);
        return (int)sum;
    }

    /// <summary>Level of a newly composed soul. It keeps the dust that was spent on its materials. Missing materials have the id 0.</summary>
    public int GetComposedLevel(GatherSoulComposeConfig recipe, IEnumerable<(int Id, int Level)> souls)
    {
        ulong dust = 0;
        foreach (var (id, level) in souls)
        {
            if (id == 0) return 1;
            dust += (ulong)GetReturnedDust(id, level, composed: true);
        }
        return GetLevelByDust(recipe.TagItemID, dust);
    }

    /// <param name="getSoulId">Returns the id of the soul in a hole, or 0 for none.</param>
    public bool IsOpen(int hole, int heroLevel, Func<int, int> getSoulId) =>
        getSoulId(hole) != 0 || heroLevel >= Holes.ElementAtOrDefault(hole).Level;

    /// <summary>Hole that already has a soul with the same attribute, or -1 for none.</summary>
    public int FindSimilarHole(int id, int except, Func<int, int> getSoulId)
    {
        for (int hole = 0; hole < Holes.Length; hole++)
            if (hole != except && getSoulId(hole) is > 0 and var other && HasCommonAttribute(id, other)) return hole;
        return -1;
    }

    /// <summary>
    /// Reason why the hole doesn't accept the soul, or 0 if it does. A soul that is already in the hole doesn't count, because it would be
    /// replaced.
    /// </summary>
    public int GetError(int id, int hole, int heroLevel, Func<int, int> getSoulId) => !IsOpen(hole, heroLevel, getSoulId) ? Locked
        : Holes.ElementAtOrDefault(hole).Type != getItem(id)?.Type ? WrongType
        : FindSimilarHole(id, hole, getSoulId) >= 0 ? DuplicateAttribute : 0;

    /// <summary>Calculates the value of one attribute for souls.</summary>
    sealed class PropertyCompute(GatherSoulPropertyConfig row)
    {
        readonly LevelFormula formula = new(row.AttrInfo1);
        readonly Dictionary<int, float> qualityModulusDict = ConfigParse.GetDic<int, float>(row.AttrInfo2) ?? [];
        readonly Dictionary<int, float> multiPropertyModulusDict = ConfigParse.GetDic<int, float>(row.AttrInfo3) ?? [];
        readonly Dictionary<int, int> qualityBaseProperty = ConfigParse.GetDic<int, int>(row.AttrInfo4) ?? [];
        readonly Dictionary<int, float> soulStageModulusDict = ConfigParse.GetDic<int, float>(row.AttrInfo5) ?? [];

        public int GetPropertyValue(int level, int quality, int attributes, int stage)
        {
            float value = formula.GetValue(level) * qualityModulusDict.GetValueOrDefault(quality, 1);
            value = (value + qualityBaseProperty.GetValueOrDefault(quality)) * soulStageModulusDict.GetValueOrDefault(stage, 1);
            return (int)MathF.Floor(value * multiPropertyModulusDict.GetValueOrDefault(attributes, 1));
        }
    }
}
