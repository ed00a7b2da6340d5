/// <summary>The attributes: names, number format and variable in the fight-power formula.</summary>
public partial class PlayerPropertyConfig : TableRow<PlayerPropertyConfig>, IConfigPostProcess
{
    const int AttackPerLevelProperty = 52;

    public int ID;
    /// <summary>"%s" stands for the value.</summary>
    public string Name, ShowName;
    /// <summary>Number format: 0 plain, 1 hundredths of a percent, 2 hundredths.</summary>
    public int ISPercentage;
    public int type, decimalCount;
    public string desc;
    /// <summary>Variable in the fight-power formula, and name of the column with its weights.</summary>
    public string Parameter;

    static readonly Dictionary<int, List<PlayerPropertyConfig>> m_PropCfgs = [];

    public void OnConfigParseCompleted()
    {
        if (!m_PropCfgs.TryGetValue(type, out var group)) m_PropCfgs[type] = group = [];
        group.Add(this);
    }

    public static List<PlayerPropertyConfig>? GetPropByType(int type) => m_PropCfgs.GetValueOrDefault(type);

    public static string GetValueDescription(Int2 property) => GetValueDescription(property.x, property.y);
    public static string GetValueDescription(int id, int value) => GetValueDescription(id, value, false);

    /// <param name="largeValue">True to shorten large values with a unit.</param>
    public static string GetValueDescription(int id, int value, bool largeValue)
    {
        if (Get(id) is not { } row) return "";
        double number = row.ISPercentage switch
        {
            0 => value,
            1 or 2 => Numbers.Round(value / 100f, row.decimalCount, Rounding.HalfEven),
            _ => 0,
        };
        return (largeValue ? UIHelper.ReplaceLargeNum(number) : Numbers.Text(number)) + (row.ISPercentage == 1 ? "%" : "");
    }

    public static string GetFullDescription(Int2 property) => GetFullDescription(property.x, property.y);

    /// <summary>The name with the value inserted, or followed by a plus sign and the value.</summary>
    public static string GetFullDescription(int id, int value)
    {
        if (Get(id) is not { } row) return "";
        if (!row.Name.Contains("%s")) return $"{row.Name} +{GetValueDescription(id, value)}";
        return row.Name.Replace("%s", id == AttackPerLevelProperty ? Numbers.Text(value * 0.0001f, 2, Rounding.HalfAway) : value.ToString());
    }
}
