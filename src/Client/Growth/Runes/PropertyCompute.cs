/// <summary>
/// A formula of one level. Windows ask for every rune at every level many times over, so each result is kept. Its evaluator is its own, because
/// results are also reckoned ahead on another thread.
/// </summary>
public sealed class LevelFormula(string formula)
{
    readonly Equation evaluator = new();
    readonly Dictionary<int, float> cacheFormulaResult = [];

    public float At(int level)
    {
        lock (cacheFormulaResult)
        {
            if (cacheFormulaResult.TryGetValue(level, out float known)) return known;
            evaluator.Clear();
            evaluator.AddKeyValue("level", level);
            return cacheFormulaResult[level] = evaluator.Eval<float>(formula);
        }
    }
}

/// <summary>What an attribute is worth on a rune, by its level and quality.</summary>
public sealed class PropertyCompute(FuncConfigConfig row)
{
    readonly Dictionary<int, float> qualityModulusDict = ConfigParse.GetDic<int, float>(row.Numerical2) ?? [];
    readonly float multiPropertyModulus = Numbers.Read<float>(row.Numerical3);
    readonly Dictionary<int, int> qualityBaseProperty = ConfigParse.GetDic<int, int>(row.Numerical4) ?? [];

    public LevelFormula Formula { get; } = new(row.Numerical1);

    public int GetPropertyValue(int quality, int level, bool isMulti)
    {
        float value = Formula.At(level) * qualityModulusDict.GetValueOrDefault(quality) + qualityBaseProperty.GetValueOrDefault(quality);
        return (int)MathF.Floor(isMulti ? value * multiPropertyModulus : value);
    }
}
