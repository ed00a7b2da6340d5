using Newtonsoft.Json.Linq;

// What a hero sees on a board, and finds there. The server reckons with the same.
public partial class XBGetItemConfig
{
    /// <summary>The board of the highest level that he has reached; none below the first.</summary>
    public static XBGetItemConfig? For(IEnumerable<XBGetItemConfig> rows, int kind, int level) =>
        rows.Where(row => row.TreasureType == kind && row.MinLV <= level).MaxBy(static row => row.MinLV);

    /// <summary>Things for another job come in the form of his own, if there is one.</summary>
    public int FormFor(ItemConfig thing, int job)
    {
        if (thing.JobLimit == 0) return thing.ID;
        var forms = (RecordReading.TryParse(JobItemList) as JArray ?? []).OfType<JArray>()
            .Select(static list => list.Select(static one => (int)one).ToArray());
        var own = forms.FirstOrDefault(list => list.Contains(thing.ID))?.FirstOrDefault(item => $"{item}"[0] - '0' == job);
        return own is > 0 and var form ? form : thing.ID;
    }

    /// <summary>Its places in their order.</summary>
    public IEnumerable<XBGetItem> Board(int job, Func<int, ItemConfig?> rowOf) =>
        from place in (RecordReading.TryParse(GridItemInfo) as JObject)?.Properties() ?? []
        where place.Value is JArray { Count: >= 2 }
        let thing = rowOf((int)place.Value[0]!)
        where thing is not null
        select new XBGetItem(Numbers.ReadOr<int>(place.Name), FormFor(thing, job), (int)place.Value[1]!);
}

/// <summary>A thing on a board, or one that was found there.</summary>
public readonly record struct XBGetItem(int gridIndex, int itemId, int count);

/// <summary>What one look and many at once cost in a hunt, and when the wish is certain. Each list has a value for either.</summary>
public sealed class XBFuncSet
{
    public const int One = 0, Many = 1;
    /// <summary>How a look is paid.</summary>
    public const int ByMoney = 0, Free = 1, ByTools = 2;

    public int xbType { get; private init; }
    public int[] xbNums { get; private init; } = [];
    public int[] xbPrices { get; private init; } = [];
    public int[] costToolIds { get; private init; } = [];
    public int[] costToolNums { get; private init; } = [];
    /// <summary>Minutes until the next free one; 0 for none.</summary>
    public int[] xbFreeCDs { get; private init; } = [];
    public int[] xbScores { get; private init; } = [];
    public int MoneyType { get; private init; }
    /// <summary>What each look adds to the luck, and the luck with which the next one is the wish.</summary>
    public int LuckOfOne { get; private init; }
    public int LuckOfWish { get; private init; }

    /// <summary>Of the rows of its kind in the table of tunables.</summary>
    public static XBFuncSet Read(int kind, Func<string, FuncConfigConfig?> rowOf)
    {
        static int[] Ints(string? cell) =>
            RecordReading.TryParse(cell) is JArray list ? [.. list.Select(static one => Numbers.ReadOr<int>($"{one}"))] : [];
        var (costs, more) = (rowOf($"TreasureSet1{kind}"), rowOf($"TreasureSet2{kind}"));
        var tools = (RecordReading.TryParse(costs?.Numerical3) as JArray ?? []).OfType<JArray>()
            .Select(static one => ((int)one[0], (int)one[1])).ToArray();
        return new()
        {
            xbType = kind, xbNums = Ints(costs?.Numerical1), xbPrices = Ints(costs?.Numerical2),
            xbFreeCDs = Ints(costs?.Numerical4), xbScores = Ints(costs?.Numerical5),
            costToolIds = Array.ConvertAll(tools, static one => one.Item1), costToolNums = Array.ConvertAll(tools, static one => one.Item2),
            MoneyType = Numbers.ReadOr<int>(more?.Numerical4),
            LuckOfOne = Numbers.ReadOr<int>(more?.Numerical1), LuckOfWish = Numbers.ReadOr<int>(more?.Numerical2),
        };
    }

    /// <summary>Looks until the wish is found at the latest; 1 when it is the next.</summary>
    public int LooksToWish(int luck) => LuckOfOne <= 0 ? 0 : Math.Max(0, LuckOfWish - luck + LuckOfOne - 1) / LuckOfOne + 1;

    /// <summary>Seconds until the next free one; 0 when there is one now, below 0 for none at all.</summary>
    /// <param name="last">When the last free one was; 0 when the server has not said so.</param>
    public double FreeIn(int index, double last, double now) =>
        last == 0 || xbFreeCDs.ElementAtOrDefault(index) is not (>= 1 and var minutes) ? -1 : ClockChanges.SecondsLeft(last, minutes * 60, now);
}
