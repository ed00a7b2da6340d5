using Newtonsoft.Json.Linq;

// Chooses the prizes that a hero can win. Client and server use the same code.
public partial class XBGetItemConfig
{
    /// <summary>The row with the highest minimum level that the hero has reached; null if he is below all of them.</summary>
    public static XBGetItemConfig? GetRow(IEnumerable<XBGetItemConfig> rows, int kind, int level) =>
        rows.Where(row => row.TreasureType == kind && row.MinLV <= level).MaxBy(static row => row.MinLV);

    /// <summary>Items made for another job are replaced by the version for the hero's job, if there is one.</summary>
    public int GetItemForJob(ItemConfig thing, int job)
    {
        if (thing.JobLimit == 0) return thing.ID;
        var variants = (RecordReading.TryParse(JobItemList) as JArray ?? []).OfType<JArray>()
            .Select(static list => list.Select(static one => (int)one).ToArray());
        var ownVariant = variants.FirstOrDefault(list => list.Contains(thing.ID))?.FirstOrDefault(item => $"{item}"[0] - '0' == job);
        return ownVariant is > 0 and var variant ? variant : thing.ID;
    }

    /// <summary>The prizes of the ring in the order of their places.</summary>
    public IEnumerable<XBGetItem> GetBoard(int job, Func<int, ItemConfig?> getItemConfig) =>
        from place in (RecordReading.TryParse(GridItemInfo) as JObject)?.Properties() ?? []
        where place.Value is JArray { Count: >= 2 }
        let thing = getItemConfig((int)place.Value[0]!)
        where thing is not null
        select new XBGetItem(Numbers.ReadOr<int>(place.Name), GetItemForJob(thing, job), (int)place.Value[1]!);
}

/// <summary>A prize in the ring, or a find. <c>gridIndex</c> is its place in the ring.</summary>
public readonly record struct XBGetItem(int gridIndex, int itemId, int count);

/// <summary>
/// Prices of a treasure hunt, and the luck that makes the grand prize certain. Each list has a value for one draw and one for many.
/// </summary>
public sealed class XBFuncSet
{
    public const int SingleDraw = 0, MultipleDraw = 1;
    /// <summary>Ways to pay for a draw, as the server knows them.</summary>
    public const int ByMoney = 0, Free = 1, ByTools = 2;

    public int xbType { get; private init; }
    public int[] xbNums { get; private init; } = [];
    public int[] xbPrices { get; private init; } = [];
    public int[] costToolIds { get; private init; } = [];
    public int[] costToolNums { get; private init; } = [];
    /// <summary>Minutes between two free draws; 0 if there are none.</summary>
    public int[] xbFreeCDs { get; private init; } = [];
    public int[] xbScores { get; private init; } = [];
    public int MoneyType { get; private init; }
    /// <summary>Luck gained by each draw.</summary>
    public int LuckPerDraw { get; private init; }
    /// <summary>Luck with which the next draw brings the grand prize.</summary>
    public int LuckForGrandPrize { get; private init; }

    /// <summary>Reads the settings of a hunt from its two rows in FuncConfig.</summary>
    public static XBFuncSet Read(int kind, Func<string, FuncConfigConfig?> getSettings)
    {
        static int[] Ints(string? cell) =>
            RecordReading.TryParse(cell) is JArray list ? [.. list.Select(static one => Numbers.ReadOr<int>($"{one}"))] : [];
        var (costs, luckSettings) = (getSettings($"TreasureSet1{kind}"), getSettings($"TreasureSet2{kind}"));
        var tools = (RecordReading.TryParse(costs?.Numerical3) as JArray ?? []).OfType<JArray>()
            .Select(static one => ((int)one[0], (int)one[1])).ToArray();
        return new()
        {
            xbType = kind, xbNums = Ints(costs?.Numerical1), xbPrices = Ints(costs?.Numerical2),
            xbFreeCDs = Ints(costs?.Numerical4), xbScores = Ints(costs?.Numerical5),
            costToolIds = Array.ConvertAll(tools, static one => one.Item1), costToolNums = Array.ConvertAll(tools, static one => one.Item2),
            MoneyType = Numbers.ReadOr<int>(luckSettings?.Numerical4),
            LuckPerDraw = Numbers.ReadOr<int>(luckSettings?.Numerical1), LuckForGrandPrize = Numbers.ReadOr<int>(luckSettings?.Numerical2),
        };
    }

    /// <summary>Number of draws after which the grand prize is certain; 1 if the next draw brings it.</summary>
    public int GetDrawsToGrandPrize(int luck) => LuckPerDraw <= 0 ? 0 : Math.Max(0, LuckForGrandPrize - luck + LuckPerDraw - 1) / LuckPerDraw + 1;

    /// <summary>Seconds until the next free draw; 0 if there is one now, below 0 if there are none at all.</summary>
    /// <param name="last">Time of the last free draw; 0 if the server hasn't sent it.</param>
    public double GetSecondsToFreeDraw(int index, double last, double now) =>
        last == 0 || xbFreeCDs.ElementAtOrDefault(index) is not (>= 1 and var minutes) ? -1 : ClockChanges.SecondsLeft(last, minutes * 60, now);
}
