/// <summary>
/// The rankings that a player can view. An id of three or more digits is a sub-ranking: without its last two digits it is the id of the main
/// ranking.
/// </summary>
public partial class RankListConfig : TableRow<RankListConfig>, IConfigPostProcess
{
    const int FirstSubRankId = 100;

    public int ID, type;
    public string ListName;
    /// <summary>Titles of the columns.</summary>
    public string[] RankAtt;

    static readonly OrderedDictionary<int, RankListConfig> mainRanks = [];
    static readonly Dictionary<int, List<RankListConfig>> subRanks = [];

    public void OnConfigParseCompleted()
    {
        if (ID < FirstSubRankId)
        {
            mainRanks[ID] = this;
            return;
        }
        var rows = subRanks.GetOrAdd(ID / 100);
        rows.RemoveAll(row => row.ID == ID);
        rows.Add(this);
    }

    [PublicApi] public static IReadOnlyDictionary<int, RankListConfig> GetAllRankType() => mainRanks;
    [PublicApi] public static List<RankListConfig>? GetAllSubRank(int type) => subRanks.GetValueOrDefault(type);
    [PublicApi] public static RankListConfig? GetRankType(int id) => mainRanks.GetValueOrDefault(id);
    [PublicApi] public static RankListConfig? GetSubRank(int id) => Get(id);
}
