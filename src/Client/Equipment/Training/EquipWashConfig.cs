/// <summary>The three attributes of each training level, with their limits and the price.</summary>
public class EquipWashConfig : TableRow<EquipWashConfig>, IConfigPostProcess
{
    public int id, type, level;
    public int attType1, attMax1, attCostMoney1, attType2, attMax2, attCostMoney2, attType3, attMax3, attCostMoney3;
    public int costItem, costCount;
    public string costMoneyList;

    public record EquipWashData(EquipWashConfig config, int[]? mustCosts);

    static readonly Dictionary<int, EquipWashData> equipWashDict = [];

    public void OnConfigParseCompleted() => equipWashDict.TryAdd(type * 100 + level, new(this, ConfigParse.GetMultipleStr<int>(costMoneyList)));

    public static EquipWashData? Get(int type, int level) => equipWashDict.GetValueOrDefault(type * 100 + level);

    /// <summary>The limits of the three values. When all are reached, the slot can reach the next level.</summary>
    public int[] Limits => [attMax1, attMax2, attMax3];
    public bool IsFull(params int[] values) => values.Zip(Limits).All(static one => one.First >= one.Second);
}
