/// <summary>What a place in a race brings when the race is over.</summary>
public class OSCBillRankAwardConfig : TableRow<OSCBillRankAwardConfig>
{
    public int ID;
    /// <summary>The race.</summary>
    public int RangListType;
    /// <summary>From which place to which.</summary>
    public int RankA, RankB;
    /// <summary>Things by job.</summary>
    public string Gift;

    public bool Covers(int place) => RankA <= place && place <= RankB;
}

/// <summary>What a hero gets in a race for coming so far himself, whatever his place.</summary>
public class OSCBillTagAwardConfig : TableRow<OSCBillTagAwardConfig>
{
    public int ID, RangListType, Condition;
    public string Gift;

    /// <summary>Those of one race, the lowest first: their places there are the bits that mark them as taken.</summary>
    public static List<OSCBillTagAwardConfig> Sorted(IEnumerable<OSCBillTagAwardConfig> rows, int race) =>
        [.. rows.Where(row => row.RangListType == race).OrderBy(static row => row.Condition)];
}

/// <summary>When a race is run, in days of the server counted from 1.</summary>
public readonly record struct OSCbillBoardCondition(int limit, int start, int end)
{
    public const string Key = "OSCBillboardOpen";

    /// <summary>All races, in the order in which windows list them.</summary>
    public static OrderedDictionary<int, OSCbillBoardCondition> Read(string? cell) =>
        KeyedCells.Read(cell, static days =>
            KeyedCells.Whole(days) is [var limit, var start, var end, ..] ? new OSCbillBoardCondition(limit, start, end) : default);

    /// <param name="today">0 on the server's first day, as everybody counts it.</param>
    public bool IsLocked(int today) => today + 1 < start;
    public bool IsClosed(int today) => end <= today;
    /// <summary>It was over before somebody came.</summary>
    /// <param name="came">On which day of the server, counted from 1.</param>
    public bool IsMissed(int came) => end < came;
}
