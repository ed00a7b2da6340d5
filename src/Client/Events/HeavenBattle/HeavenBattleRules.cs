namespace Vexal.UI;

/// <summary>A thing for so many duels won.</summary>
public readonly record struct XMZZVictoryRewardInfo(int itemId, int itemCnt, int isBind);

/// <summary>What the battle of the two camps counts and gives. Client and server read it from their own rows.</summary>
public class HeavenBattleRules
{
    /// <summary>A duel won counts so much for one's camp, and so much more for each that one had won before without a loss.</summary>
    const int Win = 10, InRow = 2;

    internal HeavenBattleRules(Func<string, FuncConfigConfig?> rows) => TunableReader.Fill(this, rows);

    /// <summary>By duels won in a day. Their order numbers them on the wire.</summary>
    public Dictionary<int, List<XMZZVictoryRewardInfo>> heavenAwardDict { get; } = [];
    /// <summary>By thing, how many of it each of the camp gets that has won, or has not.</summary>
    public Dictionary<int, int> campVicRewardDict { get; } = [];
    public Dictionary<int, int> campFailRewardDict { get; } = [];

    [Tunable("XMZZAward", Optional = true)] void ReadOwnGifts(string cell)
    {
        foreach (var (wins, gifts) in (Newtonsoft.Json.Linq.JObject)RecordReading.Parse(cell))
            heavenAwardDict[Numbers.Read<int>(wins)] = gifts is Newtonsoft.Json.Linq.JArray list
                ? [.. RecordReading.Strict<int[][]>(list).Select(static gift => new XMZZVictoryRewardInfo(gift[0], gift[1], gift[2]))] : [];
    }

    [Tunable("XMZZAward", 3, Optional = true)] void ReadCampGifts(string won, string lost)
    {
        foreach (var (gifts, cell) in ((Dictionary<int, int>, string)[])[(campVicRewardDict, won), (campFailRewardDict, lost)])
            foreach (var gift in RecordReading.Strict<int[][]>(cell)) gifts[gift[0]] = gift[1];
    }

    internal static int Worth(int wonBefore) => Win + InRow * wonBefore;
}
