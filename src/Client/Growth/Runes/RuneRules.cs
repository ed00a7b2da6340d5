using Newtonsoft.Json.Linq;

/// <summary>Condition for opening a hole: a tower floor, or a hero level and a price in diamonds.</summary>
public readonly record struct RuneHoleCondition(int runeTowerFloor, int playerLevel, int diamond);

/// <summary>Result of the check whether a rune can be placed in a hole.</summary>
public enum RuneFit
{
    Fits,
    /// <summary>The tower floor doesn't allow more multi-attribute runes.</summary>
    TooManyMultiRunes,
    /// <summary>Too many other holes have the same attribute.</summary>
    TooManySameAttribute,
    /// <summary>The rune fits after another hole was emptied.</summary>
    NeedsRemoval,
}

/// <summary>
/// Rules for the values, costs and placement of runes, shared by client and server. Each of them creates its own instance, because table rows
/// must not be shared between threads. The holes parameters map hole numbers to rune ids.
/// </summary>
public sealed partial class RuneRules
{
    public const int RUNE_TYPE = 30, RUNE_CREAMTYPE = 31, RUNE_HOLE_COUNT = 9, SpecialHole = 8;

    readonly Dictionary<int, RuneConfig> runes;
    readonly Func<int, ItemConfig?> getItem;
    readonly Dictionary<int, PropertyCompute> attributeFormulas = [];
    readonly Dictionary<int, int> maxLevelByQuality, baseEssence, multiRunesByFloor;
    readonly LevelFormula cost;
    readonly Dictionary<int, float> costModulus;
    readonly float multiCostModulus;

    public RuneHoleCondition[] Conditions { get; }
    /// <summary>Number of holes that may hold runes with the same attribute.</summary>
    public int SamePropertyHoleLimit { get; }
    public int MaxLevel { get; }

    public RuneRules(Func<string, FuncConfigConfig?> getTunable, IEnumerable<RuneConfig> runes, Func<int, ItemConfig?> items)
    {
        this.getItem = items;
        this.runes = runes.ToDictionary(static row => row.ID);
        foreach (int type in this.runes.Values.SelectMany(static row => row.AttrType).Distinct())
            if (getTunable($"RuneAttr{type}") is { } row) attributeFormulas[type] = new(row);
        maxLevelByQuality = ReadPairs(getTunable("RuneMaxLV")?.Numerical1);
        MaxLevel = maxLevelByQuality.Values.DefaultIfEmpty().Max();
        var costRow = getTunable("RuneExp");
        cost = new(costRow?.Numerical1 ?? "");
        costModulus = ConfigParse.GetDic<int, float>(costRow?.Numerical2) ?? [];
        multiCostModulus = costRow is null ? 1 : Numbers.Read<float>(costRow.Numerical3);
        baseEssence = ReadPairs(costRow?.Numerical4);
        multiRunesByFloor = ReadPairs(getTunable("RuneDoubleInlayCnt")?.Numerical1);
        var unlock = getTunable("RuneUnlock");
        var (floors, prices, levels) =
            (ConfigParse.GetMultipleStr<int>(unlock?.Numerical1) ?? [], ReadPairs(unlock?.Numerical2), ReadPairs(unlock?.Numerical3));
        Conditions = [.. Enumerable.Range(0, RUNE_HOLE_COUNT).Select(hole =>
            new RuneHoleCondition(floors.ElementAtOrDefault(hole), levels.GetValueOrDefault(hole), prices.GetValueOrDefault(hole)))];
        SamePropertyHoleLimit = unlock is null ? 0 : Numbers.Read<int>(unlock.Numerical5);
        foreach (var box in (RecordReading.TryParse(getTunable("RandomRuneIDList")?.Numerical2) as JObject)?.Properties() ?? [])
            if (box.Value is JArray list) randomRunes[Numbers.ReadOr<int>(box.Name)] = [.. list.Select(static one => (int)one)];
    }

    readonly Dictionary<int, int[]> randomRunes = [];

    static Dictionary<int, int> ReadPairs(string? cell) => ConfigParse.GetDic<int, int>(cell) ?? [];

    /// <summary>Calculates the values of all levels in advance, so that windows don't have to wait for them.</summary>
    public void Precalculate()
    {
        foreach (var compute in attributeFormulas.Values) for (int level = 1; level <= MaxLevel; level++) compute.Formula.GetValue(level);
    }

    public RuneConfig? GetRow(int id) => runes.GetValueOrDefault(id);
    public int[] GetAttributes(int id) => GetRow(id)?.AttrType ?? [];
    public bool IsMulti(int id) => GetAttributes(id).Length > 1;
    public bool HasCommonAttribute(int one, int other) => GetAttributes(one).Intersect(GetAttributes(other)).Any();
    /// <summary>Runes that a box item can contain.</summary>
    public int[] GetBoxContent(int item) => randomRunes.GetValueOrDefault(item) ?? [];

    int GetQuality(int id) => getItem(id)?.ItemColor ?? 0;

    public int GetAttributeValue(int id, int level, int type) =>
        getItem(id) is { } item && attributeFormulas.TryGetValue(type, out var computer)
            ? computer.GetPropertyValue(item.ItemColor, level, IsMulti(id)) : 0;

    /// <summary>Highest level of the rune, or 0 if it can't be upgraded.</summary>
    public int GetMaxLevel(int id) => maxLevelByQuality.GetValueOrDefault(GetQuality(id));
    public bool IsMaxLevel(int id, int level) => level >= GetMaxLevel(id);

    /// <summary>Essence needed for the next level, or 0 at the highest level.</summary>
    public int GetLevelUpCost(int id, int level)
    {
        if (IsMaxLevel(id, level)) return 0;
        float essence = cost.GetValue(level + 1) * costModulus.GetValueOrDefault(GetQuality(id));
        return (int)MathF.Floor(IsMulti(id) ? essence * multiCostModulus : essence);
    }

    /// <summary>Level that a new rune reaches with the given essence.</summary>
    public int GetLevelByEssence(int id, float essence)
    {
        int maxLevel = GetMaxLevel(id);
        float sum = 0;
        for (int level = 1; level < maxLevel; level++) if (essence < (sum += GetLevelUpCost(id, level))) return level;
        return maxLevel;
    }

    /// <summary>
    /// Essence contained in the rune: its base value and the cost of its levels. For composing, the first level counts with its upgrade cost
    /// instead of the base value.
    /// </summary>
    public float GetEssence(int id, int level, bool forComposing)
    {
        if (getItem(id) is { Type: RUNE_CREAMTYPE } cream) return cream.EffectValueA1;
        float sum = 0;
        for (int step = 0; step < level; step++) sum += step == 0 && !forComposing ? baseEssence.GetValueOrDefault(GetQuality(id))
            : GetLevelUpCost(id, step);
        return sum;
    }

    /// <summary>
    /// Sources of a rune, stored in its item data. Runes whose source is composed or unset return their magic essence when they are resolved.
    /// </summary>
    public const int SourceFound = 1, SourceComposed = 2, SourceUnset = 0;
    public static bool ReturnsMagicEssence(int source) => source is SourceComposed or SourceUnset;

    /// <summary>Magic essence returned when the rune is resolved.</summary>
    public int GetReturnedMagicEssence(RuneComposeConfig? recipe, int source) =>
        recipe is not null && IsMulti(recipe.TagItemID) && ReturnsMagicEssence(source) ? recipe.NeedMJ : 0;

    /// <summary>Base essence of a rune or essence item, without its levels.</summary>
    public float GetBaseEssence(int id) =>
        getItem(id) is { Type: RUNE_CREAMTYPE } cream ? cream.EffectValueA1 : baseEssence.GetValueOrDefault(GetQuality(id));
}
