using Newtonsoft.Json.Linq;

// What it brings and costs. The server reckons with the same.
public partial class ResourcesBackConfig
{
    public const int Alone = 1, Experience = 2103, Copper = 2100;
    const int SecondsOfHour = 3600;

    /// <summary>What the formulas may ask for.</summary>
    /// <param name="LevelExp">What the table of levels names for his.</param>
    /// <param name="Lost">Experience that he would have learned alone.</param>
    public readonly record struct Facts(int Level, long LevelExp, int Job, int Realm, long Lost = 0, int Data = 0, int Data2 = 0);

    int[]? forms;
    int[] Forms => forms ??= [.. (RecordReading.TryParse(JobItem) as JArray ?? []).OfType<JArray>().SelectMany(static pair => pair)
        .Select(static one => Numbers.ReadOr<int>(one.ToString()))];

    /// <summary>Hours alone are paid by the hour; a part of one costs nothing.</summary>
    public int UnitsOf(int seconds) => ID == Alone ? seconds / SecondsOfHour : 1;

    /// <summary>Those for guests of honour come last and have a price of their own.</summary>
    public static int PriceOf(int times, int normal, int each, int eachExtra) =>
        Math.Min(times, normal) * each + Math.Max(0, times - normal) * eachExtra;

    /// <summary>What one time brings, in the order in which it is shown; experience and copper under the numbers of their signs.</summary>
    /// <param name="whole">Paid for in diamonds.</param>
    public List<(int Item, long Count)> RewardsOf(bool whole, Facts facts)
    {
        var all = new List<(int Item, long Count)>();
        if (RecordReading.TryParse(whole ? JadeReward : CopperReward) is not JObject cell) return all;
        foreach (var kind in RewardList ?? [])
            if (kind == "exp") all.Add((Experience, Value(cell["exp"], facts)));
            // A single coin stands for none.
            else if (kind == "money") all.Add((Copper, Value(cell["money"], facts) is var coins && (whole || coins > 1) ? coins : 0));
            else if (kind == "item" && cell["item"] is JArray things)
                foreach (var one in things) all.Add((FormFor(Numbers.ReadOr<int>($"{one["ItemID"]}"), facts.Job), Value(one["ItemCount"], facts)));
        return [.. all.Where(static one => one is { Item: > 0, Count: > 0 })];
    }

    int FormFor(int item, int job) => job >= 1 && job <= Forms.Length && Forms.Contains(item) ? Forms[job - 1] : item;

    static long Value(JToken? formula, Facts facts)
    {
        if (formula is null) return 0;
        var equation = new Equation();
        foreach (var (name, value) in new (string, object)[]
        {
            ("reLV", facts.Level), ("reExp", facts.LevelExp), ("extraData", facts.Data), ("dataEx", facts.Data2), ("expRate", 1),
            ("tjgExp", facts.Lost), ("realmLV", facts.Realm),
        }) equation.AddKeyValue(name, value);
        return (long)equation.Eval<double>($"{formula}");
    }
}
