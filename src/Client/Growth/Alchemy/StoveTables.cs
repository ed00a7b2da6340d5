using Newtonsoft.Json.Linq;

/// <summary>How much of an elixir comes out, by the quality of the recipe and from some luck on.</summary>
public class AlchemyCountConfig : TableRow<AlchemyCountConfig>
{
    public int id, AlchemyQuality, LuckValue;
    /// <summary>A JSON array: chance in hundredths of a percent, and how many.</summary>
    public string CntRateList;

    public (int Chance, int Count)[] Odds => [.. JArray.Parse(CntRateList).Select(static one => ((int)one[0]!, (int)one[1]!))];

    /// <summary>The row for somebody with so much luck.</summary>
    public static AlchemyCountConfig? Of(IEnumerable<AlchemyCountConfig> all, int quality, int luck) =>
        all.LastOrDefault(row => row.AlchemyQuality == quality && row.LuckValue <= luck);
}

/// <summary>A level of the stoves: what the next one takes, and what this one gives.</summary>
public class RefineStoveConfig : TableRow<RefineStoveConfig>
{
    public int LV, Exp;
    public int[] AttrID, AttrValue;
}
