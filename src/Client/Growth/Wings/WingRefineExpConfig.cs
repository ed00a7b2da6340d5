/// <summary>What can be fed to wings, and how much they get from it.</summary>
public partial class WingRefineExpConfig : TableRow<WingRefineExpConfig>
{
    public int ID, EXPlower, EXPupper;
    /// <summary>When it says something, then exactly this much: by the phase of the wings that are fed, "1_20|2_15".</summary>
    public string EXPmaterial;
    /// <summary>Materials have no phase.</summary>
    public int Model, WingsPhase;
}
