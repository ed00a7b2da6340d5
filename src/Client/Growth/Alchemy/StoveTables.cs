using Newtonsoft.Json.Linq;

/// <summary>Chances for the number of elixirs from one batch, by recipe quality and minimum luck.</summary>
public class AlchemyCountConfig : TableRow<AlchemyCountConfig>
{
    public int id, AlchemyQuality, LuckValue;
    /// <summary>JSON array of pairs: chance in hundredths of a percent, and count.</summary>
    public string CntRateList;

    public (int Chance, int Count)[] Odds => [.. JArray.Parse(CntRateList).Select(static one => ((int)one[0]!, (int)one[1]!))];

    /// <summary>Returns the row for the given recipe quality and luck.</summary>
    public static AlchemyCountConfig? Find(IEnumerable<AlchemyCountConfig> all, int quality, int luck) =>
        all.LastOrDefault(row => row.AlchemyQuality == quality && row.LuckValue <= luck);
}

/// <summary>Stove level with the experience needed for the next level and the attributes that this level gives.</summary>
public class RefineStoveConfig : TableRow<RefineStoveConfig>
{
    public int LV, Exp;
    public int[] AttrID, AttrValue;
}
