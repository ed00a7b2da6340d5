/// <summary>Attributes and quality from refining, for wings of one level.</summary>
public class WingRefineAttrConfig : TableRow<WingRefineAttrConfig>, IConfigPostProcess
{
    public int id, wingsPhase;
    /// <summary>
    /// The attribute gain at full experience: pairs of attribute id and value joined by "_", pairs separated by "|".
    /// </summary>
    public string attrupper;
    /// <summary>Quality thresholds: pairs of quality and experience joined by "_", separated by "|".</summary>
    public string EXPquality;
    public int EXPupper;

    /// <summary>
    /// Attributes at full experience. The first is a plain value, the second in hundredths of a percent. Both grow in proportion to the
    /// experience.
    /// </summary>
    public int Ability1 { get; private set; }
    public int Ability1Value { get; private set; }
    public int Ability2 { get; private set; }
    public int Ability2Value { get; private set; }

    static readonly Dictionary<int, WingRefineAttrConfig> phases = [];
    static readonly Dictionary<int, Dictionary<int, int>?> qualities = [];

    public void OnConfigParseCompleted()
    {
        phases[wingsPhase] = this;
        if (ConfigParse.GetKeyValueKeys<int>(attrupper) is [var flat, var share, ..]) (Ability1, Ability2) = (flat, share);
        if (ConfigParse.GetKeyValueValues<int>(attrupper) is [var plain, var hundredths, ..]) (Ability1Value, Ability2Value) = (plain, hundredths);
        qualities[wingsPhase] = ConfigParse.GetDic<int, int>(EXPquality);
    }

    public static WingRefineAttrConfig? GetWingRefineModel(int wingsPhase) => phases.GetValueOrDefault(wingsPhase);
    /// <summary>Quality → refining experience needed for it, for wings of a level.</summary>
    public static Dictionary<int, int>? GetWingsQualityModel(int wingsPhase) => qualities.GetValueOrDefault(wingsPhase);
}
