/// <summary>Reward for a place at the end of a race.</summary>
public class OSCBillRankAwardConfig : TableRow<OSCBillRankAwardConfig>
{
    public int ID;
    /// <summary>Id of the race.</summary>
    public int RangListType;
    /// <summary>First and last place that get the reward.</summary>
    public int RankA, RankB;
    /// <summary>JSON: job → items.</summary>
    public string Gift;
    public Dictionary<int, List<Item>> GiftByJob => field ??= ItemCells.ReadByJob(Gift);

    public bool ContainsPlace(int place) => RankA <= place && place <= RankB;
}

/// <summary>Reward for reaching a target value in a race, whatever the hero's place is.</summary>
public class OSCBillTagAwardConfig : TableRow<OSCBillTagAwardConfig>
{
    public int ID, RangListType, Condition;
    public string Gift;
    public Dictionary<int, List<Item>> GiftByJob => field ??= ItemCells.ReadByJob(Gift);

    /// <summary>The targets of a race, lowest first. Their position in the list is the bit that marks them as claimed.</summary>
    public static List<OSCBillTagAwardConfig> GetSorted(IEnumerable<OSCBillTagAwardConfig> rows, int race) =>
        [.. rows.Where(row => row.RangListType == race).OrderBy(static row => row.Condition)];
}

/// <summary>First and last day of a race, counted from the server's opening day, which is 1.</summary>
public readonly record struct OSCbillBoardCondition(int limit, int start, int end)
{
    public const string Key = "OSCBillboardOpen";

    /// <summary>All races in the order of their tabs.</summary>
    public static OrderedDictionary<int, OSCbillBoardCondition> Read(string? cell) =>
        KeyedCells.Read(cell, static days =>
            KeyedCells.ParseIntegers(days) is [var limit, var start, var end, ..] ? new OSCbillBoardCondition(limit, start, end) : default);

    /// <param name="today">Days since the server's opening; 0 on the first day.</param>
    public bool IsLocked(int today) => today + 1 < start;
    public bool IsClosed(int today) => end <= today;
    /// <summary>True if the race ended before the hero was created.</summary>
    /// <param name="creationDay">Day of the server on which the hero was created, counted from 1.</param>
    public bool IsMissed(int creationDay) => end < creationDay;
}
