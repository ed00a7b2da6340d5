/// <summary>The ranks of the duels on the cross-server.</summary>
public partial class CrossServerArenaConfig : TableRow<CrossServerArenaConfig>
{
    public int DanLV;
    public string Name;
    /// <summary>Its class, 0 to 6.</summary>
    public int DanType;
    public string IconKey;
    /// <summary>Points of the season with which one leaves it upwards; 0 for the highest.</summary>
    public int LVUpScore;
    /// <summary>In percent.</summary>
    public int robotProbability;

    /// <summary>"Rope" for "Rope II".</summary>
    public string ClassName => Name.TrimEnd('I').TrimEnd();

    /// <summary>Where somebody with so many points stands.</summary>
    public static int RankOf(IEnumerable<CrossServerArenaConfig> ranks, long points) =>
        ranks.OrderBy(static row => row.DanLV).FirstOrDefault(row => row.LVUpScore == 0 || points < row.LVUpScore)?.DanLV ?? 1;
}
