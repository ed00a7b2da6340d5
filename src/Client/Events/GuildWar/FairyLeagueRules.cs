using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>A reward for a place in the ranking of the players.</summary>
/// <param name="isPer">1 if lower groups get only a share of it.</param>
public record struct IntegralRankItem(int id, int count, int bind, int isPer);

/// <summary>
/// Settings of the guild league: crystals, pickups and rewards. Client and server each read them from their own tables. "Fairy" in names means
/// guild, "Integral" means points.
/// </summary>
public partial class FairyLeagueRules
{
    /// <summary>Skill ids of the first level of two buffs: one for the opponents of a guild on a winning streak, one from pickups.</summary>
    public const int StreakHandicapSkill = 9041, PickupSkill = 9051;
    internal const int BestGroup = 5, GuildsPerGroup = 4;
    const float CellSize = 0.5f, FullPercent = 100;

    readonly Dictionary<int, Dictionary<int, List<Item>>> m_FairyLeagueRankRewards = [];

    internal FairyLeagueRules(Func<string, FuncConfigConfig?> rows, IEnumerable<FairyLeagueRankAwardConfig> prizes)
    {
        TunableReader.Fill(this, rows);
        foreach (var row in prizes)
        {
            var list = m_FairyLeagueRankRewards.GetOrAdd(row.WorldLV).GetOrAdd(row.Rank);
            list.AddRange(ReadItems(row.RankAuctionItem));
            list.Reverse();
            fairyLeagueRankAwardMaxRank = Math.Max(fairyLeagueRankAwardMaxRank, row.Rank);
        }
    }

    [Tunable("FamilyMatchGuide", IsOptional = true)] public string[] GuideImgKeys { get; private set; } = [];
    [Tunable("FamilyMatchResourcePoint", 2, IsOptional = true)] public int[] fairyLeagueCrystals { get; private set; } = [];
    /// <summary>Number of points that wins a battle.</summary>
    [Tunable("FamilyMatchResourcePoint", 5, IsOptional = true)] public int fairyWarResUpperLimit { get; private set; }
    /// <summary>Crystals that bring more points than others: NPC id → factor.</summary>
    [Tunable("FamilyMatchResourcePoint1", IsOptional = true)] public Dictionary<int, float> crystalRateDict { get; private set; } = [];
    /// <summary>Side → the order in which it counts the crystals, starting at 1.</summary>
    public Dictionary<int, int[]> crystalSortDict { get; } = [];
    /// <summary>Positions where pickups can appear, as x and z of the map.</summary>
    public List<Vector2> crystalPosList { get; } = [];
    /// <summary>Job → weapon shown in the announcement of the league.</summary>
    [Tunable("FamilyForcast", IsOptional = true)] public Dictionary<int, int> leagueNoticeWeapons { get; private set; } = [];

    /// <summary>Last place of a group → its rewards.</summary>
    public Dictionary<int, List<IntegralRankItem>> integralRankAwardDict { get; } = [];
    public int[] integralRankAwardPer { get; private set; } = [];
    /// <summary>World level → reward for the best player of the winning side in the best group.</summary>
    public Dictionary<int, List<Item>> finalWarWinAwardDict { get; } = [];
    /// <summary>World level → reward for the best player of the losing side in the best group.</summary>
    public Dictionary<int, List<Item>> finalWarDefeatAwardDict { get; } = [];
    /// <summary>Like finalWarWinAwardDict, for the last battle of a season.</summary>
    public Dictionary<int, List<Item>> finalWarChampionWinAwardDict { get; } = [];
    /// <summary>Like finalWarDefeatAwardDict, for the last battle of a season.</summary>
    public Dictionary<int, List<Item>> finalWarChampionDefeatAwardDict { get; } = [];
    [Tunable("FamilyMatchPersonalScore", 5, IsOptional = true)] public int integralAddition { get; private set; }
    public int fairyLeagueRankAwardMaxRank { get; }

    [Tunable("FamilyMatchResourcePoint", 3, IsOptional = true)] void ReadCrystalOrders(string cell)
    {
        foreach (var (camp, order) in RecordReading.ReadStrict<int[][]>(cell).Index()) crystalSortDict[camp + 1] = order;
    }

    [Tunable("FamilyMatchRandomBuff", IsOptional = true)] void ReadPickupPositions(string cell)
    {
        foreach (Match pair in PairRegex().Matches(cell))
            crystalPosList.Add(new(Numbers.Read<int>(pair.Groups[1].Value) * CellSize, Numbers.Read<int>(pair.Groups[2].Value) * CellSize));
    }

    [Tunable("FamilyMatchRankReward", IsOptional = true)] void ReadPlayerAwards(string bands, string shares)
    {
        foreach (var (last, gifts) in ReadBands(bands))
            integralRankAwardDict[last] =
                [.. gifts.Select(static gift => new IntegralRankItem(gift[0], gift[1], gift[2], gift.Length > 3 ? gift[3] : 1))];
        if (integralRankAwardDict.Count > 0) integralRankAwardPer = RecordReading.ReadStrict<int[]>(shares);
    }

    [Tunable("FamilyMatchRankOneReward", IsOptional = true)] void ReadBestPlayerAwards(string won, string lost)
    {
        AddAwards(finalWarWinAwardDict, won);
        AddAwards(finalWarDefeatAwardDict, lost);
    }

    [Tunable("FamilyMatchSRankOneReward", IsOptional = true)] void ReadFinalAwards(string won, string lost)
    {
        AddAwards(finalWarChampionWinAwardDict, won);
        AddAwards(finalWarChampionDefeatAwardDict, lost);
    }

    static void AddAwards(Dictionary<int, List<Item>> gifts, string cell)
    {
        foreach (var (last, things) in ReadBands(cell)) gifts[last] = [.. things.Select(ToItem)];
    }

    static Item ToItem(int[] gift) => new(gift[0], gift[1]);
    static IEnumerable<Item> ReadItems(string cell) => RecordReading.TryParse(cell) is JArray list ? list.ToObject<int[][]>()!.Select(ToItem) : [];

    /// <summary>Reads cells like "10:[[1001,2,1],[1002,5]]". Any separator between two entries is accepted.</summary>
    static IEnumerable<(int Last, int[][] Gifts)> ReadBands(string cell) =>
        BandRegex().Matches(cell).Select(static band =>
            (Numbers.Read<int>(band.Groups[1].Value), RecordReading.ReadStrict<int[][]>(band.Groups[2].Value)));

    [GeneratedRegex(@"(\d+):(\[\[.*?\]\])")] private static partial Regex BandRegex();
    [GeneratedRegex(@"\[(\d+),(\d+)\]")] private static partial Regex PairRegex();

    /// <summary>Position of a crystal in the order of that side, counted from 0; -1 if the id is no crystal.</summary>
    internal int GetCrystalIndex(int crystal, int camp) =>
        Array.FindIndex(GetCrystalOrder(camp), number => fairyLeagueCrystals.ElementAtOrDefault(number - 1) == crystal);

    /// <summary>If a side has no order of its own, the first side's order is used, else the order of the table.</summary>
    internal int[] GetCrystalOrder(int camp) =>
        crystalSortDict.GetValueOrDefault(camp) ?? crystalSortDict.GetValueOrDefault(1) ?? [.. Enumerable.Range(1, fairyLeagueCrystals.Length)];

    /// <summary>A player's reward for a place in the ranking; null if the table has none.</summary>
    public IntegralRankItem? GetPlayerAward(int rank, int group)
    {
        if (integralRankAwardDict.GetValueOrDefault(UIHelper.GetIntervalAward(integralRankAwardDict.Keys, rank)) is not [var gift, ..]) return null;
        float share = group >= 1 && group <= integralRankAwardPer.Length ? integralRankAwardPer[group - 1] : FullPercent;
        return gift with { count = (int)Math.Max(1, gift.isPer == 1 ? gift.count * share / FullPercent : gift.count) };
    }

    /// <summary>Reward for the best player of the winning or losing side in the best group.</summary>
    internal Item? GetBestPlayerAward(bool won, bool final, int worldLevel)
    {
        var gifts = (won, final) switch
        {
            (true, true) => finalWarChampionWinAwardDict, (false, true) => finalWarChampionDefeatAwardDict,
            (true, false) => finalWarWinAwardDict, _ => finalWarDefeatAwardDict,
        };
        return gifts.GetValueOrDefault(UIHelper.GetIntervalAward(gifts.Keys, worldLevel)) is [var gift, ..] ? gift : null;
    }

    /// <summary>The items that each participant gets for the rank of his guild.</summary>
    /// <param name="worldLevel">The world level at which the groups were drawn.</param>
    public List<Item>? GetFairyLeagueRankReward(int worldLevel, int rank)
    {
        static List<Item>? FindAward(Dictionary<int, List<Item>> places, int rank) =>
            places.Where(one => one.Key >= rank).Select(static one => one.Value).FirstOrDefault();
        if (m_FairyLeagueRankRewards.Count == 0) return null;
        var (highest, best) = m_FairyLeagueRankRewards.Last();
        if (worldLevel >= highest && FindAward(best, rank) is { } top) return top;
        return m_FairyLeagueRankRewards.Where(band => band.Key >= worldLevel).Select(band => FindAward(band.Value, rank))
            .FirstOrDefault(static found => found is not null);
    }

    /// <summary>A guild's place in the league. Each group has four places; the best group comes first.</summary>
    /// <param name="isForFirstPlaces">True if the match was for the first two places of the group.</param>
    internal static int GetPlace(int group, bool isForFirstPlaces, bool won) =>
        group is < 1 or > BestGroup ? 0 : (BestGroup - group) * GuildsPerGroup + (isForFirstPlaces ? 1 : 3) + (won ? 0 : 1);
}

/// <summary>Rewards of each member for his guild's place in the league, by world level.</summary>
public class FairyLeagueRankAwardConfig : TableRow<FairyLeagueRankAwardConfig>
{
    public int ID, WorldLV, Rank;
    public string RankAuctionItem;
}

/// <summary>A question of the quiz at the guild feast.</summary>
public class QuestionBankConfig : TableRow<QuestionBankConfig>
{
    public int id;
    public string question;
}
