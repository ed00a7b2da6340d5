/// <summary>Calculates the attribute value of a rune from its level and quality.</summary>
public sealed class PropertyCompute(FuncConfigConfig row)
{
    readonly Dictionary<int, float> qualityModulusDict = ConfigParse.GetDic<int, float>(row.Numerical2) ?? [];
    readonly float multiPropertyModulus = Numbers.Read<float>(row.Numerical3);
    readonly Dictionary<int, int> qualityBaseProperty = ConfigParse.GetDic<int, int>(row.Numerical4) ?? [];

    public LevelFormula Formula { get; } = new(row.Numerical1);

    public int GetPropertyValue(int quality, int level, bool isMulti)
    {
        float value = Formula.GetValue(level) * qualityModulusDict.GetValueOrDefault(quality) + qualityBaseProperty.GetValueOrDefault(quality);
        return (int)MathF.Floor(isMulti ? value * multiPropertyModulus : value);
    }
}
