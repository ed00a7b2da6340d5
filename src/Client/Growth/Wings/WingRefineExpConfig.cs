/// <summary>An item that can be fed to wings, and the experience that it gives.</summary>
public partial class WingRefineExpConfig : TableRow<WingRefineExpConfig>
{
    public int ID, EXPlower, EXPupper;
    /// <summary>Fixed experience by the phase of the fed wings, for example "1_20|2_15". If empty, the amount is random.</summary>
    public string EXPmaterial;
    /// <summary>Model of the wings and their phase. Materials have the phase 0.</summary>
    public int Model, WingsPhase;
}
