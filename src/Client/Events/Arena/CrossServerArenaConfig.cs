/// <summary>A rank of the cross-server arena. "Dan" in names means arena rank.</summary>
public partial class CrossServerArenaConfig : TableRow<CrossServerArenaConfig>
{
    public int DanLV;
    public string Name;
    /// <summary>Class of the rank, 0 to 6. Each class has several ranks, such as "Rope I" and "Rope II".</summary>
    public int DanType;
    public string IconKey;
    /// <summary>Season points at which the hero leaves this rank for the next one; 0 for the highest rank.</summary>
    public int LVUpScore;
    /// <summary>Probability of a simulated opponent, in percent.</summary>
    public int robotProbability;

    /// <summary>The name without its number: "Rope" for "Rope II".</summary>
    public string ClassName => Name.TrimEnd('I').TrimEnd();

    /// <summary>The number of a rank, and the points from which it begins. The names alone don't say which rank is higher.</summary>
    internal static string Describe(int rank) => Language.Get("Duel_From", rank, Get(rank - 1)?.LVUpScore ?? 0);

    /// <summary>The rank that belongs to a number of season points.</summary>
    public static int GetRank(IEnumerable<CrossServerArenaConfig> ranks, long points) =>
        ranks.OrderBy(static row => row.DanLV).FirstOrDefault(row => row.LVUpScore == 0 || points < row.LVUpScore)?.DanLV ?? 1;
}
