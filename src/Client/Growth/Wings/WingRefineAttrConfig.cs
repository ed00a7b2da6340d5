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

    static readonly Dictionary<int, WingRefineAttrConfig> phases = [];
    static readonly Dictionary<int, Dictionary<int, int>?> qualities = [];

    public void OnConfigParseCompleted()
    {
        phases[wingsPhase] = this;
        qualities[wingsPhase] = ConfigParse.GetDic<int, int>(EXPquality);
    }

    public static WingRefineAttrConfig? GetWingRefineModel(int wingsPhase) => phases.GetValueOrDefault(wingsPhase);
    /// <summary>For wings of a level, from which refine experience on they have which quality.</summary>
    public static Dictionary<int, int>? GetWingsQualityModel(int wingsPhase) => qualities.GetValueOrDefault(wingsPhase);
}
