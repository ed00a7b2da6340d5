using Newtonsoft.Json.Linq;

// Rewards and prices for recovering activities that the hero has missed. Client and server use the same code.
public partial class ResourcesBackConfig
{
    public const int OfflineHangUp = 1, ExperienceItem = 2103, CopperItem = 2100;
    const int SecondsOfHour = 3600;

    /// <summary>The hero's values that the formulas can use.</summary>
    /// <param name="Level">Table row for his level.</param>
    /// <param name="LostExp">Experience that he lost when he died while fighting offline.</param>
    /// <param name="Data">The variable "extraData" of the formulas.</param>
    /// <param name="Data2">The variable "dataEx" of the formulas.</param>
    public readonly record struct HeroValues(PlayerLVConfig? Level, int Job, int Realm, long LostExp = 0, int Data = 0, int Data2 = 0);

    int[]? jobItems;
    int[] JobItems => jobItems ??= [.. (RecordReading.TryParse(JobItem) as JArray ?? []).OfType<JArray>().SelectMany(static pair => pair)
        .Select(static one => Numbers.ReadOr<int>(one.ToString()))];

    /// <summary>Number of units to pay for. Offline fights are paid by full hours; everything else counts as one.</summary>
    public int GetUnits(int seconds) => ID == OfflineHangUp ? seconds / SecondsOfHour : 1;

    /// <summary>
    /// Price for recovering an activity several times at once. Times above <c>normal</c> are the additional ones for VIPs, which cost
    /// <c>eachExtra</c>.
    /// </summary>
    public static int CalculatePrice(int times, int normal, int each, int eachExtra) =>
        Math.Min(times, normal) * each + Math.Max(0, times - normal) * eachExtra;

    /// <summary>Rewards for recovering the activity once, in the order of their display. Experience and copper have item ids of their own.</summary>
    /// <param name="isFullReward">True for the full reward, which costs diamonds.</param>
    public List<(int Item, long Count)> GetRewards(bool isFullReward, HeroValues heroValues)
    {
        var all = new List<(int Item, long Count)>();
        if (RecordReading.TryParse(isFullReward ? JadeReward : CopperReward) is not JObject cell) return all;
        foreach (var kind in RewardList ?? [])
            if (kind == "exp") all.Add((ExperienceItem, Evaluate(cell["exp"], heroValues)));
            // The table uses a copper amount of 1 for "none".
            else if (kind == "money")
                all.Add((CopperItem, Evaluate(cell["money"], heroValues) is var coins && (isFullReward || coins > 1) ? coins : 0));
            else if (kind == "item" && cell["item"] is JArray things)
                foreach (var token in things)
                    all.Add((GetItemForJob(Numbers.ReadOr<int>($"{token["ItemID"]}"), heroValues.Job), Evaluate(token["ItemCount"], heroValues)));
        return [.. all.Where(static one => one is { Item: > 0, Count: > 0 })];
    }

    int GetItemForJob(int item, int job) => job >= 1 && job <= JobItems.Length && JobItems.Contains(item) ? JobItems[job - 1] : item;

    static long Evaluate(JToken? formula, HeroValues heroValues) => formula is null ? 0 : (long)Equation.Calculate<double>($"{formula}",
        ("reLV", heroValues.Level?.LV ?? 0), ("reExp", heroValues.Level?.ReExp ?? 0), ("exp", heroValues.Level?.Exp ?? 0),
        ("extraData", heroValues.Data), ("dataEx", heroValues.Data2), ("expRate", 1), ("tjgExp", heroValues.LostExp), ("realmLV", heroValues.Realm));
}
