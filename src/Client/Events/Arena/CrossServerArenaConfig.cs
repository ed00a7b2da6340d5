/// <summary>The ranks of the duels on the cross-server.</summary>
public partial class CrossServerArenaConfig : TableRow<CrossServerArenaConfig>
{
    public int DanLV;
    public string Name;
    public int DanType;
    public string IconKey;
    public int LVUpScore, robotProbability;
}
