using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>A gift for a place among all who fought.</summary>
/// <param name="isPer">1 when lower groups get only a share of it.</param>
public record struct IntegralRankItem(int id, int count, int bind, int isPer);

/// <summary>The field of the guilds' league, and what its fights bring. Client and server read it from their own rows.</summary>
public partial class FairyLeagueRules
{
    /// <summary>First levels of the skills that strengthen: those who face a guild with a run, and whoever finds honey.</summary>
    public const int FairPlay = 9041, Honey = 9051;
    internal const int BestGroup = 5, OfEachGroup = 4;
    const float Cell = 0.5f, Whole = 100;

    readonly Dictionary<int, Dictionary<int, List<Item>>> m_FairyLeagueRankRewards = [];

    internal FairyLeagueRules(Func<string, FuncConfigConfig?> rows, IEnumerable<FairyLeagueRankAwardConfig> prizes)
    {
        TunableReader.Fill(this, rows);
        foreach (var row in prizes)
        {
            var list = m_FairyLeagueRankRewards.At(row.WorldLV).At(row.Rank);
            list.AddRange(Items(row.RankAuctionItem));
            list.Reverse();
            fairyLeagueRankAwardMaxRank = Math.Max(fairyLeagueRankAwardMaxRank, row.Rank);
        }
    }

    [Tunable("FamilyMatchGuide", Optional = true)] public string[] GuideImgKeys { get; private set; } = [];
    [Tunable("FamilyMatchResourcePoint", 2, Optional = true)] public int[] fairyLeagueCrystals { get; private set; } = [];
    /// <summary>What fills a cup.</summary>
    [Tunable("FamilyMatchResourcePoint", 5, Optional = true)] public int fairyWarResUpperLimit { get; private set; }
    /// <summary>Those that boil faster than others.</summary>
    [Tunable("FamilyMatchResourcePoint1", Optional = true)] public Dictionary<int, float> crystalRateDict { get; private set; } = [];
    /// <summary>By side, the order in which its people count them, from 1.</summary>
    public Dictionary<int, int[]> crystalSortDict { get; } = [];
    /// <summary>Where finds may lie, as x and z of the world.</summary>
    public List<Vector2> crystalPosList { get; } = [];
    /// <summary>By job, the weapon that invites to the league.</summary>
    [Tunable("FamilyForcast", Optional = true)] public Dictionary<int, int> leagueNoticeWeapons { get; private set; } = [];

    /// <summary>By the last place of each band.</summary>
    public Dictionary<int, List<IntegralRankItem>> integralRankAwardDict { get; } = [];
    public int[] integralRankAwardPer { get; private set; } = [];
    /// <summary>For the first of either side in the best group, by the world's level; the last fight of a season gives more.</summary>
    public Dictionary<int, List<Item>> finalWarWinAwardDict { get; } = [];
    public Dictionary<int, List<Item>> finalWarDefeatAwardDict { get; } = [];
    public Dictionary<int, List<Item>> finalWarChampionWinAwardDict { get; } = [];
    public Dictionary<int, List<Item>> finalWarChampionDefeatAwardDict { get; } = [];
    [Tunable("FamilyMatchPersonalScore", 5, Optional = true)] public int integralAddition { get; private set; }
    public int fairyLeagueRankAwardMaxRank { get; }

    [Tunable("FamilyMatchResourcePoint", 3, Optional = true)] void ReadOrders(string cell)
    {
        foreach (var (camp, order) in RecordReading.Strict<int[][]>(cell).Index()) crystalSortDict[camp + 1] = order;
    }

    [Tunable("FamilyMatchRandomBuff", Optional = true)] void ReadPlaces(string cell)
    {
        foreach (Match pair in Pair().Matches(cell))
            crystalPosList.Add(new(Numbers.Read<int>(pair.Groups[1].Value) * Cell, Numbers.Read<int>(pair.Groups[2].Value) * Cell));
    }

    [Tunable("FamilyMatchRankReward", Optional = true)] void ReadOwnGifts(string bands, string shares)
    {
        foreach (var (last, gifts) in Bands(bands))
            integralRankAwardDict[last] = [.. gifts.Select(static gift => new IntegralRankItem(gift[0], gift[1], gift[2], gift.Length > 3 ? gift[3] : 1))];
        if (integralRankAwardDict.Count > 0) integralRankAwardPer = RecordReading.Strict<int[]>(shares);
    }

    [Tunable("FamilyMatchRankOneReward", Optional = true)] void ReadFirstGifts(string won, string lost)
    {
        Keep(finalWarWinAwardDict, won);
        Keep(finalWarDefeatAwardDict, lost);
    }

    [Tunable("FamilyMatchSRankOneReward", Optional = true)] void ReadFinalGifts(string won, string lost)
    {
        Keep(finalWarChampionWinAwardDict, won);
        Keep(finalWarChampionDefeatAwardDict, lost);
    }

    static void Keep(Dictionary<int, List<Item>> gifts, string cell) { foreach (var (last, things) in Bands(cell)) gifts[last] = [.. things.Select(Thing)]; }

    static Item Thing(int[] gift) => new(gift[0], gift[1]);
    static IEnumerable<Item> Items(string cell) => RecordReading.TryParse(cell) is JArray list ? list.ToObject<int[][]>()!.Select(Thing) : [];

    /// <summary>"10:[[1001,2,1],[1002,5]]", with anything between one and the next.</summary>
    static IEnumerable<(int Last, int[][] Gifts)> Bands(string cell) =>
        Band().Matches(cell).Select(static band => (Numbers.Read<int>(band.Groups[1].Value), RecordReading.Strict<int[][]>(band.Groups[2].Value)));

    [GeneratedRegex(@"(\d+):(\[\[.*?\]\])")] private static partial Regex Band();
    [GeneratedRegex(@"\[(\d+),(\d+)\]")] private static partial Regex Pair();

    /// <summary>Which of them it is in the order of that side, from 0; -1 for none of them.</summary>
    internal int IndexOf(int crystal, int camp) =>
        Array.FindIndex(OrderOf(camp), number => fairyLeagueCrystals.ElementAtOrDefault(number - 1) == crystal);

    /// <summary>Without an order of one's own that of the first side holds, and without any that of the table.</summary>
    internal int[] OrderOf(int camp) => crystalSortDict.GetValueOrDefault(camp) ?? crystalSortDict.GetValueOrDefault(1) ?? [.. Enumerable.Range(1, fairyLeagueCrystals.Length)];

    /// <summary>His gift for that place among all who fought; none where the table has none.</summary>
    public IntegralRankItem? OwnGift(int rank, int group)
    {
        if (integralRankAwardDict.GetValueOrDefault(UIHelper.GetIntervalAward(integralRankAwardDict.Keys, rank)) is not [var gift, ..]) return null;
        float share = group >= 1 && group <= integralRankAwardPer.Length ? integralRankAwardPer[group - 1] : Whole;
        return gift with { count = (int)Math.Max(1, gift.isPer == 1 ? gift.count * share / Whole : gift.count) };
    }

    /// <summary>For the first of the winners or of the losers of the best group.</summary>
    internal Item? FirstGift(bool won, bool final, int worldLevel)
    {
        var gifts = (won, final) switch
        {
            (true, true) => finalWarChampionWinAwardDict, (false, true) => finalWarChampionDefeatAwardDict,
            (true, false) => finalWarWinAwardDict, _ => finalWarDefeatAwardDict,
        };
        return gifts.GetValueOrDefault(UIHelper.GetIntervalAward(gifts.Keys, worldLevel)) is [var gift, ..] ? gift : null;
    }

    /// <summary>What a guild gets for its place, by the level that the world had when they were drawn.</summary>
    public List<Item>? GetFairyLeagueRankReward(int worldLevel, int rank)
    {
        static List<Item>? Of(Dictionary<int, List<Item>> places, int rank) => places.Where(one => one.Key >= rank).Select(static one => one.Value).FirstOrDefault();
        if (m_FairyLeagueRankRewards.Count == 0) return null;
        var (highest, best) = m_FairyLeagueRankRewards.Last();
        if (worldLevel >= highest && Of(best, rank) is { } top) return top;
        return m_FairyLeagueRankRewards.Where(band => band.Key >= worldLevel).Select(band => Of(band.Value, rank)).FirstOrDefault(static found => found is not null);
    }

    /// <summary>Four places a group, from the best group on.</summary>
    /// <param name="winners">They met those who had won before, or there was only one match.</param>
    internal static int PlaceOf(int group, bool winners, bool won) =>
        group is < 1 or > BestGroup ? 0 : (BestGroup - group) * OfEachGroup + (winners ? 1 : 3) + (won ? 0 : 1);
}

/// <summary>What a place in the league brings to a guild, by the world's level.</summary>
public class FairyLeagueRankAwardConfig : TableRow<FairyLeagueRankAwardConfig>
{
    public int ID, WorldLV, Rank;
    public string RankAuctionItem;
}

/// <summary>What somebody asks at the long table of a guild.</summary>
public class QuestionBankConfig : TableRow<QuestionBankConfig>
{
    public int id;
    public string question;
}
