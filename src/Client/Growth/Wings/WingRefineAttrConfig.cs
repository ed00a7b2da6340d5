/// <summary>What refining makes of the wings of a level.</summary>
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

    /// <summary>The first attribute as it is, the second in hundredths of a percent; each grows with what the wings have eaten.</summary>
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
    /// <summary>For wings of a level, from which refine experience on they have which quality.</summary>
    public static Dictionary<int, int>? GetWingsQualityModel(int wingsPhase) => qualities.GetValueOrDefault(wingsPhase);
}
