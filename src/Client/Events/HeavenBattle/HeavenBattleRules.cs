namespace Vexal.UI;

/// <summary>An item that a number of wins brings.</summary>
public readonly record struct XMZZVictoryRewardInfo(int itemId, int itemCnt, int isBind);

/// <summary>Points and rewards of the Heaven Battle. Client and server each read them from their own tables.</summary>
public class HeavenBattleRules
{
    /// <summary>Points for a win, and additional points for each earlier win of the current streak.</summary>
    const int PointsPerWin = 10, PointsPerEarlierWin = 2;

    internal HeavenBattleRules(Func<string, FuncConfigConfig?> rows) => TunableReader.Fill(this, rows);

    /// <summary>Number of wins in a day → rewards. Their order is also the bit that marks them as claimed.</summary>
    public Dictionary<int, List<XMZZVictoryRewardInfo>> heavenAwardDict { get; } = [];
    /// <summary>Item id → count for each player of the winning camp.</summary>
    public Dictionary<int, int> campVicRewardDict { get; } = [];
    /// <summary>Item id → count for each player of the losing camp.</summary>
    public Dictionary<int, int> campFailRewardDict { get; } = [];

    [Tunable("XMZZAward", IsOptional = true)] void ReadWinAwards(string cell)
    {
        foreach (var (wins, gifts) in (Newtonsoft.Json.Linq.JObject)RecordReading.Parse(cell))
            heavenAwardDict[Numbers.Read<int>(wins)] = gifts is Newtonsoft.Json.Linq.JArray list
                ? [.. RecordReading.ReadStrict<int[][]>(list).Select(static gift => new XMZZVictoryRewardInfo(gift[0], gift[1], gift[2]))] : [];
    }

    [Tunable("XMZZAward", 3, IsOptional = true)] void ReadCampAwards(string won, string lost)
    {
        foreach (var (gifts, cell) in ((Dictionary<int, int>, string)[])[(campVicRewardDict, won), (campFailRewardDict, lost)])
            foreach (var gift in RecordReading.ReadStrict<int[][]>(cell)) gifts[gift[0]] = gift[1];
    }

    internal static int GetPoints(int wonBefore) => PointsPerWin + PointsPerEarlierWin * wonBefore;
}
