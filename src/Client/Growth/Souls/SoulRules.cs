using Newtonsoft.Json;

/// <summary>
/// What souls are worth, what they ask, and which hole takes them. The hero's model and the practice world each have one of their own, made
/// of their own tables, so that neither promises what the other refuses.
/// </summary>
public sealed class SoulRules
{
    /// <summary>Types of things. Essences only become dust; of the others each hole takes one kind.</summary>
    public const int Essence = 61, Soul = 62, Core = 63;
    /// <summary>Why a hole does not take a soul.</summary>
    public const int Locked = 1, OtherKind = 2, SharesAttribute = 3;

    /// <summary>A hole takes souls of one type, from a level on.</summary>
    public readonly record struct Hole(int Type, int Level);

    readonly Func<int, ItemConfig?> items;
    readonly Dictionary<int, GatherSoulConfig> souls;
    readonly Dictionary<int, PropertyCompute> propertyComputeDict;
    readonly Dictionary<int, int> qualityMaxLevelDict;
    readonly LevelFormula levelUpCostFormula;
    readonly Dictionary<int, Dictionary<int, float>> qualityCostModulus;
    readonly Dictionary<int, float> multiPropertyModulus, qualityResolveCostDict, soulStageModulusDict;

    public SoulRules(Func<string, FuncConfigConfig?> tunables, IEnumerable<GatherSoulConfig> souls, IEnumerable<GatherSoulPropertyConfig> properties,
        Func<int, ItemConfig?> items)
    {
        this.items = items;
        this.souls = souls.ToDictionary(static row => row.ID);
        propertyComputeDict = properties.ToDictionary(static row => row.AttrType, static row => new PropertyCompute(row));
        qualityMaxLevelDict = ConfigParse.GetDic<int, int>(tunables("GatherSoulMaxLevel")?.Numerical1) ?? [];
        var costs = tunables("GatherSoulLevelUp");
        levelUpCostFormula = new(costs?.Numerical1 ?? "");
        qualityCostModulus = JsonConvert.DeserializeObject<Dictionary<int, Dictionary<int, float>>>(costs?.Numerical2 ?? "") ?? [];
        multiPropertyModulus = Shares(costs?.Numerical3);
        qualityResolveCostDict = Shares(costs?.Numerical4);
        soulStageModulusDict = Shares(costs?.Numerical5);
        Holes = HolesOf(tunables("GatherSoulHole"));
        CoreHole = Math.Max(0, Array.FindLastIndex(Holes, static hole => hole.Type == Core));
    }

    /// <summary>By their numbers.</summary>
    public Hole[] Holes { get; }
    /// <summary>The last one for the soul of a house; 0 when there is none.</summary>
    public int CoreHole { get; }

    static Dictionary<int, float> Shares(string? cell) => ConfigParse.GetDic<int, float>(cell) ?? [];

    static Hole[] HolesOf(FuncConfigConfig? row)
    {
        var levels = ConfigParse.GetDic<int, int>(row?.Numerical1) ?? [];
        return [.. (ConfigParse.GetDic<int, int>(row?.Numerical2) ?? []).OrderBy(static one => one.Key)
            .Select(one => new Hole(one.Value, levels.GetValueOrDefault(one.Key)))];
    }

    /// <summary>None for a thing that is no soul.</summary>
    public int[] AttributesOf(int id) => souls.GetValueOrDefault(id)?.AttrType ?? [];
    public bool ShareAttribute(int one, int other) => AttributesOf(one).Intersect(AttributesOf(other)).Any();
    int StageOf(int id) => souls.GetValueOrDefault(id)?.soulStage ?? 0;

    public int ValueOf(int id, int property, int level) => items(id) is { } soul && propertyComputeDict.TryGetValue(property, out var compute)
        ? compute.GetPropertyValue(level, soul.ItemColor, Math.Max(1, AttributesOf(id).Length), StageOf(id)) : 0;

    /// <summary>What its next level costs, in dust.</summary>
    public int CostOf(int id, int level)
    {
        float cost = levelUpCostFormula.At(level + 1);
        if (items(id) is { } soul && qualityCostModulus.GetValueOrDefault(soul.Type) is { } byQuality)
            cost *= byQuality.GetValueOrDefault(soul.ItemColor, 1);
        cost *= soulStageModulusDict.GetValueOrDefault(StageOf(id), 1);
        return (int)MathF.Floor(cost * multiPropertyModulus.GetValueOrDefault(Math.Max(1, AttributesOf(id).Length), 1));
    }

    /// <summary>0 when nobody has said how far souls of that quality come.</summary>
    public int MostLevel(int id) => qualityMaxLevelDict.GetValueOrDefault(items(id)?.ItemColor ?? 0);

    /// <summary>The level that a new soul reaches with so much dust.</summary>
    public int LevelFor(int id, ulong dust)
    {
        int most = Math.Max(1, MostLevel(id)), level = 1;
        for (ulong sum = 0; level < most && (sum += (ulong)CostOf(id, level)) <= dust;) level++;
        return level;
    }

    /// <summary>The dust that it becomes.</summary>
    /// <param name="composed">It falls into what it was made of, and only what raised it becomes dust.</param>
    public int ReturnOf(int id, int level, bool composed)
    {
        if (items(id) is not { } soul) return 0;
        if (soul.Type == Essence) return soul.EffectValueA1;
        if (level < 1) return 0;
        float sum = composed ? 0 : soulStageModulusDict.GetValueOrDefault(StageOf(id), 1) * qualityResolveCostDict.GetValueOrDefault(soul.ItemColor);
        for (int below = 1; below < level; below++) sum += CostOf(id, below);
        return (int)sum;
    }

    /// <summary>What went into the souls is not lost: the new one begins with their dust. Kind and level of each; a kind of 0 lacks.</summary>
    public int LevelOfMade(GatherSoulComposeConfig recipe, IEnumerable<(int Id, int Level)> souls)
    {
        ulong dust = 0;
        foreach (var (id, level) in souls)
        {
            if (id == 0) return 1;
            dust += (ulong)ReturnOf(id, level, composed: true);
        }
        return LevelFor(recipe.TagItemID, dust);
    }

    /// <param name="worn">The soul in a hole; 0 for none.</param>
    public bool IsOpen(int hole, int heroLevel, Func<int, int> worn) => worn(hole) != 0 || heroLevel >= Holes.ElementAtOrDefault(hole).Level;

    /// <summary>Where the hero has a soul already that does the same; -1 for nowhere.</summary>
    public int HoleLike(int id, int except, Func<int, int> worn)
    {
        for (int hole = 0; hole < Holes.Length; hole++)
            if (hole != except && worn(hole) is > 0 and var other && ShareAttribute(id, other)) return hole;
        return -1;
    }

    /// <summary>Why the hole does not take the soul; 0 when it does. Whatever lies there would make room.</summary>
    public int Refusal(int id, int hole, int heroLevel, Func<int, int> worn) => !IsOpen(hole, heroLevel, worn) ? Locked
        : Holes.ElementAtOrDefault(hole).Type != items(id)?.Type ? OtherKind
        : HoleLike(id, hole, worn) >= 0 ? SharesAttribute : 0;

    /// <summary>What souls give of one attribute.</summary>
    sealed class PropertyCompute(GatherSoulPropertyConfig row)
    {
        readonly LevelFormula formula = new(row.AttrInfo1);
        readonly Dictionary<int, float> qualityModulusDict = ConfigParse.GetDic<int, float>(row.AttrInfo2) ?? [];
        readonly Dictionary<int, float> multiPropertyModulusDict = ConfigParse.GetDic<int, float>(row.AttrInfo3) ?? [];
        readonly Dictionary<int, int> qualityBaseProperty = ConfigParse.GetDic<int, int>(row.AttrInfo4) ?? [];
        readonly Dictionary<int, float> soulStageModulusDict = ConfigParse.GetDic<int, float>(row.AttrInfo5) ?? [];

        public int GetPropertyValue(int level, int quality, int attributes, int stage)
        {
            float value = formula.At(level) * qualityModulusDict.GetValueOrDefault(quality, 1);
            value = (value + qualityBaseProperty.GetValueOrDefault(quality)) * soulStageModulusDict.GetValueOrDefault(stage, 1);
            return (int)MathF.Floor(value * multiPropertyModulusDict.GetValueOrDefault(attributes, 1));
        }
    }
}
